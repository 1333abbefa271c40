/*
 * Checks logAnalyticsEvent against a mocked cloud: what it passes on, and that it swallows a
 * failure.
 */
import { expect, test, vi } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { logAnalyticsEvent } from './analytics'

test('events are sent without empty parameters and with shortened texts', async () => {
  const log = vi.fn(async () => {})
  connectCloud({ events: { log } } as unknown as Cloud)
  // One text is a character over the limit and one exactly at it; 0 must survive although null is
  // dropped.
  await logAnalyticsEvent('opened', { long: 'x'.repeat(101), exact: 'y'.repeat(100), none: null, zero: 0 })
  expect(log).toHaveBeenCalledWith('opened', { long: 'x'.repeat(100), exact: 'y'.repeat(100), zero: 0 })
})

test('a failing event does not reach the feature that logs it', async () => {
  connectCloud({ events: { log: () => Promise.reject(new Error('refused')) } } as unknown as Cloud)
  await expect(logAnalyticsEvent('opened')).resolves.toBeUndefined()
})
