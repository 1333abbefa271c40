// The Chromium that tests and measurements use.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const isRoot = process.getuid?.() === 0

/** Chromium keeps its protection, except as root, where it does not start with it. */
export const browserLaunch = {
  executablePath: process.env.ORVANE_BROWSER,
  chromiumSandbox: !isRoot,
}

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

function onPath() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) => existsSync(path))
}

async function ofPlaywright() {
  const { chromium } = await import('playwright-core')
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined
}

function attempt(command, args) {
  console.log(`No Chromium found. Trying: ${command} ${args.join(' ')}`)
  return spawnSync(command, args, { stdio: 'inherit', timeout: 10 * 60 * 1000 }).status === 0
}

/** Finds a browser, or brings one, and tells the test runners where it is. */
export async function provideBrowser() {
  const found =
    process.env.ORVANE_BROWSER ??
    onPath() ??
    (await ofPlaywright()) ??
    (attempt(process.execPath, ['node_modules/playwright-core/cli.js', 'install', 'chromium'])
      ? await ofPlaywright()
      : undefined) ??
    fromSystem()
  if (!found) {
    console.error(
      'The tests need Chromium. Install it, or name one that you have: ORVANE_BROWSER=/path/to/chromium npm test',
    )
    process.exit(1)
  }
  process.env.ORVANE_BROWSER = found
}

function fromSystem() {
  if (!isRoot || process.platform !== 'linux') return undefined
  if (attempt('apt-get', ['update', '-qq'])) attempt('apt-get', ['install', '-y', '-qq', 'chromium'])
  return onPath()
}
