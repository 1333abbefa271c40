import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, relative, resolve, sep } from 'node:path'

const worker = resolve(import.meta.dirname, '../src/platform/device/offline-worker.js')

/** Printed documents load and keep the large faces with symbols themselves. */
const notForEverybody = /service-worker\.js$|\.map$|noto-[^/\\]*\.woff$/

/**
 * Adds the service worker to what the build has made.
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

/** Tells the service worker which files a built application has, and what each of them holds. */
export function writeServiceWorker(folder) {
  const files = Object.fromEntries(
    builtFiles(folder).map((file) => [
      file === 'index.html' ? '' : file,
      markOf(readFileSync(join(folder, file))),
    ]),
  )
  const code = readFileSync(worker, 'utf8')
    .replace('__FILES__', JSON.stringify(files))
    .replace('__CACHE_NAME__', JSON.stringify(`orvane-${markOf(JSON.stringify(files))}`))
  writeFileSync(join(folder, 'service-worker.js'), code)
}

/** The service worker counts the same for what it receives. */
const markOf = (content) => createHash('sha256').update(content).digest('hex').slice(0, 10)

function builtFiles(folder) {
  return readdirSync(folder, { recursive: true })
    .map((name) => join(folder, String(name)))
    .filter((path) => statSync(path).isFile() && !notForEverybody.test(path))
    .map((path) => relative(folder, path).split(sep).join('/'))
    .sort()
}
