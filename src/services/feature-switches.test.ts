import { expect, test } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { isFeatureAllowed, offeredColourSources } from './feature-switches'

test.each([
  ['everybody, even signed out', true, '', null, true],
  ['nobody', false, '', 'anna', false],
  ['the listed users', false, 'ben,\n  anna , ', 'anna', true],
  ['not who is called similarly', false, 'anna', 'Anna', false],
  ['not a blank user', false, ' , ', ' ', false],
])('a feature is open to %s', (_, everybody, users, uid, expected) => {
  const remoteValues = { flag: () => everybody, text: () => users }
  connectCloud({ remoteValues } as unknown as Cloud)
  expect(isFeatureAllowed('designSharing', uid)).toBe(expected)
})

test("the partner brand's beads are offered only where the brand is shown", () => {
  const showPartner = (isShown: boolean) =>
    connectCloud({
      accounts: { current: () => null },
      remoteValues: { flag: () => isShown, text: () => '' },
    } as unknown as Cloud)
  showPartner(false)
  expect(offeredColourSources()).not.toContain('corvel')
  showPartner(true)
  expect(offeredColourSources()).toContain('corvel')
})
