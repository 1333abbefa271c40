/*
 * Checks who gets a feature from its switch and user list, and what follows for colour sources and
 * gifts. Each case connects a new cloud through provideSwitches before it asks.
 */
import { expect, test } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { canReceiveDesigns, isFeatureAllowed, offeredColourSources } from './feature-switches'

// The list splits at commas and white space, so the third row yields ben and anna. In the last row
// the id trims to an empty text, which must not match the empty pieces around the comma.
test.each([
  ['everybody, even signed out', true, '', null, true],
  ['nobody', false, '', 'anna', false],
  ['the listed users', false, 'ben,\n  anna , ', 'anna', true],
  ['not who is called similarly', false, 'anna', 'Anna', false],
  ['not a blank user', false, ' , ', ' ', false],
])('a feature is open to %s', (_, everybody, users, uid, expected) => {
  provideSwitches(everybody, users)
  expect(isFeatureAllowed('designSharing', uid)).toBe(expected)
})

test("the partner brand's beads are offered only where the brand is shown", () => {
  provideSwitches(false, '')
  expect(offeredColourSources()).not.toContain('corvel')
  provideSwitches(true, '')
  expect(offeredColourSources()).toContain('corvel')
})
test.each([
  ['come where everybody may send them', true, '', true],
  ['come where some may send them', false, 'anna', true],
  ['do not come where nobody may', false, ' , ', false],
])('gifts %s', (_, everybody, users, expected) => {
  provideSwitches(everybody, users)
  expect(canReceiveDesigns()).toBe(expected)
})

function provideSwitches(everybody: boolean, users: string): void {
  // Every flag and every text gets the same answer, whatever its key.
  const remoteValues = { flag: () => everybody, text: () => users }
  connectCloud({ accounts: { current: () => null }, remoteValues } as unknown as Cloud)
}
