import { spawn } from 'node:child_process'
import { createServer } from 'node:net'
import { fileURLToPath } from 'node:url'

const rules = fileURLToPath(new URL('../firebase/firestore.rules', import.meta.url))
/** A busy machine needs longer than the default of three seconds. */
const timeoutMs = 60_000

/**
 * Starts Google's own Firestore with the access rules of this project. Null when `gcloud` cannot start it.
 * @returns {Promise<{ address: string, stop: () => void } | null>}
 */
export async function startFirestore() {
  const host = `127.0.0.1:${await freePort()}`
  // Starts a process group, because ending only `gcloud` would leave the server running.
  const server = spawn(
    'gcloud',
    ['emulators', 'firestore', 'start', `--host-port=${host}`, `--rules=${rules}`],
    { detached: true, stdio: ['ignore', 'pipe', 'pipe'] },
  )
  const stop = () => {
    try {
      if (server.pid) process.kill(-server.pid, 'SIGKILL')
    } catch {
      // It has already ended.
    }
  }
  const isRunning = await new Promise((resolve) => {
    const timer = setTimeout(() => resolve(false), timeoutMs)
    const end = (answer) => {
      clearTimeout(timer)
      resolve(answer)
    }
    server.on('error', () => end(false))
    server.on('exit', () => end(false))
    for (const output of [server.stdout, server.stderr])
      output.on('data', (text) => String(text).includes('is now running') && end(true))
  })
  process.on('exit', stop)
  if (isRunning) return { address: `http://${host}`, stop }
  stop()
  return null
}

/** @returns {Promise<number>} */
function freePort() {
  return new Promise((resolve) => {
    const server = createServer()
    server.listen(0, '127.0.0.1', () => {
      const { port } = server.address()
      server.close(() => resolve(port))
    })
  })
}
