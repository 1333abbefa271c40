// npm test: runs all checks and tests, on a fresh clone too. Stops at the first step that fails.
import { spawnSync } from 'node:child_process'
import { rmSync } from 'node:fs'
import { join } from 'node:path'
import { provideBrowser } from './browser.mjs'
import { cacheFolder, installWhatIsMissing, projectFolder, readOr, writeCached } from './prepare.mjs'

installWhatIsMissing()
await provideBrowser()

const report = join(cacheFolder, 'test-report.json')
// Also creates the cache folder, before any reporter writes into it.
writeCached('test-report.json', '')
// The steps inherit this environment, so Playwright writes its report to the same file as Vitest.
process.env.PLAYWRIGHT_JSON_OUTPUT_FILE = report

const vitest = `npx vitest run --reporter=default --reporter=json --outputFile.json="${report}" --project`
const ofVitest = ({ numPassedTests, numFailedTests }) => [numPassedTests, numFailedTests]
/**
 * A flaky test has passed on a retry and counts as passed. Skipped tests are in neither number.
 */
const ofPlaywright = ({ stats }) => [stats.expected + stats.flaky, stats.unexpected]

const steps = [
  { name: 'Types', command: 'npm run --silent types' },
  { name: 'Lint', command: 'npm run --silent lint' },
  { name: 'Logic', command: `${vitest} logic`, counts: ofVitest },
  { name: 'Browser', command: `${vitest} browser`, counts: ofVitest },
  { name: 'Journeys', command: 'npx playwright test --reporter=list,json', counts: ofPlaywright },
]

let passed = 0
let failed = 0
let failedStep
for (const { name, command, counts } of steps) {
  console.log(`\n=== ${name}`)
  // Without this, a step that ends before it writes a report would add the numbers of the step
  // before it again.
  rmSync(report, { force: true })
  const { status } = spawnSync(command, { cwd: projectFolder, stdio: 'inherit', shell: true })
  // Steps without counts give undefined and a missing report gives null. Both leave the totals as
  // they are.
  const result = counts && JSON.parse(readOr(report, 'null'))
  if (result) {
    const [well, badly] = counts(result)
    passed += well
    failed += badly
  }
  // Also true for null, when a signal ended the step.
  if (status !== 0) {
    failedStep = name
    break
  }
}

if (failedStep) console.error(`\n${failedStep} failed: the steps after it did not run.`)
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failedStep ? 1 : 0)
