/*
 * Tries the editor's tools on loom, peyote and star grids. Where beads are laid, they have a known
 * code, and the grid's description tells where they went; rows and columns count from 1. Reading a
 * bead with beadAt walks the keyboard cursor to it, so each reading also moves the cursor.
 */
import { expect, type Page, test } from '@playwright/test'
import { beadAt, openEditor, selectBeads, takeBeads, touchBead } from './steps'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a motif is copied, pasted elsewhere, mirrored and turned', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 2, 2)
  await press(page, 'Select')
  // Selects three by three beads with the painted one at the upper left corner.
  await selectBeads(page, [2, 2], [4, 4])
  await press(page, 'Copy')
  await press(page, 'Paste')
  // The tap sets the middle of the pasted piece: around 7, 7 it covers rows and columns 6 to 8, so
  // the painted corner comes to 6, 6.
  await touchBead(page, 7, 7)
  expect(await beadAt(page, 2, 2)).toContain('DB0010')
  expect(await beadAt(page, 6, 6)).toContain('DB0010')

  await selectBeads(page, [6, 6], [8, 8])
  // Within columns 6 to 8 the mirror swaps 6 and 8, so the bead goes from 6, 6 to 6, 8.
  await press(page, 'Mirror from left to right')
  expect(await beadAt(page, 6, 8)).toContain('DB0010')
  // A quarter turn brings the upper right corner to the lower right, from 6, 8 to 8, 8.
  await press(page, 'Turn clockwise')
  expect(await beadAt(page, 8, 8)).toContain('DB0010')
  expect(await beadAt(page, 6, 8)).not.toContain('DB0010')
})

test('beads of peyote keep their neighbours while rows and columns come before them', async ({ page }) => {
  await openEditor(page)
  await press(page, 'New')
  await page.getByRole('radio', { name: 'Peyote', exact: true }).click()
  await press(page, 'Create design')
  await takeBeads(page, 'DB0010')
  await touchBead(page, 3, 1)
  await touchBead(page, 3, 2)

  await press(page, 'Resize')
  // Both beads move one column to the right, from 1 and 2 to 2 and 3, and stay side by side in row
  // 3.
  await press(page, 'Add a column on the left')
  expect(await beadAt(page, 3, 2)).toContain('DB0010')
  expect(await beadAt(page, 3, 3)).toContain('DB0010')
  await press(page, 'More')
  await press(page, 'Toggle peyote stagger style')
  await press(page, 'Close')
  // Takes back the stagger alone. Had the added column gone too, the second bead would be in
  // column 2 again and not in 3.
  await press(page, 'Undo')
  expect(await beadAt(page, 3, 3)).toContain('DB0010')
  await press(page, 'Insert a row where you tap')
  // The new row comes in above the beads, so they go from row 3 to row 4 and keep their columns.
  await touchBead(page, 2, 4)
  expect(await beadAt(page, 4, 2)).toContain('DB0010')
  expect(await beadAt(page, 4, 3)).toContain('DB0010')
})

test('one square of a star is painted and repeated in all', async ({ page }) => {
  await openEditor(page)
  await press(page, 'New')
  await page.getByRole('radio', { name: 'Star', exact: true }).click()
  await press(page, '5 points, each its own')
  await press(page, 'Create design')
  await takeBeads(page, 'DB0010')
  // Read directly, because beadAt would walk the cursor away from the bead that the square's
  // button and the arrow key have reached.
  const spoken = page.getByRole('application').getByRole('status')
  await press(page, 'Star')
  await press(page, 'Square 1')
  await page.getByRole('application').press('ArrowUp')
  await page.keyboard.press('Space')
  await expect(spoken).toContainText('DB0010')

  await press(page, 'Square 3')
  // The same key from the start of square 3 leads to the bead that matches the painted one in
  // square 1.
  await page.getByRole('application').press('ArrowUp')
  await expect(spoken).not.toContainText('DB0010')
  await press(page, 'Square 1 to all')
  // The cursor has not moved since the last check, so the new description comes from the repeat
  // alone.
  await expect(spoken).toContainText('DB0010')
})

test('a loom design whose layout was only looked at is still loom', async ({ page }) => {
  await openEditor(page)
  const beadSize = async () => {
    // Puts the cursor on the same bead each time, so that its frame can be compared between the
    // layouts.
    await beadAt(page, 2, 2)
    const { width, height } = (await page.locator('.cursor').boundingBox())!
    return [width, height]
  }
  const onTheLoom = await beadSize()
  await press(page, 'Resize')
  await press(page, 'More')
  await press(page, 'Edit the layout')
  expect(await beadSize()).not.toEqual(onTheLoom)
  // Nothing was changed in the layout, so applying it must give back beads of exactly the former
  // size.
  await press(page, 'Apply')
  expect(await beadSize()).toEqual(onTheLoom)
})
