import { CloudError, ConnectionLost } from './cloud/cloud-error'
import { linkedAbort } from './linked-abort'

interface WebRequest {
  readonly method?: 'GET' | 'HEAD' | 'POST'
  /** Sent as "Authorization: Bearer ...". */
  readonly token?: string | null
  readonly body?: unknown
  /** The time limit until the response begins. */
  readonly seconds?: number
  readonly signal?: AbortSignal
}

/**
 * Sends a request to a server outside the cloud. Throws a `CloudError` when the server refuses or cannot be reached.
 */
export async function askServer(address: string, request: WebRequest = {}): Promise<Response> {
  const { method = 'GET', token, body, seconds = 30, signal } = request
  const late = linkedAbort(signal)
  const timer = setTimeout(() => late.abort(), 1000 * seconds)
  let answer: Response
  try {
    answer = await fetch(address, {
      method,
      headers: {
        ...(token && { authorization: `Bearer ${token}` }),
        ...(body !== undefined && { 'content-type': 'application/json' }),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
      signal: late.signal,
    })
  } catch {
    signal?.throwIfAborted()
    throw late.signal.aborted
      ? new CloudError('deadline-exceeded', 'The server does not answer.')
      : new ConnectionLost()
  } finally {
    clearTimeout(timer)
  }
  if (!answer.ok) throw new CloudError(`http-${answer.status}`, `The server answered ${answer.status}.`)
  return answer
}
