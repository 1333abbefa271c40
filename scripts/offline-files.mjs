import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, relative, resolve, sep } from 'node:path'

const worker = resolve(import.meta.dirname, '../src/platform/device/offline-worker.js')

/**
 * Files that are not cached with the application. The large fonts with symbols are cached when a printed document first
 * needs them.
 */
const notCached = /service-worker\.js$|\.map$|noto-[^/\\]*\.woff$/

/**
 * Adds the service worker to the built application.
 * @returns {import('vite').Plugin}
 */
export function offlineFiles() {
  let folder = 'dist'
  return {
    name: 'offline-files',
    apply: 'build',
    configResolved(config) {
      folder = config.build.outDir
    },
    closeBundle: () => writeServiceWorker(folder),
  }
}

/** Writes the service worker, with the names and hashes of all files of the built application. */
export function writeServiceWorker(folder) {
  const files = Object.fromEntries(
    builtFiles(folder).map((file) => [
      file === 'index.html' ? '' : file,
      hashOf(readFileSync(join(folder, file))),
    ]),
  )
  const code = readFileSync(worker, 'utf8')
    .replace('__FILES__', JSON.stringify(files))
    .replace('__CACHE_NAME__', JSON.stringify(`orvane-${hashOf(JSON.stringify(files))}`))
  writeFileSync(join(folder, 'service-worker.js'), code)
}

/** The service worker computes the same hash of each file that it receives. */
const hashOf = (content) => createHash('sha256').update(content).digest('hex').slice(0, 10)

function builtFiles(folder) {
  return readdirSync(folder, { recursive: true })
    .map((name) => join(folder, String(name)))
    .filter((path) => statSync(path).isFile() && !notCached.test(path))
    .map((path) => relative(folder, path).split(sep).join('/'))
    .sort()
}
