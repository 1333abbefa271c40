import { existsSync } from 'node:fs'
import { resolve } from 'node:path'

const materialUi = resolve('node_modules/@mui/material')

/**
 * Imports each control of Material UI from its own file. Otherwise the bundler assumes that every page needs all of them.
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
/** Pages and modules that are needed when somebody opens the application for the first time. */
const firstVisit = [
  'src/account/sign-in/login-screen.tsx',
  'src/platform/cloud/local/local-cloud.ts',
  'src/platform/cloud/firebase/firebase-cloud.ts',
]

/** All modules that these import, directly or indirectly. */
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
 * Decides which modules share a file. Each file costs a phone about a millisecond. The start has one file and the first
 * visit another, so that they load nothing else. Then each floor of the house has one, and the remaining modules are
 * grouped by the pages that use them. Files that only import from lower floors never wait for each other. Small files
 * merged by size would, and their code would run before its imports are ready. `main.tsx` stays alone: it has a
 * top-level await, so a module that imports from its file would wait for ever.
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
 * Passes `public/splash.js` the address of the editor's page and the script files that it needs.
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
