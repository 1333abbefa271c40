/*
 * Checks that work moves between two windows of one browser and that one of them has the editor at
 * a time. The windows are pages of the same browser context, so they share its storage. Most tests
 * make something in the first window, hide it, go on in the second and then switch back with
 * `switchWindow`, expecting the first to show what was done meanwhile. The last test leaves both
 * visible, so the second window has to ask for the editor.
 */
import { expect, type Page, test } from '@playwright/test'
import { beadAt, openEditor, selectBeads, takeBeads, touchBead } from './steps'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const step = (page: Page) => page.getByRole('button', { name: /^Step \d+\/\d+$/ })
const openElsewhereHeading = (page: Page) =>
  page.getByRole('heading', { name: 'Your design is open in another window' })

/** A headless browser reports all its windows as visible, so tests set the visibility themselves. */
async function setVisibility(page: Page, visibility: 'visible' | 'hidden') {
  // Puts the value on the document itself, where it hides the browser's own. `configurable` lets a
  // later call define the other value; without it, the second change on the same page would throw.
  // A reload brings a new document and so ends the pretence.
  await page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, visibility)
}

async function switchWindow(from: Page, to: Page) {
  // Hiding comes first, so that the two windows never both report being visible. That is a
  // different case, which the last test covers.
  await setVisibility(from, 'hidden')
  await to.bringToFront() // background windows are rarely rendered
  await setVisibility(to, 'visible')
}

async function openOtherWindow(page: Page): Promise<Page> {
  // The new page needs no visibility of its own, since it already counts as visible.
  await setVisibility(page, 'hidden')
  const other = await page.context().newPage()
  await other.goto('/home')
  return other
}

test('work goes on in whichever window is seen, and none of it is lost', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  const other = await openOtherWindow(page)
  expect(await beadAt(other, 1, 1)).toContain('DB0010')
  await touchBead(other, 2, 2)
  await switchWindow(other, page)
  expect(await beadAt(page, 2, 2)).toContain('DB0010')
  await touchBead(page, 3, 3)
  await other.close()
  // The reload drops what the page held in memory, and the other window is closed, so all three
  // beads must come from storage: the first and third placed here, the second there.
  await page.reload()
  for (const place of [1, 2, 3]) expect(await beadAt(page, place, place)).toContain('DB0010')
})

test('pieces that are put on the clipboard in two windows lie there together', async ({ page }) => {
  const clipboard = (page: Page) => page.getByRole('region', { name: 'Clipboard' })
  const copyFirstBead = async (page: Page) => {
    await button(page, 'Select').last().click()
    // Both corners are the same place, so the selection is a single bead.
    await selectBeads(page, [1, 1], [1, 1])
  }
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  await copyFirstBead(page)
  await button(page, 'Clipboard').click()
  await page.getByRole('button', { name: 'An empty grid' }).click()
  await button(page, 'Create').click()
  await clipboard(page).getByRole('button', { name: 'From design' }).click()

  const other = await openOtherWindow(page)
  await copyFirstBead(other)
  await button(other, 'Show the clipboard').click()
  await clipboard(other).getByRole('button', { name: 'Select' }).click()
  // Chooses a place away from the first piece at (1, 1), so that the second does not cover it and
  // both can be found at the end.
  await touchBead(other, 3, 3, 'Clipboard')
  await clipboard(other).getByRole('button', { name: 'From design' }).click()

  await switchWindow(other, page)
  await button(page, 'Show the clipboard').click()
  for (const place of [1, 3]) expect(await beadAt(page, place, place, 'Clipboard')).toContain('DB0010')
})

test('a weaver goes on in another window, and no older step comes back', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 3, 3)
  await button(page, 'Weave').click()
  await button(page, 'Continue without saving').click()
  await button(page, 'Apply').click()
  await button(page, 'Next step').click()
  await expect(step(page)).toHaveText('Step 2/10')

  const other = await openOtherWindow(page)
  await expect(step(other)).toHaveText('Step 2/10')
  await button(other, 'Next step').click()
  await expect(step(other)).toHaveText('Step 3/10')
  await switchWindow(other, page)
  // This window last showed step 2 itself. If its own state won over the stored one, the weaver
  // would fall back from 3 to 2.
  await expect(step(page)).toHaveText('Step 3/10')
})

test('an order that is being written down and notes for its document go along', async ({ page }) => {
  const notes = (page: Page) => page.getByRole('textbox', { name: 'For whoever weaves it' })
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  await button(page, 'Export to PDF').click()
  await notes(page).fill('Use a thin needle')
  await button(page, 'Close').click()
  await button(page, 'Resize').click()
  await button(page, 'More').click()
  await button(page, 'Record instructions').click()
  await touchBead(page, 1, 1)

  const other = await openOtherWindow(page)
  // One bead was touched after recording began, and the other window must know of it. Its own
  // touch then makes 2, which the first window must show after the switch.
  await expect(other.getByText('(1 beads)')).toBeVisible()
  await touchBead(other, 1, 2)
  await switchWindow(other, page)
  await expect(page.getByText('(2 beads)')).toBeVisible()
  await button(page, 'Export to PDF').click()
  await expect(notes(page)).toHaveValue('Use a thin needle')
})

test('of two windows that both are seen, one has the editor until the other insists', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  // Opened without `openOtherWindow`, which would report the first window as hidden and so let the
  // editor move without a question.
  const other = await page.context().newPage()
  await other.goto('/home')
  await expect(openElsewhereHeading(other)).toBeVisible()
  await touchBead(page, 2, 2)

  await button(other, 'Continue here').click()
  expect(await beadAt(other, 2, 2)).toContain('DB0010')
  await expect(openElsewhereHeading(page)).toBeVisible()
  // A reload alone must not take the editor back from the window that insisted.
  await page.reload()
  await expect(openElsewhereHeading(page)).toBeVisible()
})
