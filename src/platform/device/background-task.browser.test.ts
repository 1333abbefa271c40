/*
 * Runs BackgroundSession and runInBackground against real browser workers built from small inline
 * scripts. Each test passes a worker class, since the session itself calls its constructor, and
 * then checks how replies, errors, aborts and progress come back through the promise.
 */
import { expect, test } from 'vitest'
import { BackgroundSession, runInBackground } from './background-task'

const workerOf = (script: string) =>
  class extends Worker {
    constructor() {
      super(URL.createObjectURL(new Blob([script], { type: 'text/javascript' })))
    }
  }

test('what goes wrong in the background reaches the caller', async () => {
  const failing = workerOf('onmessage = () => postMessage({ error: "No picture." })')
  await expect(runInBackground(failing, {})).rejects.toThrow('No picture.')
  // A throw at the top level of the script posts no answer, so it arrives through the worker's
  // onerror.
  await expect(runInBackground(workerOf('throw new Error("Broken.")'), {})).rejects.toThrow('Broken.')
})

test('a worker that could not be loaded before anybody asked is started again', async () => {
  let isOnline = false
  class Loaded extends Worker {
    constructor() {
      const script = new Blob(['onmessage = () => postMessage({ reply: "here" })'], {
        type: 'text/javascript',
      })
      super(isOnline ? URL.createObjectURL(script) : '/no-such-file.js', { type: 'module' })
    }
  }
  const session = new BackgroundSession(Loaded)
  // Gives the failed load time to clear the session's worker before any request exists. The first
  // ask then starts a second one, which fails as well because isOnline is still false.
  await new Promise((resolve) => setTimeout(resolve, 300))
  await expect(session.ask({})).rejects.toThrow('could not start')
  isOnline = true
  expect(await session.ask({})).toBe('here')
  session.close()
})

test('an abort ends work that would never answer', async () => {
  const leaving = new AbortController()
  const answer = runInBackground(workerOf('onmessage = () => {}'), {}, { signal: leaving.signal })
  leaving.abort()
  await expect(answer).rejects.toThrow('abort')
})

test('work tells how far it is, and has what it was handed', async () => {
  const counting = workerOf(
    'onmessage = ({ data }) => { postMessage({ progress: 0.5 }); postMessage({ reply: data.length }) }',
  )
  const told: number[] = []
  const bytes = new Uint8Array(3)
  const options = { onProgress: (share: number) => told.push(share), transfer: [bytes.buffer] }
  expect(await runInBackground(counting, bytes, options)).toBe(3)
  // The buffer was transferred, so the page's array has length 0, while the worker counted 3.
  expect([told, bytes.length]).toEqual([[0.5], 0])
})
