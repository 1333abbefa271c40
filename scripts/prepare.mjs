// Prepares all other commands: installs packages, and builds the application when its sources have changed.
import { spawnSync } from 'node:child_process'
import { mkdirSync, readdirSync, readFileSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

export const projectFolder = resolve(import.meta.dirname, '..')
export const builtFolder = join(projectFolder, 'dist')
/** Files that are kept between runs. Not part of the repository. */
export const cacheFolder = join(projectFolder, 'node_modules/.cache/orvane')

/**
 * Gives 0 for a missing file, so it counts as older than any existing one.
 */
const changedAt = (path) => statSync(join(projectFolder, path), { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Runs a command and shows its output. Exits when the command fails. */
export function run(command, args, options = {}) {
  // The status is null when the command cannot start or is ended by a signal. The exit code is
  // then 1.
  const { status, error } = spawnSync(command, args, { cwd: projectFolder, stdio: 'inherit', ...options })
  if (error) console.error(`${command} cannot be run: ${error.message}`)
  if (status !== 0) process.exit(status ?? 1)
}

export function installWhatIsMissing() {
  const installed = 'node_modules/.package-lock.json'
  // npm writes this hidden lockfile at the end of an installation, so its time tells when the
  // packages were last brought up to date.
  if (changedAt(installed) >= changedAt('package-lock.json')) return
  console.log('Installing packages ...')
  run('npm', ['install', '--no-audit', '--no-fund', '--loglevel=error'], {
    shell: process.platform === 'win32',
  })
  // npm can leave the file untouched when nothing had to change. Without a new time it would stay
  // older than package-lock.json, and each start would install again.
  utimesSync(join(projectFolder, installed), new Date(), new Date())
}

const sources = ['src', 'public', 'scripts', 'index.html', 'package.json', 'vite.config.ts']
const settingFiles = ['.env', '.env.local', '.env.production', '.env.production.local']

/**
 * Walks down the folders and takes the latest time. A folder's own time counts as well, because
 * deleting a file changes only that.
 */
function newestChange(path) {
  const entry = statSync(join(projectFolder, path), { throwIfNoEntry: false })
  if (!entry) return 0
  const inside = entry.isDirectory() ? readdirSync(join(projectFolder, path)) : []
  return Math.max(entry.mtimeMs, ...inside.map((name) => newestChange(join(path, name))))
}

export function buildWhenNeeded() {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  const builtWith = join(cacheFolder, 'built-with.json')
  const isSame = readOr(builtWith, '') === JSON.stringify(settings)
  const newest = Math.max(...[...sources, ...settingFiles].map(newestChange))
  // The service worker is written when the bundle is closed, after the other files, so its time
  // stands for a complete build.
  if (isSame && changedAt('dist/service-worker.js') > newest) return
  console.log('Building Orvane ...')
  run(process.execPath, ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'])
  // Reached only after a successful build, because run exits otherwise.
  writeCached('built-with.json', JSON.stringify(settings))
}

export function readOr(path, fallback) {
  try {
    return readFileSync(path, 'utf8')
  } catch {
    return fallback
  }
}

export function writeCached(name, text) {
  mkdirSync(cacheFolder, { recursive: true })
  // The mode lets only the owner read the file, which can hold values from the environment.
  writeFileSync(join(cacheFolder, name), text, { mode: 0o600 })
}
