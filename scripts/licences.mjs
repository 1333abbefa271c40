import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

const packageFolder = /^.*node_modules[\\/](?:@[^\\/]+[\\/])?[^\\/]+/
const licenceFile = /^(licen[cs]e|copying|notice)/i

/**
 * Writes the licences of all packages in the application into one file. Workers have a build of their own: it uses the
 * plugin `collect`, the application's build uses both.
 */
export function licences() {
  const folders = new Set()
  /** @type {() => import('vite').Plugin} */
  const collect = () => ({
    name: 'collect-packages',
    buildEnd() {
      for (const id of this.getModuleIds()) {
        const folder = packageFolder.exec(id)?.[0]
        if (folder) folders.add(folder)
      }
    },
  })
  /** @type {() => import('vite').Plugin} */
  const write = () => ({
    name: 'write-licences',
    apply: 'build',
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'licences.txt', source: textOf(folders) })
    },
  })
  return { collect, write }
}

function textOf(folders) {
  const names = new Map()
  for (const folder of [...folders].sort()) {
    const { name, version, license, author } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'))
    const texts = readdirSync(folder)
      .filter((file) => licenceFile.test(file))
      .map((file) => readFileSync(join(folder, file), 'utf8').trim())
    const text = texts.join('\n\n') || `${license}, ${author?.name ?? author}`
    names.set(text, [...(names.get(text) ?? []), `${name} ${version}`])
  }
  return [...names]
    .map(([text, sharing]) => `${sharing.join(', ')}\n\n${text}\n`)
    .join(`\n${'-'.repeat(80)}\n\n`)
}
