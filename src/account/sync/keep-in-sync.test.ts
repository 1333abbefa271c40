import { expect, test, vi } from 'vitest'
import type { CloudAccount } from '../../platform/cloud/cloud'
import { keepInSync } from './keep-in-sync'

const syncAll = vi.hoisted(() => vi.fn())
vi.mock('./cloud-sync-service', () => ({ syncAll }))
vi.mock('../../platform/cloud/session', () => ({
  signedInUser: () => null,
  watchSignedInUser: (listener: (user: CloudAccount | null) => void) => listener(null),
}))

test('a returning connection starts a sync at once, a returning user only after a while', () => {
  const page = Object.assign(new EventTarget(), { visibilityState: 'visible' })
  vi.stubGlobal('window', page)
  vi.stubGlobal('document', page)
  vi.useFakeTimers()
  keepInSync()
  page.dispatchEvent(new Event('online'))
  expect(syncAll).toHaveBeenCalledTimes(2)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(syncAll).toHaveBeenCalledTimes(2)
  vi.advanceTimersByTime(6 * 60_000)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(syncAll).toHaveBeenCalledTimes(3)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
