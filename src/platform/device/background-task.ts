type Answer<Reply> = { readonly reply: Reply } | { readonly error: string } | { readonly progress: number }

interface BackgroundOptions {
  /** An abort ends the waiting. */
  readonly signal?: AbortSignal
  /** Told the share that is done, from 0 to 1. */
  readonly onProgress?: (share: number) => void
  /** Handed over instead of copied: the page has them no longer. */
  readonly transfer?: readonly Transferable[]
}

/**
 * Work beside the page, which stays free to draw. Its worker comes from an import that ends in "?worker", answers with
 * `answerInBackground`, and remembers what it was told. It takes one request at a time, until it is closed.
 *
 * It starts at once, and may be asked much later. Where it could not be loaded by then, or broke, the next request
 * meets a fresh one.
 */
export class BackgroundSession<Request, Reply> {
  #worker: Worker | null = null
  #refuse = (_: Error) => {}

  constructor(private readonly BackgroundWorker: new () => Worker) {
    this.#start()
  }

  #start(): Worker {
    const worker = new this.BackgroundWorker()
    worker.onerror = (event) => {
      event.preventDefault()
      this.close()
      this.#refuse(new Error(event.message || 'The background work could not start.'))
    }
    this.#worker = worker
    return worker
  }

  ask(request: Request, { signal, onProgress, transfer = [] }: BackgroundOptions = {}): Promise<Reply> {
    const worker = this.#worker ?? this.#start()
    return new Promise((resolve, reject) => {
      signal?.throwIfAborted()
      signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
      this.#refuse = reject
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

/** The same for a single request. */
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

/** The same for many small pieces of work: the worker stays, and takes one request after the other. */
export function standingWorker<Request, Reply>(
  BackgroundWorker: new () => Worker,
): (request: Request) => Promise<Reply> {
  let session: BackgroundSession<Request, Reply> | undefined
  let last: Promise<unknown> = Promise.resolve()
  return (request) => {
    const reply = last.then(() => {
      session ??= new BackgroundSession(BackgroundWorker)
      return session.ask(request)
    })
    last = reply.catch(() => session?.close()) // the next request meets a fresh one
    return reply
  }
}

/** The worker's half: how it answers its request. What the reply holds directly is handed over, not copied. */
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
