type Answer<Reply> = { readonly reply: Reply } | { readonly error: string } | { readonly progress: number }

export interface BackgroundOptions {
  /** An abort ends the work. */
  readonly signal?: AbortSignal
  /** Told the share that is done, from 0 to 1. */
  readonly onProgress?: (share: number) => void
  /** Handed over instead of copied: the page has them no longer. */
  readonly transfer?: readonly Transferable[]
  /** One that was started while the user was still choosing. It ends with the work all the same. */
  readonly worker?: Worker
}

/**
 * Has work done beside the page, which stays free to draw: one request, one reply. The worker comes from an import
 * that ends in "?worker"; it answers with `answerInBackground`.
 */
export async function runInBackground<Request, Reply>(
  BackgroundWorker: new () => Worker,
  request: Request,
  options: BackgroundOptions = {},
): Promise<Reply> {
  const worker = options.worker ?? new BackgroundWorker()
  try {
    options.signal?.throwIfAborted()
    return await ask(worker, request, options)
  } finally {
    worker.terminate()
  }
}

/** The same for many small pieces of work: the worker stays, and takes one request after the other. */
export function standingWorker<Request, Reply>(
  BackgroundWorker: new () => Worker,
): (request: Request) => Promise<Reply> {
  let worker: Worker | undefined
  let last: Promise<unknown> = Promise.resolve()
  return (request) => {
    const reply = last.then(() => {
      worker ??= new BackgroundWorker()
      return ask<Request, Reply>(worker, request, {})
    })
    last = reply.catch(() => {
      worker?.terminate() // the next request meets a fresh one
      worker = undefined
    })
    return reply
  }
}

/** A worker that remembers what it was told. It takes one request at a time, until it is closed. */
export interface BackgroundSession<Request, Reply> {
  readonly ask: (request: Request, options?: BackgroundOptions) => Promise<Reply>
  readonly close: () => void
}

export function openInBackground<Request, Reply>(
  BackgroundWorker: new () => Worker,
): BackgroundSession<Request, Reply> {
  const worker = new BackgroundWorker()
  return {
    ask: (request, options = {}) => ask(worker, request, options),
    close: () => worker.terminate(),
  }
}

function ask<Request, Reply>(
  worker: Worker,
  request: Request,
  { signal, onProgress, transfer = [] }: BackgroundOptions,
): Promise<Reply> {
  return new Promise((resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
    worker.onerror = (event) => {
      event.preventDefault()
      reject(new Error(event.message || 'The background work could not start.'))
    }
    worker.onmessage = ({ data: answer }: MessageEvent<Answer<Reply>>) => {
      if ('progress' in answer) onProgress?.(answer.progress)
      else if ('error' in answer) reject(new Error(answer.error))
      else resolve(answer.reply)
    }
    worker.postMessage(request, [...transfer])
  })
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
