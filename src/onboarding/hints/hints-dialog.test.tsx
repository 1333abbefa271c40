/*
 * Pages through three made-up hints in a real browser and checks that the stored flag stops a
 * second showing.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { preference } from '../../platform/storage/preferences'
import { DialogHost } from '../../ui/messages/dialog-host'
import { showHintsOnce } from './hints-dialog'

const flag = 'has_seen_inventory_add_hints'
const hints = ['bead', 'thread', 'needle'].map((thing) => ({
  titleKey: `${thing} title`,
  descriptionKey: `${thing} text`,
}))

test('hints can be paged to the end, and are shown only once', async () => {
  const screen = await render(<DialogHost />)
  // Not awaited yet, because the promise settles only after the dialog has been closed further
  // down.
  const ended = showHintsOnce(() => true, 'hints', hints, flag)
  const button = (name: string) => screen.getByRole('button', { name })

  // All pages are in the document at once, so being in the viewport is what proves that a page was
  // scrolled to.
  await expect.element(screen.getByRole('heading', { name: 'bead title' })).toBeInViewport()
  await button('hints.next').click()
  await expect.element(screen.getByRole('heading', { name: 'thread title' })).toBeInViewport()
  await button('3 / 3').click()
  await expect.element(button('hints.got_it')).toBeVisible()
  expect(button('hints.skip').elements()).toEqual([])
  // Reaching the last page is not enough; the flag is stored after closing.
  expect(preference(flag)).toBeUndefined()

  await button('hints.got_it').click()
  expect([await ended, preference(flag)]).toEqual([true, true])
  expect(await showHintsOnce(() => true, 'hints', hints, flag)).toBe(false)
})
