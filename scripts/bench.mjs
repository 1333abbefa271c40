// npm run bench: measures how fast the built application is, in Chromium with a phone's screen size. The results are
// printed and not checked.
import { join } from 'node:path'
import { browserLaunch, provideBrowser } from './browser.mjs'
import { buildWhenNeeded, builtFolder, cacheFolder, installWhatIsMissing, run } from './prepare.mjs'
import { serveFolder } from './static-server.mjs'

installWhatIsMissing()
buildWhenNeeded()
await provideBrowser()

const { build } = await import('vite')
const { default: react } = await import('@vitejs/plugin-react')
await build({
  logLevel: 'warn',
  base: './',
  publicDir: false,
  configFile: false,
  plugins: [react()],
  define: { __APP_VERSION__: '"bench"', 'process.env.NODE_ENV': '"production"' },
  build: {
    lib: { entry: 'bench/tools.ts', formats: ['es'], fileName: 'tools' },
    outDir: join(cacheFolder, 'bench'),
  },
})

const withProject = join(cacheFolder, 'with-project')
run(
  process.execPath,
  ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn', '--emptyOutDir', '--outDir', withProject],
  { env: { ...process.env, VITE_FIREBASE_PROJECT_ID: 'demo-orvane', VITE_FIREBASE_API_KEY: 'none' } },
)

const { chromium } = await import('playwright-core')
const browser = await chromium.launch(browserLaunch())
const serve = async (folder) =>
  `http://localhost:${await serveFolder(folder, { port: 4600, host: '127.0.0.1' })}`
const address = await serve(builtFolder)
const addressWithProject = await serve(withProject)

/** Opens the application on a new device. */
async function openPage(prepare = () => {}, { hasProject = false } = {}) {
  const device = await browser.newContext({
    viewport: { width: 412, height: 915 },
    deviceScaleFactor: 2.6,
    hasTouch: true,
    serviceWorkers: 'block',
  })
  const page = await device.newPage()
  await page.route('**/bench/**', (route) =>
    route.fulfill({
      path: join(cacheFolder, new URL(route.request().url()).pathname),
      contentType: 'text/javascript',
    }),
  )
  await page.route('https://**', (route) => route.abort()) // the Firebase project of this build does not exist
  await prepare(page)
  await page.goto(hasProject ? addressWithProject : address)
  return page
}

/** Calls a function of `bench/tools.ts` in the page. */
const inPage = (page, name, ...values) =>
  page.evaluate(
    async ([tools, name, values]) => (await import(tools))[name](...values),
    [`${address}/bench/tools.js`, name, values],
  )

const { table } = await import('../bench/table.mjs')
const width = Math.max(...table.map(({ work }) => work.length))
console.log(`\n${'Work'.padEnd(width)}  ${'at most'.padEnd(18)}  measured`)
for (const { work, atMost, measure } of table) {
  const result = measure ? await measure({ openPage, inPage }) : 'not there yet'
  console.log(`${work.padEnd(width)}  ${atMost.padEnd(18)}  ${result}`)
  // Pages that stay open would slow down the next measurement, throttled ones most of all.
  await Promise.all(browser.contexts().map((device) => device.close()))
}
await browser.close()
process.exit(0)
