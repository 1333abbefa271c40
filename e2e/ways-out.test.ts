/*
 * Plays a phone user who leaves dialogs, menus, panes and pages, and checks what closes and what
 * stays. The first test hands opening actions to `leaveByEveryWay`, which repeats each for the
 * entries of `waysOut` and counts the modal layers before and after. The second follows the
 * browser's history with steps back and reloads, down to the blank page of a new tab. The steps
 * depend on their order, because each part starts from the screen and history that the part before
 * it left.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { openEditor, takeBeads, touchBead } from './steps'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const layers = (page: Page) => page.locator('.MuiModal-root')

/** For dialogs that may not have this button. */
async function pressOrGoBack(page: Page, name: string) {
  // `isVisible` answers at once and does not wait, so the dialog must already be there.
  // `leaveByEveryWay` sees to that by counting the layers first.
  if (await button(page, name).isVisible()) await button(page, name).click()
  else await page.goBack()
}

/** All ways to close a dialog without an answer. */
const waysOut: Record<string, (page: Page) => Promise<unknown>> = {
  Cancel: (page) => pressOrGoBack(page, 'Cancel'),
  cross: (page) => pressOrGoBack(page, 'Close'),
  Escape: (page) => page.keyboard.press('Escape'),
  'a tap beside': (page) => page.touchscreen.tap(408, 500),
  back: (page) => page.goBack(),
}

/** Opens something once for every way out and leaves it that way. Only the top layer may close. */
async function leaveByEveryWay(page: Page, open: () => Promise<unknown>, below = 0) {
  for (const [name, leave] of Object.entries(waysOut)) {
    await open()
    // With `below` = 1, for a dialog on top of another, the count must go from 1 to 2 and back to
    // 1. A way out that closed both would leave 0 and fail.
    await expect(layers(page)).toHaveCount(below + 1)
    await page.waitForTimeout(350) // taps right after the opening are ignored
    await leave(page)
    await expect(layers(page), name).toHaveCount(below)
  }
}

test('every way out of a dialog leaves everything as it was', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  await button(page, 'Save design').click()
  await page.getByLabel('Name', { exact: true }).fill('Rose')
  await button(page, 'Save as new').click()
  await expect(layers(page)).toHaveCount(0)

  await touchBead(page, 2, 2)
  await leaveByEveryWay(page, () => button(page, 'Save design').click())
  await button(page, 'Save design').click()
  await leaveByEveryWay(page, () => button(page, 'Save').click(), 1)
  // Closes the outer "Save design" dialog, which stayed open as the layer below.
  await page.goBack()
  await leaveByEveryWay(page, () => button(page, 'Menu').click())
  await leaveByEveryWay(page, () => button(page, 'Photo').click())

  await button(page, 'Weave').click()
  await button(page, 'Continue without saving').click()
  await button(page, 'Apply').click()
  await leaveByEveryWay(page, () => page.getByRole('button', { name: 'Stop', exact: true }).click())
  await expect(page.getByRole('button', { name: /^Step \d+\/\d+$/ })).toBeVisible()
})

test('"back" closes menus and panes first, and then leads from page to page, out of Orvane', async ({
  page,
}) => {
  await openEditor(page)
  const backCloses = async (layer: Locator) => {
    await expect(layer).toBeInViewport()
    await page.goBack()
    // This also holds for a pane that stays in the document but has slid off the screen.
    await expect(layer).not.toBeInViewport()
  }
  await button(page, 'Clipboard').click()
  await page.getByRole('button', { name: 'An empty grid' }).click()
  await button(page, 'Create').click()
  await backCloses(page.getByRole('region', { name: 'Clipboard' }))
  await button(page, 'Palette').click()
  await page.getByRole('button', { name: /^Palette editing palette/ }).click()
  await backCloses(page.getByRole('menu'))

  await button(page, 'Settings').click()
  await button(page, 'Profile').click()
  await button(page, 'Edit').click()
  await page.getByLabel('Language').click()
  await backCloses(page.getByRole('listbox'))
  await page.goBack()
  await expect(page).toHaveURL(/settings$/)
  await page.goBack()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()

  await button(page, 'Menu').click()
  await page.reload() // closes the menu, but its entry stays in the history
  await button(page, 'Settings').click()
  await button(page, 'Back').click()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
  // The entry left by the menu must not cost a press of its own: one step leads from the design to
  // the designers.
  await page.goBack()
  await expect(page).toHaveURL(/designers$/)

  // What is left when the browser reloads at the moment in which a dialog opens.
  await page.evaluate(() => history.replaceState({ ...history.state, layer: 1 }, ''))
  await page.reload()
  await button(page, 'Settings').click()
  await button(page, 'Back').click()
  await expect(page).toHaveURL(/designers$/)
  await page.goBack()
  await expect(page).toHaveURL('about:blank')
})
