/*
 * Tests the path from the photo server to a decrypted picture, with a package made by the build
 * script, a local cloud account, files in memory and a replaced fetch. The package is built once
 * and shared, while the files are opened anew before each test, so that each starts without a
 * download. A test calls serve first, with the answers it wants to spoil, and then
 * initBeadPhotoService. The last two tests need no server: they check the reading of lists and the
 * cache directly.
 */
import 'fake-indexeddb/auto'
import { mkdirSync, mkdtempSync, openAsBlob, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { buildPhotoPackage } from '../../scripts/photo-package.mjs'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { deviceFiles, openMemoryFiles } from '../platform/storage/device-files'
import { PhotoCache } from './photo-cache'
import { getImage } from './photo-lookup'
import { readManifest } from './photo-manifest'
import { initBeadPhotoService, isPackageCached } from './photo-package-service'

const server = 'https://photos.example.com'
// Vitest moves this call above the imports, where the constant for the server does not exist yet.
// The address is therefore written out again and must stay equal to it.
vi.mock('../platform/deployment', () => ({ deployment: { photoServer: 'https://photos.example.com' } }))

/** A small package is enough for tests. */
const packageLength = 100_000
// Must equal packageLength, which cannot be used here for the same reason.
vi.mock('./package-length', () => ({ leastPackageLength: 100_000 }))

const folder = mkdtempSync(join(tmpdir(), 'photos-'))
/**
 * Different bytes and lengths, so that a mixed-up offset or picture would be noticed.
 */
const [black, red] = [Uint8Array.of(1, 2, 3), Uint8Array.of(4, 5)]
let packageBytes: Blob

beforeAll(async () => {
  const pictures = join(folder, 'pictures')
  mkdirSync(pictures)
  writeFileSync(join(pictures, 'DB0010.jpg'), black)
  writeFileSync(join(pictures, 'db0723.jpg'), red)
  buildPhotoPackage(pictures, folder, server, packageLength)
  packageBytes = await openAsBlob(join(folder, 'package.bin'))
  connectCloud(await openLocalCloud())
  // The service refuses to fetch a key unless a user is signed in.
  await cloud().accounts.register('ann@example.com', 'needle')
})
afterAll(() => rmSync(folder, { recursive: true }))

/**
 * The names are the last parts of the requested addresses. The values are functions because the
 * body of a Response can be read only once.
 */
type Answers = Partial<Record<'get_encryption_key' | 'proxy_manifest' | 'package', () => Response>>

/** Serves the folder like a web server, except for the given answers. */
function serve(answers: Answers = {}) {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (address: string) => {
    // Keeps what follows the last slash: an address ending in "/api/proxy_manifest" becomes
    // "proxy_manifest", and "package.bin" becomes "package".
    const name = address.replace(/^.*\//, '').replace('package.bin', 'package')
    asked.push(name)
    const instead = answers[name as keyof Answers]
    if (instead) return instead()
    if (name !== 'package') return new Response(readFileSync(join(folder, 'api', name)))
    // The length is given by hand because a Response made from a Blob does not add this header
    // itself.
    return new Response(packageBytes, { headers: { 'content-length': String(packageBytes.size) } })
  })
  // The list keeps growing with later requests, so a test can read it after its downloads.
  return asked
}
const json = (content: unknown) => () => new Response(JSON.stringify(content))

beforeEach(() => {
  openMemoryFiles()
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
})

test('two pages that want the photographs download them once, and find each as it was', async () => {
  const asked = serve()
  const service = await initBeadPhotoService()
  // Finds the stored file of the first call, so only the key and the list are requested again.
  await initBeadPhotoService()
  expect(asked.filter((name) => name === 'package')).toHaveLength(1)
  // Spaces and small letters must not matter, as canonicalCode removes both differences.
  expect(await getImage(service, ' db0010 ')).toEqual(black)
  expect(await getImage(service, 'DB0723')).toEqual(red)
  await expect(getImage(service, 'DB0001')).rejects.toThrow('Image not found for color code: DB0001')
})

test('a picture that comes or changes later reaches people who keep the package that they have', async () => {
  const later = mkdtempSync(join(tmpdir(), 'photos-'))
  const pictures = join(later, 'pictures')
  mkdirSync(pictures)
  const put = (code: string, bytes: Uint8Array) => writeFileSync(join(pictures, `${code}.jpg`), bytes)
  const manifest = () => JSON.parse(readFileSync(join(later, 'api/proxy_manifest'), 'utf8'))
  const build = () => buildPhotoPackage(pictures, later, server, packageLength)
  put('DB0010', black)
  put('DB0723', red)
  build()
  // Remembered before the later builds, to prove that they leave the package and its entries
  // alone.
  const [packed, bytes] = [manifest().images, readFileSync(join(later, 'package.bin'))]

  // One new picture and one changed picture: both must end up in a supplement.
  put('DB0001', red)
  put('DB0723', black)
  build()
  // Lets the clock move on between two builds, whose supplement names must differ.
  await new Promise((resolve) => setTimeout(resolve, 2))
  const [first] = Object.keys(manifest().sources)
  build()
  const [second] = Object.keys(manifest().sources)
  expect(manifest().images).toMatchObject({
    DB0010: packed.DB0010,
    DB0001: { source: second },
    DB0723: { source: second },
  })
  expect(second).not.toBe(first)
  // People who have the package do not download it again, so its bytes must stay the same.
  expect(readFileSync(join(later, 'package.bin'))).toEqual(bytes)
  rmSync(later, { recursive: true })
})

/**
 * Announces 200,000 bytes, more than the body delivers, so that the download looks cut off.
 */
const length = { headers: { 'content-length': String(2 * packageLength) } }

// In the last case the real package arrives but the list demands 300,000,000 bytes, which divided
// by 1,048,576 gives 286.1. The length is a text there, which readManifest accepts.
test.each<[string, Answers, string]>([
  ['is cut off', { package: () => new Response(packageBytes, length) }, 'ended before its end'],
  ['is too small', { package: () => new Response('no package') }, 'Downloaded package too small (0.0 MB)'],
  ['is gone', { package: () => new Response('', { status: 404 }) }, 'Failed to download package: 404'],
  [
    'is shorter than its list says',
    { proxy_manifest: json({ images: { DB0010: { offset: 0, length: '300000000' } } }) },
    'Expected at least 286.1 MB',
  ],
])('a package that %s is refused, and leaves nothing behind', async (_, answers, message) => {
  serve(answers)
  await expect(initBeadPhotoService()).rejects.toThrow(message)
  // The second check is needed because isPackageCached is also false for a short file that was
  // left behind.
  expect([await isPackageCached(), await deviceFiles().details('encrypted_package_v1.bin')]).toEqual([
    false,
    null,
  ])
})

// The first key has 32 bytes and is well formed, so only the trial decryption can reject it. The
// second has an odd number of digits, and the third has 24 bytes, which makes 192 bits.
test.each([
  ['another key', 'ab'.repeat(32), 'does not open its photographs'],
  ['half a byte', 'abc', 'cannot be read'],
  ['a length that browsers refuse', 'ab'.repeat(24), '192 bits'],
])('a key with %s is named as the reason', async (_, web_key, message) => {
  serve({ get_encryption_key: json({ web_key }) })
  await expect(initBeadPhotoService()).rejects.toThrow(message)
})

test('a full disk is told', async () => {
  serve()
  const abandon = vi.fn(async () => {})
  const write = async () => {
    // ensurePackage recognises a full disk by the name of this error, not by its text.
    throw new DOMException('', 'QuotaExceededError')
  }
  // Replaces the writer of the files opened for this test, so it must come after beforeEach.
  vi.spyOn(deviceFiles(), 'openWriter').mockResolvedValue({ write, finish: async () => {}, abandon })
  await expect(initBeadPhotoService()).rejects.toThrow('no room left')
  expect(abandon).toHaveBeenCalled()
})

test('a download ends at once when nobody wants it, also without a known length', async () => {
  const cancelling = new AbortController()
  let pieces = 0
  // Never closes, so a download that ignored the signal would not finish. The limit of six below
  // allows for pieces that the stream requests ahead.
  const endless = new ReadableStream({
    pull(controller) {
      pieces += 1
      if (pieces === 3) cancelling.abort()
      controller.enqueue(new Uint8Array(1000))
    },
  })
  serve({ package: () => new Response(endless) })
  await expect(initBeadPhotoService({ signal: cancelling.signal })).rejects.toThrow('aborted')
  expect([pieces < 6, await isPackageCached()]).toEqual([true, false])
})

test('lists of photographs are read in every form that servers write', () => {
  // DB1 has no source and falls back to the package, and 9.9 is cut to 9. The offset "abc" and the
  // missing length become 0. DB3 is dropped because 7 is not a record, and "base" is not listed as
  // a supplement.
  const { images, supplements } = readManifest(
    '{"images":{" db1 ":{"offset":"1024","length":9.9},"DB2":{"offset":"abc","source":"new"},"DB3":7},"sources":{"base":{"filename":"x"},"new":{"filename":"new.bin"}}}',
  )
  expect([...images]).toEqual([
    ['DB1', { offset: 1024, length: 9, source: 'base' }],
    ['DB2', { offset: 0, length: 0, source: 'new' }],
  ])
  expect([...supplements]).toEqual([['new', 'new.bin']])
})

test('of the last hundred photographs the oldest makes room', () => {
  const cache = new PhotoCache()
  for (let code = 0; code < 100; code++) cache.put(`DB${code}`, black)
  // Replaces the entry of DB0, since codes are compared in their canonical form. The cache stays
  // at 100 and nothing is removed.
  cache.put('db0', red)
  expect(cache.get('DB0')).toBe(red)
  // The 101st code pushes out DB0, although it was just replaced and read: neither makes an entry
  // younger.
  cache.put('DB100', red)
  expect([cache.get('DB0'), cache.get('DB1')]).toEqual([undefined, black])
})
