type Answer<Reply> = { readonly reply: Reply } | { readonly error: string }

/**
 * Has work done beside the page, which stays free to draw: one request, one reply. An abort ends the work.
 * The worker comes from an import that ends in "?worker"; it answers with `answerInBackground`.
 */
export async function runInBackground<Request, Reply>(
  BackgroundWorker: new () => Worker,
  request: Request,
  signal?: AbortSignal,
): Promise<Reply> {
  signal?.throwIfAborted()
  const worker = new BackgroundWorker()
  try {
    return await ask(worker, request, signal)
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
      return ask<Request, Reply>(worker, request)
    })
    last = reply.catch(() => {
      worker?.terminate() // the next request meets a fresh one
      worker = undefined
    })
    return reply
  }
}

function ask<Request, Reply>(worker: Worker, request: Request, signal?: AbortSignal): Promise<Reply> {
  return new Promise((resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
    worker.onerror = (event) => {
      event.preventDefault()
      reject(new Error(event.message || 'The background work could not start.'))
    }
    worker.onmessage = ({ data: answer }: MessageEvent<Answer<Reply>>) => {
      if ('error' in answer) reject(new Error(answer.error))
      else resolve(answer.reply)
    }
    worker.postMessage(request)
  })
}

/** The worker's half: how it answers its request. */
export function answerInBackground<Request, Reply>(work: (request: Request) => Reply | Promise<Reply>): void {
  self.onmessage = async ({ data: request }: MessageEvent<Request>) => {
    try {
      self.postMessage({ reply: await work(request) })
    } catch (error) {
      self.postMessage({ error: error instanceof Error ? error.message : String(error) })
    }
  }
}
