/*
 * Paints a bracelet with the editor's tools in one journey and checks that the work outlives a
 * reload. Later steps count on the beads of earlier ones, so their order matters. Positions are
 * row, then column.
 */
import { expect, test } from '@playwright/test'
import { beadAt, openEditor, takeBeads, touchBead } from './steps'

test('a first bracelet: painted, mirrored, repeated, undone, redone and there after a reload', async ({
  page,
}) => {
  await openEditor(page)
  await page.getByRole('button', { name: 'New', exact: true }).click()
  await page.getByRole('radio', { name: 'Peyote', exact: true }).click()
  await page.getByRole('button', { name: 'Create design' }).click()
  await takeBeads(page, 'DB0010', 'DB0723')

  await touchBead(page, 1, 3)
  await page.getByRole('button', { name: /^Miyuki DB0723/ }).click()
  await touchBead(page, 2, 4)
  expect(await beadAt(page, 1, 3)).toContain('DB0010')
  expect(await beadAt(page, 2, 4)).toContain('DB0723')

  await page.getByRole('button', { name: 'Mirror' }).click()
  await page.getByRole('button', { name: 'Left', exact: true }).click()
  await touchBead(page, 2, 2)
  // Columns 2 and 14 are equally far from column 8, the middle of the mirror.
  expect(await beadAt(page, 2, 14)).toContain('DB0723')
  await page.getByRole('button', { name: 'Close' }).click()

  await page.getByRole('button', { name: 'Repeat' }).click()
  await touchBead(page, 1, 1)
  await touchBead(page, 2, 1)
  // Touching rows 1 and 2 marks the part to repeat. Row 19 is nine repeats of two rows after row
  // 1, so it gets the bead of (1, 3), and row 20 gets that of (2, 4).
  expect(await beadAt(page, 19, 3)).toContain('DB0010')
  await page.getByRole('button', { name: 'Undo' }).click()
  expect(await beadAt(page, 19, 3)).toBe('no bead')
  await page.getByRole('button', { name: 'Redo' }).click()
  expect(await beadAt(page, 20, 4)).toContain('DB0723')

  // Called for its effect: it leaves the keyboard on this bead, which the repeat has not filled,
  // and Space then paints it.
  await beadAt(page, 20, 6)
  await page.keyboard.press('Space')
  await page.waitForTimeout(1000) // on a busy machine, changes are stored within a second
  await page.reload()
  expect(await beadAt(page, 19, 3)).toContain('DB0010')
  expect(await beadAt(page, 20, 6)).toContain('DB0723')
  // The chosen colour is kept across the reload, too, not just the beads.
  await expect(page.getByRole('button', { name: /^Miyuki DB0723/, pressed: true })).toBeVisible()
})
