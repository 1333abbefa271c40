import { expect, test } from 'vitest'
import { runInBackground } from './background-task'

const workerOf = (script: string) =>
  class extends Worker {
    constructor() {
      super(URL.createObjectURL(new Blob([script], { type: 'text/javascript' })))
    }
  }

test('what goes wrong in the background reaches the caller', async () => {
  const failing = workerOf('onmessage = () => postMessage({ error: "No picture." })')
  await expect(runInBackground(failing, {})).rejects.toThrow('No picture.')
  await expect(runInBackground(workerOf('throw new Error("Broken.")'), {})).rejects.toThrow('Broken.')
})

test('an abort ends work that would never answer', async () => {
  const leaving = new AbortController()
  const answer = runInBackground(workerOf('onmessage = () => {}'), {}, leaving.signal)
  leaving.abort()
  await expect(answer).rejects.toThrow('abort')
})
