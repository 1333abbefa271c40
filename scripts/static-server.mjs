// Serves a built application: compressed, with cache headers for each file, and with the same document for every page.
import { createHash } from 'node:crypto'
import { readFileSync, statSync } from 'node:fs'
import { createServer as createHttpServer } from 'node:http'
import { createServer as createHttpsServer } from 'node:https'
import { extname, join, normalize, sep } from 'node:path'
import { brotliCompressSync, constants, gzipSync } from 'node:zlib'

const types = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
}

/**
 * Only the application's own scripts may run, and other sites cannot show it in a frame. The two Google addresses are
 * needed for signing in and for Analytics in installations with a Firebase project.
 */
const contentPolicy = [
  "script-src 'self' https://apis.google.com https://www.googletagmanager.com",
  "object-src 'none'",
  "base-uri 'none'",
  "frame-ancestors 'none'",
].join('; ')

const compressible = /^(text|application|image\/svg)/

const quickBrotli = (bytes) => brotliCompressSync(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } })

/** Answers requests with the files of a folder. Pages have no file of their own and get index.html. */
function fileHandler(folder) {
  const packed = new Map()

  function pack(path, encoding) {
    const { mtimeMs } = statSync(path)
    const key = `${path} ${encoding} ${mtimeMs}`
    if (!packed.has(key)) {
      const bytes = readFileSync(path)
      const body = encoding === 'br' ? quickBrotli(bytes) : encoding === 'gzip' ? gzipSync(bytes) : bytes
      packed.set(key, { body, etag: `"${createHash('sha1').update(body).digest('hex')}"` })
    }
    return packed.get(key)
  }

  return (request, response) => {
    try {
      answer(request, response)
    } catch (error) {
      // While a build is running, the files are missing for a moment.
      const isMissing = error.code === 'ENOENT'
      response.writeHead(isMissing ? 503 : 400, { 'content-type': 'text/plain', 'retry-after': '2' })
      response.end(isMissing ? 'Orvane is being built. Try again in a moment.' : 'This cannot be answered.')
    }
  }

  function answer(request, response) {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      response.writeHead(405, { allow: 'GET, HEAD' }).end()
      return
    }
    const path = fileOf(folder, request)
    if (!path) {
      response.writeHead(404, { 'content-type': 'text/plain' }).end('There is no such file.')
      return
    }
    const type = types[extname(path)] ?? 'application/octet-stream'
    const accepted = request.headers['accept-encoding'] ?? ''
    const encoding = !compressible.test(type)
      ? ''
      : /\bbr\b/.test(accepted)
        ? 'br'
        : /\bgzip\b/.test(accepted)
          ? 'gzip'
          : ''
    const { body, etag } = pack(path, encoding)
    const isNamedByContent = path.startsWith(join(folder, 'code') + sep)
    const headers = {
      'content-type': type,
      'cache-control': isNamedByContent ? 'public, max-age=31536000, immutable' : 'no-cache',
      etag,
      vary: 'accept-encoding',
      'x-content-type-options': 'nosniff',
      'content-security-policy': contentPolicy,
      ...(encoding && { 'content-encoding': encoding }),
    }
    if (request.headers['if-none-match'] === etag) {
      response.writeHead(304, headers).end()
      return
    }
    response.writeHead(200, { ...headers, 'content-length': body.length })
    response.end(request.method === 'HEAD' ? undefined : body)
  }
}

function fileOf(folder, { url, headers }) {
  const asked = safePath(folder, url ?? '')
  const path = asked?.endsWith(sep) ? join(asked, 'index.html') : asked
  if (path && isFile(path)) return path
  return headers.accept?.includes('text/html') ? join(folder, 'index.html') : null
}

/** The path may be too long or invalid. */
function isFile(path) {
  try {
    return statSync(path).isFile()
  } catch {
    return false
  }
}

function safePath(folder, address) {
  try {
    const path = normalize(join(folder, decodeURIComponent(new URL(address, 'http://localhost').pathname)))
    return path.startsWith(folder + sep) ? path : null
  } catch {
    return null
  }
}

/**
 * Starts a server on this port, or on the next free one. Returns the port that is used.
 * @param {string} folder
 * @param {{ port: number, host?: string, certificate?: { key: string, cert: string } }} settings
 * @returns {Promise<number>}
 */
export function serveFolder(folder, { port, host, certificate }) {
  const handler = fileHandler(folder)
  const server = certificate ? createHttpsServer(certificate, handler) : createHttpServer(handler)
  return new Promise((resolve, reject) => {
    const listen = (wanted) => {
      server.once('error', (error) => {
        if (error.code === 'EADDRINUSE' && wanted < port + 20) listen(wanted + 1)
        else reject(error)
      })
      server.listen(wanted, host, () => resolve(server.address().port))
    }
    listen(port)
  })
}
