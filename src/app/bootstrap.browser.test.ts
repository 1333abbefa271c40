/*
 * Tests how the start copes with a cloud that fails, stays silent or blocks events, and with
 * storage that cannot be opened. Opening the cloud is mocked, and the waits between attempts run
 * on a fake clock, so no test really waits for seconds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { openCloud } from '../platform/cloud/open-cloud'
import { initRemoteConfig } from '../services/remote-config'
import { bootstrapApp } from './bootstrap'

vi.mock('../platform/cloud/open-cloud')
// `spy` keeps the real function and records its calls.
vi.mock('../services/remote-config', { spy: true })

/**
 * Has just the parts that the start touches, each at its worst: events are rejected, and the
 * remote values never arrive.
 */
const cloud = {
  accounts: { current: () => null, watch: () => () => {} },
  events: { log: () => Promise.reject(new Error('blocked')) },
  remoteValues: { setDefaults: () => {}, fetchAndActivate: () => new Promise(() => {}) },
} as unknown as Cloud

beforeEach(() => {
  // Fakes nothing but setTimeout, which the retries use. Other timing stays real.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  vi.mocked(initRemoteConfig).mockClear()
})
afterEach(() => {
  vi.useRealTimers()
})

async function startWithFailures(failures: number) {
  // The reset drops answers left from an earlier test. The queued rejections below are used up
  // first, then the cloud opens.
  vi.mocked(openCloud).mockReset().mockResolvedValue(cloud)
  for (let attempt = 0; attempt < failures; attempt += 1) {
    vi.mocked(openCloud).mockRejectedValueOnce(new Error('no answer'))
  }
  const started = bootstrapApp()
  // Six seconds cover both waits, 2 + 4. Two failures therefore succeed at the third attempt, and
  // three use up every attempt.
  for (let second = 0; second < 6; second += 1) await vi.advanceTimersByTimeAsync(1000)
  return started
}

test('events that are blocked and remote values that never come do not stop the start', async () => {
  expect(await startWithFailures(0)).toEqual({ ok: true })
})

test.each([
  [2, { ok: true }],
  [
    3,
    {
      ok: false,
      errorText: 'Firebase Core failed to initialize after 2 retries: no answer',
    },
  ],
])('a cloud that fails %i times', async (failures, result) => {
  expect(await startWithFailures(failures)).toEqual(result)
})

test('storage that cannot be opened ends the start before any service runs', async () => {
  // Opening the storage requests a lock, so one refused request makes it fail.
  vi.spyOn(navigator.locks, 'request').mockRejectedValueOnce(new Error('no room'))
  expect(await startWithFailures(0)).toEqual({
    ok: false,
    errorText: 'Local storage failed: no room',
  })
  expect(initRemoteConfig).not.toHaveBeenCalled()
})
