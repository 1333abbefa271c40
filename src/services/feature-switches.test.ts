import { expect, test } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { canReceiveDesigns, isFeatureAllowed } from './feature-switches'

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

test.each([
  ['come where everybody may send them', true, '', true],
  ['come where some may send them', false, 'anna', true],
  ['do not come where nobody may', false, ' , ', false],
])('gifts %s', (_, everybody, users, expected) => {
  provideSwitches(everybody, users)
  expect(canReceiveDesigns()).toBe(expected)
})

function provideSwitches(everybody: boolean, users: string): void {
  const remoteValues = { flag: () => everybody, text: () => users }
  connectCloud({ remoteValues } as unknown as Cloud)
}
