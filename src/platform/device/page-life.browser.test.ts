/*
 * Checks that a pagehide event runs the registered actions despite one that throws, and skips a
 * removed one.
 */
import { expect, test, vi } from 'vitest'
import { beforePageHides } from './page-life'

test('every writer is heard when the page goes, even after one that fails', () => {
  const failing = vi.fn(() => {
    throw new Error('broken')
  })
  const writer = vi.fn()
  const gone = vi.fn()
  const stops = [beforePageHides(failing), beforePageHides(writer)]
  beforePageHides(gone)()
  window.dispatchEvent(new Event('pagehide'))
  // The actions live in a set shared by the module, so they are removed here.
  for (const stop of stops) stop()
  expect(failing).toHaveBeenCalledOnce()
  expect(writer).toHaveBeenCalledOnce()
  expect(gone).not.toHaveBeenCalled()
})
