/*
 * Exercises the drawer in a real browser page, from the tap on a row to the change in the grid and
 * the stitch. Every test starts from a loom piece of 10 rows and 12 columns that is red all over,
 * set before each test, and reaches the drawer through openChanger. The tests then read the
 * editor's stores directly, and await the promise of the drawer where its closing matters.
 */
import { ThemeProvider } from '@mui/material'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { DialogHost } from '../../ui/messages/dialog-host'
import { closeAllDialogs } from '../../ui/messages/dialogs'
import { orvaneTheme } from '../../ui/theme'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid, openGridSize } from '../state/grid-store'
import { currentStitch, restoreStitch, stitchOf } from '../state/stitch-state'
import { undo } from '../state/undo-steps'
import { openAppDrawer } from './app-drawer'

const red = 0xffff0000

beforeAll(async () => connectCloud(await openLocalCloud('drawer')))
beforeEach(() => {
  closeAllDialogs()
  restoreStitch(stitchOf('loom', null))
  beginWithGrid({ grid: filledGrid(10, 12, red) })
})

async function openChanger() {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <DialogHost />
    </ThemeProvider>,
  )
  // Not awaited, because the promise settles only once the drawer has closed, and the test still
  // has to work inside it.
  const closed = openAppDrawer()
  await screen.getByRole('button', { name: 'drawer.change_stitch_preserve_pattern' }).click()
  const apply = screen.getByRole('button', { name: 'app.apply' })
  return { screen, closed, apply }
}

test('another stitch and size keep the beads, and are one step to undo', async () => {
  const { screen, apply, closed } = await openChanger()
  // Without an exact match the name would also fit the Peyote 2D button.
  await screen.getByRole('button', { name: 'Peyote', exact: true }).click()
  await screen.getByRole('button', { name: 'Peyote 2D' }).click()
  await screen.getByRole('textbox', { name: 'drawer.rows' }).fill('14')
  await apply.click()
  await closed
  expect(openGridSize()).toEqual({ rows: 14, columns: 12 })
  // Row 9, column 11 is the last bead of the old 10 by 12 grid, so red there shows that the beads
  // stayed while four rows were added.
  expect([openGrid()[9][11], currentStitch().layout?.segments[0].pattern.groupSize]).toEqual([red, 2])
  undo()
  expect([openGridSize().rows, currentStitch().style]).toEqual([10, 'loom'])
})

test('an earring that would end painted beads asks first', async () => {
  const { screen, apply, closed } = await openChanger()
  await screen.getByRole('tab', { name: 'Earrings' }).click()
  await expect.element(apply).toBeDisabled()
  await screen.getByRole('button', { name: 'R-Leaf' }).click()
  await screen.getByRole('textbox').fill('40')
  // Enter in the size field applies as the button does, so the question is already open for the
  // next line.
  await userEvent.keyboard('{Enter}')
  await screen.getByRole('button', { name: 'app.cancel' }).click()
  expect(currentStitch().style).toBe('loom')
  // The refusal left the drawer open, so the same choice can be applied again.
  await apply.click()
  await screen.getByRole('button', { name: 'app.create' }).click()
  await closed
  expect(openGridSize().columns).toBe(31)
  expect(currentStitch().layout?.variant).toBe('russianLeafEarring')
})

test('a size that was typed stays for the earrings that it can be meant for', async () => {
  const { screen } = await openChanger()
  await screen.getByRole('tab', { name: 'Earrings' }).click()
  const size = screen.getByRole('textbox')
  await size.fill('7')
  // The order matters: 7 survives from Triangle to Leaf, R-Leaf replaces it with 15, and the way
  // back to Leaf gives 5 because the typed 7 is gone by then.
  for (const [form, shown] of [
    ['Triangle', '7'],
    ['Leaf', '7'],
    ['R-Leaf', '15'],
    ['Leaf', '5'],
  ]) {
    await screen.getByRole('button', { name: form, exact: true }).click()
    await expect.element(size).toHaveValue(shown)
  }
})

test('a cleared pattern closes the drawer', async () => {
  const { screen, closed } = await openChanger()
  await screen.getByRole('button', { name: 'drawer.clear_pattern.title' }).click()
  await screen.getByRole('button', { name: 'app.clear' }).click()
  await closed
  expect(openGrid()[0][0]).toBe(0)
})
