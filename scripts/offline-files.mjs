import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, relative, sep } from 'node:path'

const worker = 'src/platform/device/offline-worker.js'

/** Printed documents load and keep the large faces with symbols themselves. */
const notForEverybody = /service-worker\.js$|\.map$|noto-[^/\\]*\.woff$/

/**
 * Tells the service worker which files the build has made, and what each of them holds.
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
    closeBundle() {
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
    },
  }
}

const markOf = (content) => createHash('sha256').update(content).digest('hex').slice(0, 10)

function builtFiles(folder) {
  return readdirSync(folder, { recursive: true })
    .map((name) => join(folder, String(name)))
    .filter((path) => statSync(path).isFile() && !notForEverybody.test(path))
    .map((path) => relative(folder, path).split(sep).join('/'))
    .sort()
}
