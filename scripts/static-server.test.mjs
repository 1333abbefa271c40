/*
 * Runs the real server on a temporary folder that holds one page, and sends it requests over HTTP.
 * The tests share the folder and the port, and the last one removes the page and puts it back.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { serveFolder } from './static-server.mjs'

const folder = mkdtempSync(join(tmpdir(), 'served-'))
const page = join(folder, 'index.html')
let port = 0

beforeAll(async () => {
  writeFileSync(page, 'Orvane')
  port = await serveFolder(folder, { port: 4800, host: '127.0.0.1' })
})
afterAll(() => rmSync(folder, { recursive: true }))

const statusOf = (path, accept = '*/*') =>
  new Promise((resolve, reject) => {
    const asked = request({ host: '127.0.0.1', port, path, headers: { accept } }, (answer) => {
      // Discards the body, so that the connection is released.
      answer.resume()
      resolve(answer.statusCode)
    })
    asked.on('error', reject).end()
  })

test('a second server tells the port that it found', async () => {
  expect(await serveFolder(folder, { port, host: '127.0.0.1' })).toBeGreaterThan(port)
})

test('no request ends the server, nor does a build that is under way', async () => {
  // A zero byte and an overlong name fail in the file system, %zz already in decoding. None of
  // these requests accepts HTML, so they get no index.html.
  expect(await statusOf('/%00')).toBe(404)
  expect(await statusOf(`/${'a'.repeat(300)}`)).toBe(404)
  expect(await statusOf('/%zz')).toBe(404)
  rmSync(page)
  expect(await statusOf('/home', 'text/html')).toBe(503)
  writeFileSync(page, 'Orvane')
  expect(await statusOf('/home', 'text/html')).toBe(200)
})
