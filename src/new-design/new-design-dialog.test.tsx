/*
 * Drives the new design dialog in a browser and checks what reaches the editor's state. Each test
 * opens the dialog on a fresh 3 by 3 grid, works it with clicks or keys, and waits for the
 * dialog's promise before it reads the new grid. Most controls are found by their translation
 * keys, which serve as their names here.
 */
import { ThemeProvider } from '@mui/material'
import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../basics/grid'
import { beginWithGrid } from '../editor/state/edit-pipeline'
import { gridProvider, openGridSize } from '../editor/state/grid-store'
import { paintCell } from '../editor/state/painting'
import { currentStitch } from '../editor/state/stitch-state'
import { connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { DialogHost } from '../ui/messages/dialog-host'
import { closeAllDialogs } from '../ui/messages/dialogs'
import { orvaneTheme } from '../ui/theme'
import { openNewDesignDialog } from './new-design-dialog'

// Dialogs, cloud and open grid outlive a single test, so they are reset before each one. The
// random name gives every test its own local cloud, and 3 rows can't be confused with the 20 that
// the dialog starts with.
beforeEach(async () => {
  closeAllDialogs()
  connectCloud(await openLocalCloud(`new-design-${Math.random()}`))
  beginWithGrid({ grid: filledGrid(3, 3) })
})

/**
 * `created` settles only when the dialog closes, so it is handed back inside an object. Returned
 * on its own, it would be awaited by the async function, and `open` would hang.
 */
async function open() {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <DialogHost />
    </ThemeProvider>,
  )
  const created = openNewDesignDialog()
  const create = () => screen.getByRole('button', { name: 'new_grid_dialog.create' }).click()
  return { screen, created, create }
}

/**
 * A function, because the stores have to be read after the design was created.
 */
const newDesign = () => ({
  ...openGridSize(),
  style: currentStitch().style,
  isLocked: currentStitch().isLocked,
})

// The columns are counted in groups of two here, so the 15 on the wheel become 30 columns in the
// grid.
test('a stitch and two taps make a design', async () => {
  const { screen, created, create } = await open()
  await screen.getByRole('radio', { name: 'Peyote 2-Drop' }).click()
  await create()
  expect(await created).toBe(true)
  expect(newDesign()).toEqual({ rows: 20, columns: 30, style: 'peyote', isLocked: false })
})

// One step up on the shape wheel leads to the round bead, and two steps on the rows wheel lead
// from 20 to 22. The columns keep their 15.
test('keys alone choose a piece, its bead and its numbers', async () => {
  const { screen, created } = await open()
  const wheel = (name: string) => screen.getByRole('spinbutton', { name })
  ;(wheel('new_grid_dialog.bead_shape').element() as HTMLElement).focus()
  await userEvent.keyboard('{ArrowUp}')
  ;(wheel('new_grid_dialog.rows').element() as HTMLElement).focus()
  await userEvent.keyboard('{ArrowUp}{ArrowUp}')
  await expect.element(wheel('new_grid_dialog.rows')).toHaveAttribute('aria-valuenow', '22')
  ;(screen.getByRole('button', { name: 'new_grid_dialog.create' }).element() as HTMLElement).focus()
  await userEvent.keyboard('{Enter}')
  expect(await created).toBe(true)
  expect(openGridSize()).toEqual({ rows: 22, columns: 15 })
  expect(gridProvider.getState().beadSize).toMatchObject({ shape: 'round', widthMm: 1.44 })
})

test('lengths turn the same numbers', async () => {
  const { screen, created, create } = await open()
  await screen.getByRole('button', { name: 'new_grid_dialog.size' }).click()
  const height = screen.getByRole('spinbutton', { name: 'new_grid_dialog.height' })
  await expect.element(height).toHaveAttribute('aria-valuetext', '3.20 new_grid_dialog.cm')
  await screen.getByRole('button', { name: 'inches' }).click()
  await expect.element(height).toHaveAttribute('aria-valuetext', '1.26"')
  ;(height.element() as HTMLElement).focus()
  await userEvent.keyboard('{ArrowDown}')
  await expect.element(height).toHaveAttribute('aria-valuetext', '1.20"')
  await create()
  await created
  expect(openGridSize()).toEqual({ rows: 19, columns: 15 })
})

// The painted cell counts as unsaved work. Cancelling the question keeps both the old grid and the
// dialog, so the same button can be pressed again and asks once more.
test('beads that are stored nowhere are not lost without a question', async () => {
  paintCell(0, 0, 0xffff0000)
  const { screen, created, create } = await open()
  await create()
  await screen.getByRole('button', { name: 'app.cancel' }).click()
  expect(openGridSize().rows).toBe(3)
  await create()
  await screen.getByRole('button', { name: 'app.create' }).click()
  expect(await created).toBe(true)
  expect(openGridSize().rows).toBe(20)
})
