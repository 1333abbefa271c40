/*
 * Begins a crochet rope from the workspace, paints one bead, changes the stitch to brick and
 * expects the bead at the same row and column.
 */
import { expect, test } from '@playwright/test'
import { beadAt, openEditor, takeBeads, touchBead } from './steps'

test('a design begun at the workspace keeps its beads in another stitch', async ({ page }) => {
  await openEditor(page)
  // The locator is looked up at each click, so it serves both the editor opened first and the one
  // with the new design.
  const menu = page.getByRole('button', { name: 'Menu' })
  await menu.click()
  await page.getByRole('button', { name: 'Back to the designers' }).click()
  await page.getByRole('button', { name: /^Workspace/ }).click()
  await page.getByRole('button', { name: 'New', exact: true }).click()
  await page.getByRole('radio', { name: 'Crochet Rope' }).click()
  await page.getByRole('button', { name: 'Create design' }).click()
  await takeBeads(page, 'DB0010')
  await touchBead(page, 2, 3)

  await menu.click()
  await page.getByRole('button', { name: 'Length, width and stitch' }).click()
  await page.getByRole('button', { name: 'Brick', exact: true }).click()
  await page.getByRole('button', { name: 'Apply' }).click()
  expect(await beadAt(page, 2, 3)).toContain('DB0010')
})
