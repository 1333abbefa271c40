// Runs the cloud's tests with Firebase's own account server beside the small servers of this folder, then asks the
// functions that a project deploys.
import { spawn, spawnSync } from 'node:child_process'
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

// Our own functions, built as they are deployed.
const functions = `${folder}../firebase/cloud-functions`
run('npm', 'ci', '--no-audit', '--no-fund', '--prefix', functions)
run('npm', 'run', 'build', '--prefix', functions)
const firestore = '127.0.0.1:8911'
// A group of its own: ending `gcloud` alone would leave the server behind.
const server = spawn('gcloud', ['emulators', 'firestore', 'start', `--host-port=${firestore}`], {
  detached: true,
  stdio: 'ignore',
})
server.on('error', () => console.log('Without "gcloud" our functions are not asked.'))
if (server.pid) {
  process.on('exit', () => process.kill(-server.pid, 'SIGKILL'))
  process.env.FIRESTORE_EMULATOR_HOST = firestore
  const config = ['--config', '../firebase/firebase.json', '--project', 'demo-orvane']
  const question = `node "${folder}functions.mjs"`
  run('npx', 'firebase', 'emulators:exec', ...config, '--only', 'auth,functions', question)
}
