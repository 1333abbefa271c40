/*
 * Checks the tour against a local cloud, first without and then with a configured tutorial video.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { DialogHost } from '../../ui/messages/dialog-host'
import { buildMainScreenHints, showMainScreenHints } from './main-screen-hints'

beforeAll(async () => connectCloud(await openLocalCloud('hints')))

test('a configured tutorial comes first, and opens while the hints stay open', async () => {
  // Has to run before the default is set, as the list reads the configuration on every call.
  expect(buildMainScreenHints()[0].titleKey).toBe('hints.main.new_grid_title')
  cloud().remoteValues.setDefaults({ tutorial_video_id: 'first-steps' })
  // Stands in for the new window, so no real page is opened and the address can be checked.
  const page = { opener: window, location: { replace: vi.fn() } }
  vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window)

  const screen = await render(<DialogHost />)
  // The promise stays pending because the dialog is never closed here.
  void showMainScreenHints()
  await screen.getByRole('button', { name: 'Quick start in 3 minutes!' }).click()
  expect(page.location.replace).toHaveBeenCalledWith('https://youtu.be/first-steps')
  await expect.element(screen.getByRole('heading', { name: 'hints.main.tutorial_title' })).toBeVisible()
})
