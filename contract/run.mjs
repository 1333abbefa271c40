// Runs the cloud's tests with Firebase's own account server beside the small servers of this folder.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { provideBrowser } from '../scripts/browser.mjs'
import { installWhatIsMissing } from '../scripts/prepare.mjs'

const folder = fileURLToPath(new URL('.', import.meta.url))

function run(command, ...words) {
  const env = { ...process.env, CI: '1', NO_UPDATE_NOTIFIER: '1' }
  const { status } = spawnSync(command, words, { cwd: folder, env, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}

installWhatIsMissing()
await provideBrowser()
if (!existsSync(`${folder}node_modules/firebase-tools`)) {
  console.log('Fetching the account server (about 300 MB) ...')
  run('npm', 'install', '--no-audit', '--no-fund', '--no-package-lock')
}
const tests = 'cd .. && npx vitest run --project browser src/platform/cloud/firebase'
run('npx', 'firebase', 'emulators:exec', '--project', 'demo-orvane', '--only', 'auth', tests)
