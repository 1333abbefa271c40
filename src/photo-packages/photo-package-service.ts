/*
 * Gathers what is needed to read the encrypted photographs and returns it as one service object:
 * the key, the list, the package file and the supplements. Key and list come first because the
 * list helps decide how long the package must be. The package follows under a lock shared by the
 * tabs, then the supplements, and last a trial decryption. Requests to the photo server carry the
 * user's id token, and for large files it answers with an address from which they are then
 * downloaded. Without a key or a package the preparation fails, while a stored list can replace a
 * fresh one and a failed supplement is skipped.
 */
import { isRecord } from '../basics/record-readers'
import { CloudError } from '../platform/cloud/cloud-error'
import { cloud } from '../platform/cloud/current-cloud'
import { isSignedIn } from '../platform/cloud/session'
import { deployment } from '../platform/deployment'
import { log, logError } from '../platform/log'
import { deviceFiles } from '../platform/storage/device-files'
import { downloadToDevice, FileTooSmall } from '../platform/storage/download'
import { oneTabAtATime } from '../platform/storage/one-tab-at-a-time'
import { askServer } from '../platform/web-request'
import { leastPackageLength } from './package-length'
import { canOpenPhotos, type EncryptedImagesService } from './photo-lookup'
import { type BeadPhotoManifest, baseSource, readManifest, requiredPackageLength } from './photo-manifest'

/**
 * Both names are reserved: loadSupplements skips a supplement that uses either of them.
 */
const manifestFile = 'manifest_v1.json'
const packageFile = 'encrypted_package_v1.bin'
const mebibyte = 1024 * 1024

/** Whether this installation has a server for photographs. */
export const offersBeadPhotos = () => deployment.photoServer !== ''

/**
 * Asks the same path that later gives the download address, but does not read the answer. Each
 * failed request gives false, also a cancelled one, so a caller that passes a signal must check it
 * afterwards.
 */
export async function isPackageAvailable(signal?: AbortSignal): Promise<boolean> {
  if (!offersBeadPhotos() || !isSignedIn()) return false
  try {
    await askPhotoServer('proxy_package', signal)
    return true
  } catch (error) {
    logError('Package check failed: ', error)
    return false
  }
}

/**
 * Judges by length alone and needs neither the list nor the network. A shorter file counts as
 * absent and is downloaded again.
 */
export async function isPackageCached(): Promise<boolean> {
  const file = await deviceFiles().details(packageFile)
  return file !== null && file.length >= leastPackageLength
}

export interface PhotoDownloadOptions {
  readonly signal?: AbortSignal
  /** Called with 0 to 100. Not called when the server does not tell the total length. */
  readonly onProgress?: (percent: number) => void
}

/**
 * Prepares the photographs, and downloads them if they are not on this device. Only one tab downloads at a time; the
 * others wait and use its file.
 */
export async function initBeadPhotoService(
  options: PhotoDownloadOptions = {},
): Promise<EncryptedImagesService> {
  const { signal } = options
  try {
    // Fetched on each call and not stored, so opening photographs that are already on the device
    // also needs a signed-in user and an answer from the server.
    const key = await fetchEncryptionKey(signal)
    const manifest = await loadManifest(signal)
    // The check for a stored file runs inside the lock. A tab that had to wait therefore finds the
    // finished file and returns without a second download.
    await oneTabAtATime('orvane-bead-photos', () => ensurePackage(manifest, options), signal)
    const supplements = await loadSupplements(manifest, signal)
    const service = { key, manifest, files: new Map([[baseSource, packageFile], ...supplements]) }
    // A wrong key shows up here as one error instead of a failure for each photograph.
    if (!(await canOpenPhotos(service)))
      throw new Error('The key of the server does not open its photographs.')
    log(`   Total images available: ${manifest.images.size}`)
    return service
  } catch (error) {
    // A cancelled start throws the reason of the signal and is not logged as a failure.
    signal?.throwIfAborted()
    logError('❌ Failed to initialize Encrypted Images Service: ', error)
    throw error
  }
}

async function askPhotoServer(path: string, signal?: AbortSignal): Promise<Response> {
  const token = await cloud().accounts.idToken()
  return askServer(`${deployment.photoServer}/api/${path}`, { token, signal })
}

/** Returns the answer. If the server refuses, throws an error with this text and the HTTP status. */
async function withHttpStatus<T>(failure: string, answer: Promise<T>): Promise<T> {
  try {
    // The await is needed: a promise returned without it would reject outside this try, and the
    // status would be lost.
    return await answer
  } catch (error) {
    // The code "http-404" yields "404", which is appended to the text. Other errors pass
    // unchanged, so that ensurePackage can still recognise FileTooSmall.
    const status = error instanceof CloudError && /^http-(\d+)$/.exec(error.code)?.[1]
    throw status ? new Error(failure + status) : error
  }
}

async function textField(answer: Response, field: string): Promise<string> {
  const record: unknown = await answer.json()
  const value = isRecord(record) ? record[field] : null
  if (typeof value !== 'string') throw new Error(`The server gave no "${field}".`)
  return value
}

async function fetchEncryptionKey(signal?: AbortSignal): Promise<CryptoKey> {
  if (!isSignedIn()) throw new Error('User not authenticated - cannot fetch encryption key')
  const answer = await withHttpStatus(
    'Failed to fetch encryption key: ',
    askPhotoServer('get_encryption_key', signal),
  )
  const digits = await textField(answer, 'web_key')
  // Accepts whole pairs of hexadecimal digits only, so "abc" fails. This also guarantees that the
  // match below is not null.
  if (!/^([0-9a-f]{2})+$/i.test(digits)) throw new Error('The key of the server cannot be read.')
  const bytes = Uint8Array.from(digits.match(/../g)!, (pair) => Number.parseInt(pair, 16))
  // 24 bytes are a valid AES length too, but not every browser supports it, so it is refused here
  // with its 192 bits named.
  if (bytes.length !== 16 && bytes.length !== 32)
    throw new Error(`Browsers open no photographs with a key of ${bytes.length * 8} bits.`)
  // The key cannot be exported again and serves for decryption only.
  return crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['decrypt'])
}

/** The current list of photographs, or the last stored one if the server does not answer. */
async function loadManifest(signal?: AbortSignal): Promise<BeadPhotoManifest> {
  try {
    const text = await (await askPhotoServer('proxy_manifest', signal)).text()
    // Parsed before it is written, so that an unreadable answer does not replace the last good
    // list.
    const manifest = readManifest(text)
    await deviceFiles().write(manifestFile, text)
    return manifest
  } catch (error) {
    // Without this, a cancelled request would go on with the stored list.
    signal?.throwIfAborted()
    logError('Manifest download failed, trying cache: ', error)
  }
  if (!(await deviceFiles().details(manifestFile)))
    throw new Error('Failed to download manifest and no local cache available')
  return readManifest(await deviceFiles().readText(manifestFile))
}

async function ensurePackage(
  manifest: BeadPhotoManifest,
  { signal, onProgress }: PhotoDownloadOptions,
): Promise<void> {
  if (await isPackageCached()) return
  const answer = await withHttpStatus('Failed to get package URL: ', askPhotoServer('proxy_package', signal))
  const address = await textField(answer, 'download_url')
  // The larger bound wins. If a photograph in the package ends at byte 300,000,000, a file that
  // meets only the general minimum is still refused.
  const minLength = Math.max(leastPackageLength, requiredPackageLength(manifest))
  const download = downloadToDevice({
    address,
    file: packageFile,
    minLength,
    signal,
    // An unknown or zero total is skipped, which also avoids a division by zero. 50 of 200 bytes
    // give 25.
    onProgress: (received, total) => total && onProgress?.(Math.min((received / total) * 100, 100)),
  })
  try {
    await withHttpStatus('Failed to download package: ', download)
  } catch (error) {
    if (error instanceof FileTooSmall) {
      const [found, wanted] = [error.length, minLength].map((bytes) => (bytes / mebibyte).toFixed(1))
      throw new Error(`Downloaded package too small (${found} MB). Expected at least ${wanted} MB.`)
    }
    const isFull = (error as Error).name === 'QuotaExceededError'
    throw isFull ? new Error('This device has no room left for the photographs.') : error
  }
  log('✅ Package downloaded and cached')
}

/**
 * The name comes from the list and is used as a file name on the device, so separators and dot
 * names are refused. An empty name stands for a missing one in readManifest.
 */
const isPlainFileName = (name: string) => name !== '' && !/[\\/]/.test(name) && name !== '.' && name !== '..'

/** Downloads small files with newer photographs. Skips those that fail. */
async function loadSupplements(manifest: BeadPhotoManifest, signal?: AbortSignal) {
  const files: [string, string][] = []
  for (const [name, file] of manifest.supplements) {
    if (!isPlainFileName(file) || file === packageFile || file === manifestFile) continue
    try {
      // A stored file is recognised by its name alone. Changed content reaches this device only
      // under a new file name.
      if (!(await deviceFiles().details(file))) {
        const answer = await askPhotoServer(`proxy_supplement?id=${encodeURIComponent(name)}`, signal)
        const address = await textField(answer, 'download_url')
        await downloadToDevice({ address, file, signal })
      }
      files.push([name, file])
    } catch (error) {
      // Cancelling ends the whole loop, whereas another error costs only this supplement. Its
      // photographs then fail one by one in getImage.
      signal?.throwIfAborted()
      logError(`Error downloading supplement ${name}: `, error)
    }
  }
  return files
}
