import { expect, type Page, test } from '@playwright/test'
import { openEditor, takeBeads, touchBead } from './steps'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const layers = (page: Page) => page.locator('.MuiModal-root')

/** All that leaves a dialog without an answer, where it has that. */
const waysOut: Record<string, (page: Page) => Promise<unknown>> = {
  Cancel: (page) => button(page, 'Cancel').last().click({ timeout: 500 }),
  cross: (page) => button(page, 'Close').last().click({ timeout: 500 }),
  Escape: (page) => page.keyboard.press('Escape'),
  'a tap beside': (page) => page.touchscreen.tap(408, 500),
  back: (page) => page.goBack(),
}

/** Opens something again and again, and leaves it by every way. Only what lies on top closes. */
async function leaveByEveryWay(page: Page, open: () => Promise<unknown>, below = 0) {
  for (const [name, leave] of Object.entries(waysOut)) {
    await open()
    await expect(layers(page)).toHaveCount(below + 1)
    await page.waitForTimeout(350) // taps that follow the opening at once are dropped
    const left = await leave(page).then(
      () => true,
      () => false,
    )
    if (!left) await page.goBack()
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
  await page.goBack()
  await leaveByEveryWay(page, () => button(page, 'Menu').click())
  await leaveByEveryWay(page, () => button(page, 'Photo').click())

  await button(page, 'Weave').click()
  await button(page, 'Continue without saving').click()
  await button(page, 'Apply').click()
  await leaveByEveryWay(page, () => page.getByRole('button', { name: 'Stop', exact: true }).click())
  await expect(page.getByRole('button', { name: /^Step \d+\/\d+$/ })).toBeVisible()
})
