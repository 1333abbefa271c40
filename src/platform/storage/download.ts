import { askServer } from '../web-request'
import { deviceFiles } from './device-files'

export interface Download {
  readonly address: string
  /** The file's name on this device. An older file of that name stays until the download is complete. */
  readonly file: string
  /** In bytes. A shorter file is rejected. */
  readonly minLength?: number
  readonly signal?: AbortSignal
  /** Called after each piece. `total` is null when the server does not send the length. */
  readonly onProgress?: (received: number, total: number | null) => void
}

/** The download fails when the server sends nothing for this long. */
const silenceSeconds = 60

/** Downloads a large file piece by piece. Only one piece is in memory at a time. */
export async function downloadToDevice(download: Download): Promise<void> {
  const { address, file, minLength = 1, signal, onProgress } = download
  const answer = await askServer(address, { signal })
  const total = Number(answer.headers.get('content-length')) || null
  const reader = readerOf(answer.body!)
  const writer = await deviceFiles().openWriter(file)
  try {
    let received = 0
    for (;;) {
      const { value, done } = await nextPiece(reader.read(), signal)
      signal?.throwIfAborted()
      if (done) break
      await writer.write(value)
      received += value.length
      onProgress?.(received, total)
    }
    if (total !== null && received < total) throw new Error('The download ended before its end.')
    if (received < minLength) throw new FileTooSmall(received)
    await writer.finish()
  } catch (error) {
    await Promise.allSettled([reader.cancel(), writer.abandon()])
    throw error
  }
}

const pieceLength = 1024 * 1024

/** Reads all pieces into one buffer, if the browser supports it. Otherwise a phone has to free 150 MB of them. */
function readerOf(body: ReadableStream<Uint8Array<ArrayBuffer>>) {
  let reader: ReadableStreamBYOBReader
  try {
    reader = body.getReader({ mode: 'byob' })
  } catch {
    return body.getReader()
  }
  let buffer = new ArrayBuffer(pieceLength)
  return {
    cancel: () => reader.cancel(),
    async read() {
      const piece = await reader.read(new Uint8Array(buffer))
      if (piece.value) buffer = piece.value.buffer
      return piece
    },
  }
}

export class FileTooSmall extends Error {
  constructor(readonly length: number) {
    super('The downloaded file is too small.')
  }
}

/** Waits for the next piece. Rejects after `silenceSeconds` and when the download is aborted. */
function nextPiece<T>(piece: Promise<T>, signal?: AbortSignal): Promise<T> {
  return new Promise((resolve, reject) => {
    const stop = () => reject(signal!.reason)
    signal?.addEventListener('abort', stop, { once: true })
    const timer = setTimeout(
      () => reject(new Error('The server sends nothing any more.')),
      1000 * silenceSeconds,
    )
    piece.then(resolve, reject).finally(() => {
      clearTimeout(timer)
      signal?.removeEventListener('abort', stop)
    })
  })
}
