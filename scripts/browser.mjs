// Finds or installs the Chromium for tests and measurements.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const isRoot = process.getuid?.() === 0
const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function systemBrowser() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync)
}

/** Uses the browser in ORVANE_BROWSER, else the system's, else Playwright's own. */
export const browserLaunch = () => ({
  executablePath: process.env.ORVANE_BROWSER ?? systemBrowser(),
  // As root, Chromium does not start with its sandbox.
  chromiumSandbox: !isRoot,
})

/** Installs a browser if there is none. When that fails, prints what the user can do and exits. */
export async function provideBrowser() {
  const { chromium } = await import('playwright-core')
  const isThere = () => existsSync(browserLaunch().executablePath ?? chromium.executablePath())
  const installCommands = [
    [process.execPath, 'node_modules/playwright-core/cli.js', 'install', 'chromium'],
    ...(isRoot
      ? [
          ['apt-get', 'update', '-qq'],
          ['apt-get', 'install', '-y', '-qq', 'chromium'],
        ]
      : []),
  ]
  for (const [command, ...words] of installCommands) {
    if (isThere()) return
    console.log(`There is no Chromium yet. Trying: ${command} ${words.join(' ')}`)
    spawnSync(command, words, { stdio: 'inherit' })
  }
  if (isThere()) return
  console.error(
    'The tests need Chromium. Install it, or name yours: ORVANE_BROWSER=/path/to/chromium npm test',
  )
  process.exit(1)
}
