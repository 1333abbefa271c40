/*
 * Runs `keepInSync` against a fake page and fake clock, counting the syncs it starts.
 */
import { expect, test, vi } from 'vitest'
import type { CloudAccount } from '../../platform/cloud/cloud'
import { keepInSync } from './keep-in-sync'

/**
 * Hoisted because vitest moves the mocks above the imports, where ordinary constants would not
 * exist yet.
 */
const syncAll = vi.hoisted(() => vi.fn())
const shown = vi.hoisted(() => ({ condition: 'done' }))
vi.mock('./shown-sync', () => ({ readShownSync: () => shown }))
vi.mock('./cloud-sync-service', () => ({ syncAll }))
vi.mock('../../platform/cloud/session', () => ({
  signedInUser: () => null,
  watchSignedInUser: (listener: (user: CloudAccount | null) => void) => listener(null),
}))

test('whoever comes back finds what other devices did, and what waits is sent within a minute', () => {
  // One object plays both window and document, so each event reaches its listener.
  const page = Object.assign(new EventTarget(), { visibilityState: 'visible' })
  vi.stubGlobal('window', page)
  vi.stubGlobal('document', page)
  // Must precede `keepInSync`, or its interval would run on the real clock.
  vi.useFakeTimers()
  keepInSync()
  page.dispatchEvent(new Event('online'))
  // One sync came from the immediate user callback, one from `online`.
  expect(syncAll).toHaveBeenCalledTimes(2)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(syncAll).toHaveBeenCalledTimes(2)
  vi.advanceTimersByTime(20_000)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(syncAll).toHaveBeenCalledTimes(3)

  vi.advanceTimersByTime(60_000)
  expect(syncAll).toHaveBeenCalledTimes(3)
  shown.condition = 'waiting'
  // The retry interval of 50 seconds fires once here, at 100 seconds.
  vi.advanceTimersByTime(60_000)
  expect(syncAll).toHaveBeenCalledTimes(4)
  page.visibilityState = 'hidden'
  vi.advanceTimersByTime(60_000)
  expect(syncAll).toHaveBeenCalledTimes(4)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
