/*
 * Keeps uploaded files in memory by their path. A POST without `piece` in its address begins an
 * upload and is told where to send the content; POSTs to that address add to the file in the order
 * they arrive. Other requests get the file's description or, with `alt=media`, its content.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { buffer, text } from 'node:stream/consumers'
import { mayUpload, type Visitor } from '../src/platform/cloud/local/access-rules'
import { listen } from './listen'

interface StoredFile {
  readonly description: { readonly contentType: string }
  readonly pieces: Buffer[]
}

/** Replaces Cloud Storage in tests. Files are uploaded in pieces. Every visitor is an administrator. */
export async function startFileServer(): Promise<string> {
  const files = new Map<string, StoredFile>()
  const administrator: Visitor = { uid: 'tester', role: 'administrator' }

  async function begin(request: IncomingMessage, response: ServerResponse, url: URL) {
    const path = url.searchParams.get('name')!
    if (!mayUpload(administrator, path)) return response.writeHead(403).end('{}')
    // Beginning again at the same path replaces the earlier file.
    files.set(path, { description: JSON.parse(await text(request)), pieces: [] })
    // The mark `piece` at the end tells later POSTs from those that begin an upload.
    response.setHeader(
      'x-goog-upload-url',
      `${address}${url.pathname}?name=${encodeURIComponent(path)}&piece`,
    )
    response.setHeader('x-goog-upload-status', 'active').end()
  }

  async function addPiece(request: IncomingMessage, response: ServerResponse, path: string) {
    const file = files.get(path)!
    file.pieces.push(await buffer(request))
    // The command may be "upload, finalize", when the last piece carries content too, so it is
    // searched and not compared.
    const isLast = String(request.headers['x-goog-upload-command']).includes('finalize')
    response.setHeader('x-goog-upload-status', isLast ? 'final' : 'active')
    response.end(describe(path, file))
  }

  // Name and bucket come after the sent description, so they win over values in it.
  const describe = (path: string, { description }: StoredFile) =>
    JSON.stringify({ ...description, name: path, bucket: 'tests', downloadTokens: 'token' })

  const address = await listen(async (request, response) => {
    // Scripts from another origin can read these headers only if they are named here.
    response.setHeader('access-control-expose-headers', 'x-goog-upload-status, x-goog-upload-url')
    const url = new URL(request.url!, address)
    if (request.method === 'POST')
      return url.searchParams.has('piece')
        ? addPiece(request, response, url.searchParams.get('name')!)
        : begin(request, response, url)
    // The path is one encoded segment after "/o/": "/v0/b/tests/o/a%2Fb.png" asks for "a/b.png".
    const path = decodeURIComponent(url.pathname.replace(/^.*\/o\//, ''))
    const file = files.get(path)
    if (!file) return response.writeHead(404).end('{}')
    if (url.searchParams.get('alt') !== 'media') return response.end(describe(path, file))
    response.setHeader('content-type', file.description.contentType).end(Buffer.concat(file.pieces))
  })
  return address
}
