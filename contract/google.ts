/*
 * Receives the browser's HTTPS requests to Google's addresses and sorts them by host. Firestore,
 * accounts and functions are forwarded to local emulators and storage to the file server; what
 * remains gets a fixed answer. The server runs from `onBegin` to `onEnd`. Before a journey the
 * project is emptied and filled with the samples, and requests wait for this in `#answer`.
 */
import { type IncomingMessage, request, type ServerResponse } from 'node:http'
import { createServer, type Server } from 'node:https'
import type { Reporter } from '@playwright/test/reporter'
import { generate } from 'selfsigned'
import { createServer as createVite } from 'vite'
import { typedFields } from '../src/platform/cloud/firebase/typed-fields.fixture'
import { startFileServer } from './file-server'

/** The browser that runs the journeys connects to this port for every address outside this machine. */
export const googlePort = 8913

const accounts = `http://${process.env.FIREBASE_AUTH_EMULATOR_HOST}`
const documents = `http://${process.env.FIRESTORE_EMULATOR_HOST}`
const functions = 'http://127.0.0.1:5001'
const database = 'projects/demo-orvane/databases/(default)/documents'

/**
 * Replaces Google's servers while the journeys run, so that the application needs no change for them. Playwright calls
 * it before each journey, which then starts with an empty project and our sample content.
 */
export default class Google implements Reporter {
  #server: Server | undefined
  /**
   * Loaded once, as soon as the reporter is created, and used again for each journey.
   */
  #samples = loadSamples()
  #files = startFileServer()
  #isReady: Promise<unknown> = Promise.resolve()

  async onBegin(): Promise<void> {
    // Signed by itself, so the browser must be told to accept it.
    const { private: key, cert } = await generate([{ name: 'commonName', value: 'localhost' }])
    this.#server = createServer({ key, cert }, (asked, answer) => void this.#answer(asked, answer))
    this.#server.listen(googlePort, '127.0.0.1')
  }

  onTestBegin(): void {
    // Playwright does not wait for this method. The promise is kept so that requests of the new
    // journey wait for it instead of meeting a half-filled project.
    this.#isReady = this.#samples.then(resetProject)
  }

  onEnd(): void {
    this.#server?.close()
    // `close` only refuses new connections. Open ones, such as long listening answers, would keep
    // the process alive.
    this.#server?.closeAllConnections()
  }

  async #answer(asked: IncomingMessage, answer: ServerResponse): Promise<void> {
    await this.#isReady
    const host = asked.headers.host!
    // `asked.url` is the path with its query and begins with a slash, so it can be appended to the
    // address as it is.
    if (host.startsWith('firestore.')) forward(asked, answer, documents + asked.url)
    else if (/^(identitytoolkit|securetoken)\./.test(host))
      forward(asked, answer, `${accounts}/${host}${asked.url}`)
    else if (host === 'europe-west1-demo-orvane.cloudfunctions.net')
      forward(asked, answer, `${functions}/demo-orvane/europe-west1${asked.url}`)
    else if (host.startsWith('firebasestorage.')) forward(asked, answer, (await this.#files) + asked.url)
    else sendFixedAnswer(asked, answer, fixedAnswers[host])
  }
}

const fixedAnswers: Readonly<Record<string, object>> = {
  'firebaseinstallations.googleapis.com': {
    name: 'browser',
    fid: 'browser',
    refreshToken: 'none',
    authToken: { token: 'none', expiresIn: '604800s' },
  },
  'firebaseremoteconfig.googleapis.com': {
    state: 'UPDATE',
    templateVersion: '1',
    entries: { design_sharing_mvp_enabled: 'true', show_corvel_showcase: 'true' },
  },
}

/**
 * Hosts without fixed content get 404, but a browser's OPTIONS request before the real one gets
 * 200, or it would never send the real one.
 */
function sendFixedAnswer(asked: IncomingMessage, answer: ServerResponse, content: object | undefined): void {
  answer.setHeader('access-control-allow-origin', '*')
  // Repeats the headers that the browser asks to send, so that each is allowed by name.
  answer.setHeader('access-control-allow-headers', asked.headers['access-control-request-headers'] ?? '*')
  answer.setHeader('access-control-expose-headers', 'etag')
  answer.setHeader('etag', 'first') // values without an etag are never activated
  answer.setHeader('content-type', 'application/json')
  answer.writeHead(content || asked.method === 'OPTIONS' ? 200 : 404).end(JSON.stringify(content ?? {}))
}

function forward(asked: IncomingMessage, answer: ServerResponse, address: string): void {
  // Leaves out the old host, so that Node names the one in `address`.
  const { host, ...headers } = asked.headers
  const passed = request(address, { method: asked.method, headers }, (received) => {
    answer.writeHead(received.statusCode!, received.headers)
    // Passed on piece by piece, because a listening answer stays open and its messages must arrive
    // at once.
    received.pipe(answer)
  })
  // With no answer to pass on, the browser sees a broken connection.
  passed.on('error', () => answer.destroy())
  // When the browser leaves a long answer, the request behind it ends too.
  answer.on('close', () => passed.destroy())
  asked.pipe(passed)
}

/**
 * Deletes accounts and documents before it writes the samples, and throws at the first step that
 * fails.
 */
async function resetProject(samples: object): Promise<void> {
  const ask = async (address: string, method: string, body?: unknown) => {
    // The emulators take this token for an administrator, so the access rules do not apply.
    const headers = { authorization: 'Bearer owner' }
    const { ok, status } = await fetch(address, { method, headers, body: JSON.stringify(body) })
    if (!ok) throw new Error(`${address} answers ${status}`)
  }
  await ask(`${accounts}/emulator/v1/projects/demo-orvane/accounts`, 'DELETE')
  await ask(`${documents}/emulator/v1/${database}`, 'DELETE')
  // The key of a sample is its path below the root. `lastUpdated` is set by the server, as a time
  // of the commit.
  const writes = Object.entries(samples).map(([path, record]) => ({
    update: { name: `${database}/${path}`, fields: typedFields(record) },
    updateTransforms: [{ fieldPath: 'lastUpdated', setToServerValue: 'REQUEST_TIME' }],
  }))
  await ask(`${documents}/v1/${database}:commit`, 'POST', { writes })
}

/** The samples are written for browsers, so Vite loads them. */
async function loadSamples(): Promise<object> {
  // Used only to load modules: as middleware it opens no port, and without the config file it
  // needs its own value for `__APP_VERSION__`.
  const vite = await createVite({
    configFile: false,
    define: { __APP_VERSION__: '"journeys"' },
    server: { middlewareMode: true, ws: false },
    optimizeDeps: { noDiscovery: true },
    appType: 'custom',
  })
  const { sampleDocuments } = await vite.ssrLoadModule('/src/community/samples/sample-content.ts')
  const samples = await sampleDocuments()
  // Closed only once the samples are made, and needed so that Vite does not keep the process
  // running.
  await vite.close()
  return samples
}
