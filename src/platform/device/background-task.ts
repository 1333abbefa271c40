type Answer<Reply> = { readonly reply: Reply } | { readonly error: string } | { readonly progress: number }

interface BackgroundOptions {
  /** Aborting it rejects the request. */
  readonly signal?: AbortSignal
  /** Called with the finished share, from 0 to 1. */
  readonly onProgress?: (share: number) => void
  /** Objects that are transferred instead of copied: the page can no longer use them. */
  readonly transfer?: readonly Transferable[]
}

/**
 * A worker for long computations, so that the page can go on rendering. `BackgroundWorker` comes from an import that
 * ends in "?worker"; its script answers with `answerInBackground`. The worker keeps its state between requests and
 * takes one request at a time. It starts at once. If it could not be loaded or has crashed, the next request starts a
 * new one.
 */
export class BackgroundSession<Request, Reply> {
  #worker: Worker | null = null
  #reject = (_: Error) => {}

  constructor(private readonly BackgroundWorker: new () => Worker) {
    this.#start()
  }

  #start(): Worker {
    const worker = new this.BackgroundWorker()
    worker.onerror = (event) => {
      event.preventDefault()
      this.close()
      this.#reject(new Error(event.message || 'The background work could not start.'))
    }
    this.#worker = worker
    return worker
  }

  ask(request: Request, { signal, onProgress, transfer = [] }: BackgroundOptions = {}): Promise<Reply> {
    const worker = this.#worker ?? this.#start()
    return new Promise((resolve, reject) => {
      signal?.throwIfAborted()
      signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
      this.#reject = reject
      worker.onmessage = ({ data: answer }: MessageEvent<Answer<Reply>>) => {
        if ('progress' in answer) onProgress?.(answer.progress)
        else if ('error' in answer) reject(new Error(answer.error))
        else resolve(answer.reply)
      }
      worker.postMessage(request, [...transfer])
    })
  }

  close(): void {
    this.#worker?.terminate()
    this.#worker = null
  }
}

/** Runs a single request in a new worker. */
export async function runInBackground<Request, Reply>(
  BackgroundWorker: new () => Worker,
  request: Request,
  options?: BackgroundOptions,
): Promise<Reply> {
  const session = new BackgroundSession<Request, Reply>(BackgroundWorker)
  try {
    return await session.ask(request, options)
  } finally {
    session.close()
  }
}

/** One worker for many small requests, which run one after the other. */
export function queuedWorker<Request, Reply>(
  BackgroundWorker: new () => Worker,
): (request: Request) => Promise<Reply> {
  let session: BackgroundSession<Request, Reply> | undefined
  let last: Promise<unknown> = Promise.resolve()
  return (request) => {
    const reply = last.then(() => {
      session ??= new BackgroundSession(BackgroundWorker)
      return session.ask(request)
    })
    last = reply.catch(() => session?.close()) // the next request starts a new worker
    return reply
  }
}

/**
 * Called in the worker's script to answer requests. Buffers and bitmaps directly in the reply are transferred, not
 * copied.
 */
export function answerInBackground<Request, Reply>(
  work: (request: Request, tell: (share: number) => void) => Reply | Promise<Reply>,
): void {
  self.onmessage = async ({ data: request }: MessageEvent<Request>) => {
    try {
      const reply = await work(request, (progress) => self.postMessage({ progress }))
      self.postMessage({ reply }, { transfer: buffersOf(reply) })
    } catch (error) {
      self.postMessage({ error: error instanceof Error ? error.message : String(error) })
    }
  }
}

function buffersOf(reply: unknown): Transferable[] {
  const parts =
    typeof reply === 'object' && reply !== null && !ArrayBuffer.isView(reply) ? Object.values(reply) : []
  const buffers = [reply, ...parts].flatMap((part): Transferable[] => {
    if (ArrayBuffer.isView(part)) return part.buffer instanceof ArrayBuffer ? [part.buffer] : []
    return part instanceof ArrayBuffer || part instanceof ImageBitmap ? [part] : []
  })
  return [...new Set(buffers)]
}
