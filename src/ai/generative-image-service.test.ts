/*
 * Checks how often a picture is requested, how long that takes and which error is left at the end.
 * The cloud is connected with a mocked `generate`, and the timers are fake, so minutes of waiting
 * pass at once. `outcome` runs those timers and reports the result together with the simulated
 * duration, which makes the pauses between attempts testable.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Cloud, ImageModelAnswer } from '../platform/cloud/cloud'
import { ConnectionLost } from '../platform/cloud/cloud-error'
import { connectCloud } from '../platform/cloud/current-cloud'
import { aiErrorMessage } from './ai-error-message'
import { generateImageWithRetry, resolveModelId } from './generative-image-service'

const picture = new Uint8Array([1])
const generate = vi.fn<Cloud['imageModel']['generate']>()
let modelName = ''

beforeEach(() => {
  vi.useFakeTimers()
  generate.mockReset()
  connectCloud({
    imageModel: { isConfigured: true, prepare: async () => {}, generate },
    remoteValues: { text: () => modelName },
  } as unknown as Cloud)
})
afterEach(() => void vi.useRealTimers())

const answer = (...pictures: Uint8Array<ArrayBuffer>[]): ImageModelAnswer => ({ pictures, text: 'Lovely!' })
/**
 * Only the deadline can end the wait for this answer.
 */
const never = () => new Promise<ImageModelAnswer>(() => {})

/** Resolves to the picture or the error message, and the duration in seconds. */
async function outcome(request: Promise<unknown>) {
  // The fake timers also replace the clock, so this measures simulated time.
  const start = Date.now()
  // Both handlers are attached before the timers run, so a rejection in the meantime counts as
  // handled.
  const settled = request.then(
    (made) => [made, (Date.now() - start) / 1000],
    (error) => [aiErrorMessage(error), (Date.now() - start) / 1000],
  )
  await vi.runAllTimersAsync()
  return settled
}

test('an answer that is late is given up, and the next one counts', async () => {
  generate.mockImplementationOnce(never).mockResolvedValueOnce(answer(picture))
  // 60 seconds until the deadline and a pause of 2 before the second attempt make 62.
  expect(await outcome(generateImageWithRetry({ prompt: 'Red', picture }))).toEqual([picture, 62])
  expect(generate.mock.calls[0][0].signal?.aborted).toBe(true)
})

test.each([
  [
    'words alone',
    async () => answer(),
    6,
    'No image was generated. Try adding "generate an image" to your prompt.',
  ],
  ['silence', never, 186, 'Request timed out. The AI is taking too long. Please try again.'],
  [
    'no connection',
    () => Promise.reject(new ConnectionLost()),
    6,
    'Network error. Please check your internet connection and try again.',
  ],
])('after three times %s the reason is told', async (_, reply, seconds, message) => {
  generate.mockImplementation(reply)
  // Quick failures cost only the pauses, 2 + 4 = 6 seconds. Silence adds three deadlines of 60,
  // which makes 186.
  expect(await outcome(generateImageWithRetry({ prompt: 'Red' }))).toEqual([message, seconds])
  expect(generate).toHaveBeenCalledTimes(3)
})

test('whoever leaves ends the question, and no other follows', async () => {
  // Rejects only when its signal aborts, so the request ends only if the caller's abort is passed
  // on.
  generate.mockImplementation(
    ({ signal }) =>
      new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  const leaving = new AbortController()
  // The first request goes out during this call, before the abort on the next line.
  const request = outcome(generateImageWithRetry({ prompt: 'Red' }, leaving.signal))
  leaving.abort()
  await request
  expect(generate).toHaveBeenCalledTimes(1)
})

test('operators choose the model', () => {
  expect(resolveModelId()).toBe('gemini-3-pro-image-preview')
  // The name is read at each call, so a change takes effect without connecting again.
  modelName = 'painter'
  expect(resolveModelId()).toBe('painter')
})
