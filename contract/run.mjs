// Runs the contract tests of the cloud against Firebase itself, then tests our cloud functions and runs the journeys of
// `e2e/` with the application as it is built for a Firebase project.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { provideBrowser } from '../scripts/browser.mjs'
import { installWhatIsMissing } from '../scripts/prepare.mjs'
import { startFirestore } from './firestore.mjs'

const folder = fileURLToPath(new URL('.', import.meta.url))

async function run(command, ...words) {
  const env = { ...process.env, CI: '1', NO_UPDATE_NOTIFIER: '1' }
  const [status] = await once(spawn(command, words, { cwd: folder, env, stdio: 'inherit' }), 'exit')
  if (status !== 0) process.exit(status ?? 1)
}

/** Runs a command while Firebase's emulators are running. */
const runWithEmulators = (servers, command) =>
  run(
    ...['npx', 'firebase', 'emulators:exec', '--config', '../firebase/firebase.json'],
    ...['--project', 'demo-orvane', '--only', servers, command],
  )

installWhatIsMissing()
await provideBrowser()
if (!existsSync(`${folder}node_modules/firebase-tools`)) {
  console.log('Fetching the account server (about 300 MB) ...')
  await run('npm', 'install', '--no-audit', '--no-fund', '--no-package-lock')
}
await runWithEmulators(
  'auth',
  `cd "${folder}.." && npx vitest run --project browser src/platform/cloud/firebase`,
)

// Our own functions, built as for deployment.
const functions = `${folder}../firebase/cloud-functions`
await run('npm', 'ci', '--no-audit', '--no-fund', '--prefix', functions)
await run('npm', 'run', 'build', '--prefix', functions)
const firestore = await startFirestore()
if (firestore) {
  process.env.FIRESTORE_EMULATOR_HOST = new URL(firestore.address).host
  const journeys = `cd "${folder}.." && npx playwright test --config contract/journeys.config.ts`
  await runWithEmulators('auth,functions', `node "${folder}functions.mjs" && ${journeys}`)
} else console.log('Without "gcloud" our functions are not asked, and no journey goes to Firebase.')
process.exit(0)
