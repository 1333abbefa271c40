/*
 * Takes two beads through the clipboard and back in one long journey, in which the later positions
 * follow from the earlier ones. Positions are given as row, then column.
 */
import { expect, test } from '@playwright/test'
import { beadAt, openEditor, selectBeads, takeBeads, touchBead } from './steps'

test('a motif goes to the clipboard, grows there, comes back elsewhere, and all is there after a reload', async ({
  page,
}) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 2, 2)
  await touchBead(page, 3, 3)
  await page.getByRole('button', { name: 'Select' }).click()
  await selectBeads(page, [2, 2], [3, 3])

  const clipboard = page.getByRole('region', { name: 'Clipboard' })
  await page.getByRole('button', { name: 'Clipboard' }).click()
  await page.getByRole('button', { name: 'An empty grid' }).click()
  await page.getByRole('button', { name: 'Create' }).click()
  await clipboard.getByRole('button', { name: 'From design' }).click()
  await clipboard.getByRole('button', { name: 'Select' }).click()
  await touchBead(page, 1, 3, 'Clipboard')
  await clipboard.getByRole('button', { name: 'From design' }).click()
  // The copied beads (2, 2) and (3, 3) keep their distance: the first goes to the touched (1, 3),
  // so the second is at (2, 4).
  expect(await beadAt(page, 2, 4, 'Clipboard')).toContain('DB0010')

  await selectBeads(page, [1, 1], [3, 5], 'Clipboard')
  await clipboard.getByRole('button', { name: 'To design' }).click()
  await expect(clipboard).not.toBeInViewport()
  await touchBead(page, 8, 6)
  await page.waitForTimeout(1500) // changes are stored within a second
  await page.reload()
  // The middle of the selection, (2, 3), lands on the touched (8, 6). So (1, 1) of the first copy
  // goes to (7, 4), and (2, 4) of the second to (8, 7).
  for (const [row, column] of [
    [7, 4],
    [8, 7],
  ]) {
    expect(await beadAt(page, row, column)).toContain('DB0010')
  }
  await page.getByRole('button', { name: 'Show the clipboard' }).click()
  expect(await beadAt(page, 2, 4, 'Clipboard')).toContain('DB0010')
})
