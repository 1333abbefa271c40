import { existsSync } from 'node:fs'
import { resolve } from 'node:path'

const materialUi = resolve('node_modules/@mui/material')

/**
 * Imports each control of Material UI from its own file. Otherwise every page seems to need all of them.
 * @returns {import('vite').Plugin}
 */
export const directImports = () => ({
  name: 'direct-imports',
  enforce: 'post',
  transform(code, id) {
    if (id.includes('node_modules') || !code.includes('@mui/material"')) return
    return code.replace(/import \{([^}]+)\} from "@mui\/material";/g, (_, names) =>
      names
        .split(',')
        .map((name) => name.trim())
        .map((name) => {
          const [control, alias = control] = name.split(' as ')
          return existsSync(`${materialUi}/${control}/index.mjs`)
            ? `import ${alias} from "@mui/material/${control}";`
            : `import { ${name} } from "@mui/material/styles";`
        })
        .join(' '),
    )
  },
})

const start = resolve('src/main.tsx')
/** What somebody meets who opens the address for the first time. */
const firstVisit = [
  'src/account/sign-in/login-screen.tsx',
  'src/platform/cloud/local/local-cloud.ts',
  'src/platform/cloud/firebase/firebase-cloud.ts',
]

/** Every module that these import, and so on. */
function importedBy(ids, graph, found = new Set()) {
  for (const id of ids) {
    if (found.has(id)) continue
    found.add(id)
    importedBy(graph.getModuleInfo(id)?.importedIds ?? [], graph, found)
  }
  return found
}

const floors = {
  libraries: /node_modules.(@mui|@emotion|react)/,
  ground:
    /src.(basics|platform|ui)[\\/]|src.(colour|stitch|model|instructions.word-chart|services)[\\/].*\.ts$/,
  editor: /src.editor.(state|operations|painters|view)[\\/].*\.ts$/,
}

/**
 * Which code shares a file: a phone takes a millisecond for each. The start has one and the first visit another, so
 * that it loads nothing else; then each floor of the house, and the rest is put together by who uses it. Files that
 * import only from lower floors never wait for each other: small ones merged by size would, and their code would run
 * before what it needs is there. `main.tsx` stays alone: it waits at its top level, and whoever imported from its file
 * would wait for ever.
 */
export function codeFiles() {
  let files
  const fileOf = (id, graph) => {
    if (!files) {
      const visit = firstVisit.map((path) => resolve(path))
      files = new Map()
      for (const module of importedBy(visit, graph)) files.set(module, 'first-visit')
      for (const module of importedBy([start], graph)) files.set(module, 'start')
      for (const entry of [start, ...visit]) files.delete(entry)
    }
    return files.get(id) ?? null
  }
  return {
    groups: [
      { name: fileOf, debugName: 'first', priority: 9, includeDependenciesRecursively: false },
      ...Object.entries(floors).map(([name, test], above) => ({
        name,
        test,
        priority: 8 - above,
        minShareCount: 2,
        includeDependenciesRecursively: false,
      })),
      { name: 'shared', minShareCount: 2, entriesAware: true },
    ],
  }
}

/**
 * Tells `public/splash.js` where the editor's page lies, and which code it needs.
 * @returns {import('vite').Plugin}
 */
export function earlyEditor() {
  let base = '/'
  return {
    name: 'early-editor',
    apply: 'build',
    configResolved(config) {
      base = config.base
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk')
        const editor = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('editor-page.tsx'))
        const files = [editor.fileName, ...editor.imports].map((file) => base + file)
        const script = `${base}splash.js"`
        return html.replace(
          script,
          `${script} data-editor-page="${base}home" data-editor-files="${files.join(' ')}"`,
        )
      },
    },
  }
}
