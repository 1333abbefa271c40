/*
 * Runs two signed-in activities and a signed-out one through the real analytics functions, with
 * only the cloud mocked. The order matters, because the module remembers the last reported user
 * and country between calls.
 */
import { expect, test, vi } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { logColorCodeActivity, setProfileCountry } from './colour-analytics'

test('an activity contains all known details, and the user id is set once', async () => {
  const events = { log: vi.fn(), setUserId: vi.fn(), setUserProperty: vi.fn() }
  let user: { uid: string } | null = { uid: 'ann' }
  connectCloud({ events, accounts: { current: () => user } } as unknown as Cloud)

  setProfileCountry(' Greece ')
  // The blank brand and the quantity 0 become null, which logAnalyticsEvent then drops, so neither
  // key appears in the first expected record.
  await logColorCodeActivity('palette_add', ' ', 'color_picker', { colorCode: 'DB0001', quantity: 0 })
  await logColorCodeActivity('palette_add', 'Miyuki', 'color_picker', { colorCode: 'DB0001', quantity: 3 })
  expect(events.log.mock.calls.map(([, parameters]) => parameters)).toEqual([
    {
      activity_type: 'palette_add',
      color_code: 'DB0001',
      source: 'color_picker',
      profile_country: 'Greece',
      auth_state: 'signed_in',
    },
    expect.objectContaining({ brand: 'Miyuki', quantity: 3 }),
  ])
  // Two activities, but one call each: the second finds the id and country unchanged.
  expect(events.setUserId.mock.calls).toEqual([['ann']])
  expect(events.setUserProperty.mock.calls).toEqual([['profile_country', 'Greece']])

  // Signing out is a change as well, so null is reported to clear the id.
  user = null
  await logColorCodeActivity('tab_open', 'Toho', 'color_picker')
  expect(events.setUserId).toHaveBeenLastCalledWith(null)
  expect(events.log).toHaveBeenLastCalledWith(
    'color_code_activity',
    expect.objectContaining({ auth_state: 'anonymous' }),
  )
})
