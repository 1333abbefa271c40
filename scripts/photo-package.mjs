// Packs photographs of beads, so that all users of an installation can download them:
//   npm run photo-package -- pictures/ photos/ https://photos.example.com
// The file names of the pictures are the bead codes: DB0010.jpg. The second folder is the result. Any web server
// that allows requests from other origins can serve it as it is. The last argument is its address there.
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import {
  closeSync,
  existsSync,
  ftruncateSync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  readSync,
  writeFileSync,
  writeSync,
} from 'node:fs'
import { join, parse } from 'node:path'
import { pathToFileURL } from 'node:url'

/** In bytes. Orvane treats a shorter file as an interrupted download. */
const minPackageLength = 100 * 1024 * 1024
const [nonceLength, tagLength] = [12, 16]

/**
 * Devices keep the package that they have downloaded, so its content never changes. New and changed pictures go into a
 * small supplement, which gets a new name each time.
 */
export function buildPhotoPackage(pictures, folder, address, minLength = minPackageLength) {
  const api = join(folder, 'api')
  mkdirSync(api, { recursive: true })
  const answer = (name, content) => writeFileSync(join(api, name), JSON.stringify(content))
  const answered = (name) =>
    existsSync(join(api, name)) ? JSON.parse(readFileSync(join(api, name), 'utf8')) : null
  const addressOf = (file) => `${address.replace(/\/+$/, '')}/${file}`

  const known = answered('get_encryption_key')
  const key = known ? Buffer.from(known.web_key, 'hex') : randomBytes(32)
  const packageFile = join(folder, 'package.bin')
  const packed =
    known && existsSync(packageFile) ? (answered('packed') ?? answered('proxy_manifest')?.images) : null

  const files = readdirSync(pictures)
    .filter((name) => /\.(jpe?g|png|webp|avif)$/i.test(name))
    .sort()
    .map((name) => [parse(name).name.toUpperCase(), join(pictures, name)])

  if (!packed) {
    const images = seal(files, packageFile, key, minLength)
    answer('get_encryption_key', { web_key: key.toString('hex') })
    answer('packed', images)
    answer('proxy_manifest', { images, sources: {} })
    answer('proxy_package', { download_url: addressOf('package.bin') })
    return files.length
  }

  const isPacked = ([code, path]) =>
    packed[code] && readFileSync(path).equals(unseal(packageFile, packed[code], key))
  const unchanged = files.filter(isPacked)
  const later = files.filter((file) => !unchanged.includes(file))
  const images = Object.fromEntries(unchanged.map(([code]) => [code, packed[code]]))
  const sources = {}
  if (later.length > 0) {
    const source = `later-${Date.now()}`
    const filename = `${source}.bin`
    for (const [code, place] of Object.entries(seal(later, join(folder, filename), key)))
      images[code] = { ...place, source }
    sources[source] = { filename }
    answer('proxy_supplement', { download_url: addressOf(filename) })
  }
  answer('packed', packed)
  answer('proxy_manifest', { images, sources })
  return files.length
}

/** Writes the encrypted pictures into one file and returns the position of each. */
function seal(files, path, key, minLength = 0) {
  const images = {}
  let offset = 0
  const file = openSync(path, 'w')
  for (const [code, picture] of files) {
    const nonce = randomBytes(nonceLength)
    const cipher = createCipheriv(`aes-${key.length * 8}-gcm`, key, nonce)
    const sealed = [cipher.update(readFileSync(picture)), cipher.final()]
    const record = Buffer.concat([nonce, ...sealed, cipher.getAuthTag()])
    writeSync(file, record)
    images[code] = { offset, length: record.length }
    offset += record.length
  }
  ftruncateSync(file, Math.max(offset, minLength))
  closeSync(file)
  return images
}

function unseal(path, { offset, length }, key) {
  const record = Buffer.alloc(length)
  const file = openSync(path, 'r')
  readSync(file, record, 0, length, offset)
  closeSync(file)
  const decipher = createDecipheriv(`aes-${key.length * 8}-gcm`, key, record.subarray(0, nonceLength))
  decipher.setAuthTag(record.subarray(-tagLength))
  return Buffer.concat([decipher.update(record.subarray(nonceLength, -tagLength)), decipher.final()])
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [pictures, folder, address] = process.argv.slice(2)
  if (!address) {
    console.error('Usage: npm run photo-package -- pictures/ photos/ https://photos.example.com')
    process.exit(2)
  }
  console.log(`${buildPhotoPackage(pictures, folder, address)} photographs are ready in ${folder}.`)
}
