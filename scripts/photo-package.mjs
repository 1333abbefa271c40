// Makes photographs of beads ready to be offered to everybody who uses an installation:
//   npm run photo-package -- pictures/ photos/ https://photos.example.com
// The pictures are named after the codes of their beads: DB0010.jpg. The second folder can be served as it is,
// by any web server that lets pages of other hosts read it, at the address given last.
import { createCipheriv, randomBytes } from 'node:crypto'
import {
  closeSync,
  existsSync,
  ftruncateSync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  writeFileSync,
  writeSync,
} from 'node:fs'
import { join, parse } from 'node:path'
import { pathToFileURL } from 'node:url'

/** Orvane takes any shorter file for an interrupted download. */
const shortestPackage = 100 * 1024 * 1024

export function buildPhotoPackage(pictures, folder, address, leastLength = shortestPackage) {
  const api = join(folder, 'api')
  mkdirSync(api, { recursive: true })
  const answer = (name, content) => writeFileSync(join(api, name), JSON.stringify(content))

  // Devices keep the package that they have: its key must stay.
  const keyFile = join(api, 'get_encryption_key')
  const key = existsSync(keyFile)
    ? Buffer.from(JSON.parse(readFileSync(keyFile, 'utf8')).web_key, 'hex')
    : randomBytes(32)

  const images = {}
  let offset = 0
  const file = openSync(join(folder, 'package.bin'), 'w')
  for (const name of readdirSync(pictures).sort()) {
    if (!/\.(jpe?g|png|webp|avif)$/i.test(name)) continue
    const nonce = randomBytes(12)
    const cipher = createCipheriv(`aes-${key.length * 8}-gcm`, key, nonce)
    const sealed = [cipher.update(readFileSync(join(pictures, name))), cipher.final()]
    const record = Buffer.concat([nonce, ...sealed, cipher.getAuthTag()])
    writeSync(file, record)
    images[parse(name).name.toUpperCase()] = { offset, length: record.length }
    offset += record.length
  }
  ftruncateSync(file, Math.max(offset, leastLength))
  closeSync(file)

  answer('get_encryption_key', { web_key: key.toString('hex') })
  answer('proxy_manifest', { images, sources: {} })
  answer('proxy_package', { download_url: `${address.replace(/\/+$/, '')}/package.bin` })
  return Object.keys(images).length
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [pictures, folder, address] = process.argv.slice(2)
  if (!address) {
    console.error('Usage: npm run photo-package -- pictures/ photos/ https://photos.example.com')
    process.exit(2)
  }
  console.log(`${buildPhotoPackage(pictures, folder, address)} photographs are ready in ${folder}.`)
}
