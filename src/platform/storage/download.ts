import { askServer } from '../web-request'
import { deviceFiles } from './device-files'

export interface Download {
  readonly address: string
  /** The file on this device that it becomes when all of it is there. Until then an older one stays. */
  readonly file: string
  /** A shorter file is refused. */
  readonly leastLength?: number
  readonly signal?: AbortSignal
  /** Told of each piece. A server need not tell the whole length. */
  readonly onProgress?: (received: number, total: number | null) => void
}

/** A server that sends nothing for so long is given up. In seconds. */
const silenceSeconds = 60

/** Writes a large file to the device piece by piece, never holding more than one of them. */
export async function downloadToDevice(download: Download): Promise<void> {
  const { address, file, leastLength = 1, signal, onProgress } = download
  const answer = await askServer(address, { signal })
  const total = Number(answer.headers.get('content-length')) || null
  const reader = readerOf(answer.body!)
  const writer = await deviceFiles().openWriter(file)
  try {
    let received = 0
    for (;;) {
      const { value, done } = await inTime(reader.read(), signal)
      signal?.throwIfAborted()
      if (done) break
      await writer.write(value)
      received += value.length
      onProgress?.(received, total)
    }
    if (total !== null && received < total) throw new Error('The download ended before its end.')
    if (received < leastLength) throw new FileTooSmall(received)
    await writer.finish()
  } catch (error) {
    await Promise.allSettled([reader.cancel(), writer.abandon()])
    throw error
  }
}

const pieceLength = 1024 * 1024

/** Where the browser can, all pieces come in one buffer: a phone need not clear away 150 MB of them. */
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

/** The next piece, unless it takes too long or nobody wants it any more. */
function inTime<T>(piece: Promise<T>, signal?: AbortSignal): Promise<T> {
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
