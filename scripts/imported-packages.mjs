import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

const importPattern = /(?:from|import\(?) ?'([@a-z][^']*)'/g
const notPrepared = /^(vitest|@fontsource)|\.woff2$/

/** The packages that the source files of a folder import, without those of tests. */
export function importedPackages(folder) {
  const files = readdirSync(folder, { recursive: true })
    .map(String)
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
  const names = files.flatMap((file) =>
    [...readFileSync(join(folder, file), 'utf8').matchAll(importPattern)].map((found) => found[1]),
  )
  return [...new Set(names)].filter((name) => !notPrepared.test(name)).sort()
}
