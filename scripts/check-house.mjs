// Checks rules for imports that the linter does not know: logic never imports a view, imports only go to the same or a
// lower floor, and there are no import cycles.
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseSync } from 'vite'

/** From bottom to top. Rooms on the same floor may import each other. */
const floors = [
  ['basics'],
  ['platform'],
  ['ui'],
  ['colour'],
  ['stitch'],
  ['model', 'instructions/word-chart'],
  ['services'],
  ['editor/state', 'editor/operations', 'editor/painters', 'editor/view', 'editor/tools'],
  [
    'editor/screen',
    'editor/scratch',
    'instructions/weaving',
    'bead-picker',
    'new-design',
    'image-import',
    'export',
    'preview3d',
    'ai',
    'library',
    'inventory',
    'photo-packages',
    'account',
    'community',
    'onboarding',
  ],
  ['app'],
]

/**
 * Gives `model/a.ts` floor 5, counted from 0. A file in no room, such as `main.tsx`, lands above
 * the top floor: it may import from every room, but no room may import it. The slash keeps `ui`
 * from matching a folder whose name merely begins with it.
 */
function floorOf(file) {
  const floor = floors.findIndex((rooms) => rooms.some((room) => file.startsWith(`${room}/`)))
  return floor < 0 ? floors.length : floor
}

const isLogic = (file) => file.endsWith('.ts')
const isTest = (file) => /\.test\.tsx?$/.test(file)

/** Maps each source file to the source files that it imports. All paths are relative to the source folder. */
export function readImports(source) {
  const files = readdirSync(source, { recursive: true })
    .map(String)
    .filter(
      (file) => /\.tsx?$/.test(file) && !file.endsWith('.d.ts') && statSync(join(source, file)).isFile(),
    )
  return new Map(
    files.map((file) => {
      const path = join(source, file)
      const { module } = parseSync(path, readFileSync(path, 'utf8'))
      // Takes imports and re-exports such as `export … from`. Dynamic `import()` calls are not
      // collected, so the rules do not apply to them.
      const requests = [
        ...module.staticImports.map((found) => found.moduleRequest.value),
        ...module.staticExports.flatMap((found) =>
          found.entries.flatMap((entry) => (entry.moduleRequest ? [entry.moduleRequest.value] : [])),
        ),
      ]
      // Packages are left out, and a suffix like `?raw` is cut off. `./b` is then tried as `b.ts`
      // and `b.tsx`; the bare path counts only if it already has such an ending.
      const imported = requests
        .filter((request) => request.startsWith('.'))
        .map((request) => resolve(dirname(path), request.replace(/\?.*$/, '')))
        .flatMap((base) =>
          [base, `${base}.ts`, `${base}.tsx`].filter((name) => /\.tsx?$/.test(name) && existsSync(name)),
        )
        .map((name) => relative(source, name))
      return [file, [...new Set(imported)]]
    }),
  )
}

/**
 * Searches depth first, with `road` as the way from the starting file to the current one. Meeting
 * a file that is already on the road closes a cycle: for a → b → a, the road is [a, b] and the
 * result [a, b, a].
 */
function findCycles(imports) {
  const cycles = []
  const finished = new Set()
  const road = []
  function visit(file) {
    if (finished.has(file)) return
    const at = road.indexOf(file)
    if (at >= 0) {
      cycles.push([...road.slice(at), file])
      return
    }
    road.push(file)
    for (const next of imports.get(file) ?? []) visit(next)
    road.pop()
    // Set only after everything below the file was visited, so that later visits can skip it
    // without missing a cycle.
    finished.add(file)
  }
  for (const file of imports.keys()) visit(file)
  return cycles
}

export function houseFaults(imports) {
  const faults = []
  for (const [file, imported] of imports) {
    // Tests may import from any floor, but they still take part in the search for cycles.
    if (isTest(file)) continue
    for (const other of imported) {
      // An import yields one fault at most, even if it leads to a view and uphill.
      if (isLogic(file) && other.endsWith('.tsx'))
        faults.push(`${file} is logic and imports the view ${other}`)
      else if (floorOf(other) > floorOf(file)) faults.push(`${file} imports uphill: ${other}`)
    }
  }
  for (const cycle of findCycles(imports)) faults.push(`import cycle: ${cycle.join(' → ')}`)
  return faults
}

// True only when run as a script, so importing `houseFaults` checks nothing.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const faults = houseFaults(readImports(resolve('src')))
  for (const fault of faults) console.error(fault)
  if (faults.length > 0) process.exit(1)
  console.log('The house is in order.')
}
