/*
 * Renders the settings page in a browser and drives it through the profile store. One test follows
 * the deletion banner, the other the switch for realistic beads. Both share that store, the local
 * cloud and the recording navigator, so each sets the profile state it needs. Texts are looked up
 * by their translation keys.
 */
import { ThemeProvider } from '@mui/material'
import { beforeAll, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { userProfileStream } from '../account/profile/profile-stream'
import { newUserProfile } from '../account/profile/user-profile'
import { connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { preference } from '../platform/storage/preferences'
import { shownMessage } from '../ui/messages/messages'
import { connectNavigator } from '../ui/navigation'
import { orvaneTheme } from '../ui/theme'
import { SettingsScreen } from './settings-screen'

const ann = { id: 'ann', displayName: 'Ann' }
/**
 * Collects the locations the page navigates to. It is not emptied between tests, and the first
 * test compares the whole list, so an earlier test that navigates would break it.
 */
const visited: string[] = []

beforeAll(async () => {
  connectCloud(await openLocalCloud('settings'))
  connectNavigator({
    go: (location) => void visited.push(location),
    back: () => {},
    canGoBack: () => false,
    location: () => ({ pathname: '/home/settings', search: '' }),
  })
})

const show = () =>
  render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <SettingsScreen />
    </ThemeProvider>,
  )

test('an account that will be deleted says so, and can be kept', async () => {
  userProfileStream.setState({ status: 'loaded', profile: newUserProfile(ann) }, true)
  const screen = await show()
  const banner = screen.getByRole('button', { name: /delete_account.banner_title/ })
  await expect.element(banner).not.toBeInTheDocument()
  // Month 0 is January. The date is local midnight, so the UTC string may name 29 January in zones
  // east of Greenwich.
  const scheduledDeletionDate = new Date(2027, 0, 30).toISOString()
  // The page is already on screen, so this also checks that the banner follows the store.
  userProfileStream.setState(
    { status: 'loaded', profile: newUserProfile({ ...ann, scheduledDeletionDate }) },
    true,
  )
  await banner.click()
  expect(visited).toEqual(['/delete-account'])
})

test('beads shine once the profile is known', async () => {
  const screen = await show()
  const shine = screen.getByRole('switch', { name: 'settings.appearance.realistic_beads' })
  // With a failed profile a tap must show the error and leave the switch off. After loading, the
  // same tap turns it on and stores the preference.
  userProfileStream.setState({ status: 'failed', profile: null }, true)
  await shine.click()
  expect(shownMessage.getState()?.text).toBe('errors.profile_load_failed')
  await expect.element(shine).not.toBeChecked()
  userProfileStream.setState({ status: 'loaded', profile: newUserProfile(ann) }, true)
  await shine.click()
  await expect.element(shine).toBeChecked()
  expect(preference('useRealisticBeads')).toBe(true)
})
