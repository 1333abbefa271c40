/*
 * Renders the design and the scratch panel together in a real browser and works them with fingers
 * and button clicks. The stores live outside React, so they are filled before each test, and
 * `show` then renders from them. Its helpers turn a row and column into a point on the page, which
 * the touches use. Buttons are found by their translation keys, which appear here as the
 * accessible names.
 */
import { Box, ThemeProvider } from '@mui/material'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { cellsWhere } from '../../stitch/cell-mask'
import { orvaneTheme } from '../../ui/theme'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid } from '../state/grid-store'
import { mainSelection } from '../state/selection-store'
import { mirrorToolbarOpenProvider } from '../state/tool-modes'
import type { CanvasGeometry } from '../view/canvas-geometry'
import { EditorGridView } from '../view/editor-grid-view'
import { openCanvas } from '../view/open-canvas'
import { type Finger, touch } from '../view/real-fingers.fixture'
import { showGridView } from '../view/view-transform'
import {
  createBlankScratch,
  pasteIntoScratch,
  scratchGridProvider,
  scratchPaneVisible,
  scratchSelectionProvider,
} from './scratch-grid-store'
import { floatScratchPane, scratchPaneProvider, setScratchPaneMode, showScratchPane } from './scratch-pane'
import { ScratchPanel } from './scratch-panel'
import { scratchCanvas } from './scratch-view'

const red = 0xffff0000

// The order counts: the blank grid must exist before a bead can be pasted into it. The bead at row
// 1, column 2 is the one that the first test lifts. `showScratchPane` also resets the pane to
// docked and turns select mode off.
beforeEach(() => {
  beginWithGrid({ grid: filledGrid(10, 10) })
  showGridView({ x: 0, y: 180, scale: 16 })
  createBlankScratch(4, 4, 'loom', null)
  pasteIntoScratch([{ row: 1, column: 2, colour: red }])
  showScratchPane()
})

async function show() {
  // The panel places itself on the grid lines named `canvas`, so this box has to declare that
  // area. The design sits in the same cell, beneath the panel.
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <Box sx={{ position: 'fixed', inset: 0, display: 'grid', gridTemplateAreas: '"canvas"' }}>
        <Box sx={{ gridArea: 'canvas', position: 'relative' }}>
          <EditorGridView />
        </Box>
        <ScratchPanel />
      </Box>
    </ThemeProvider>,
  )
  const frame = (name: string) => screen.getByRole('application', { name }).element()
  /** The position of a bead on the page. */
  const place = (canvas: CanvasGeometry, name: string, row: number, column: number): Finger => {
    const { left, top, width, height } = frame(name).getBoundingClientRect()
    // The result is an offset from the centre of the canvas, so half the frame's size is added
    // below. With a frame at left 100 and 200 wide, an x of −20 lands at 180 on the page.
    const { x, y } = canvas.gridToScreen(canvas.beadOf({ row, column }, { x: 0, y: 0 })!)
    return [left + width / 2 + x, top + height / 2 + y]
  }
  return {
    screen,
    // The canvas and its frame are looked up at each call, since floating the pane mounts a new
    // one.
    onScratch: (row: number, column: number) => place(scratchCanvas(), 'clipboard.title', row, column),
    onDesign: (row: number, column: number) => place(openCanvas(), 'canvas.name', row, column),
  }
}

test.each([
  ['in the window', true],
  ['in the pane, which then gives way', false],
])('a finger selects beads %s, lifts them and lays them into the design', async (_, isFloating) => {
  const { screen, onScratch, onDesign } = await show()
  // Floating starts in arrange mode, where fingers move the window. The switch back to `grid` lets
  // them reach the beads.
  if (isFloating) {
    floatScratchPane()
    setScratchPaneMode('grid')
  }
  await screen.getByRole('button', { name: 'clipboard.button.select' }).click()
  // Each call gives the fingers now on the screen, and an empty call lifts them. The drag from (0,
  // 1) to (2, 3) passes over the red bead at (1, 2).
  await touch(onScratch(0, 1))
  await touch(onScratch(2, 3))
  await touch()
  expect(scratchSelectionProvider.getState().has(1, 2)).toBe(true)

  await touch(onScratch(1, 2))
  // The finger rests on the selected bead before it moves, so that the gesture lifts the bead
  // instead of starting another selection.
  await new Promise((resolve) => setTimeout(resolve, 300))
  await touch(onDesign(8, 4))
  await touch()
  expect(openGrid()[8][4]).toBe(red)
})

test('the window follows fingers, but never leaves the design', async () => {
  const { screen } = await show()
  await screen.getByRole('button', { name: 'clipboard.button.move' }).click()
  // Read after the click, because floating the pane replaces its rect with the initial one.
  const { rect } = scratchPaneProvider.getState()
  await touch([60, 140])
  await touch([90, 170])
  const moved = scratchPaneProvider.getState().rect
  expect([moved.left - rect.left, moved.top - rect.top]).toEqual([30, 30].map((way) => expect.closeTo(way)))
  // Far to the right the window stops with 112 pixels in view, the upper limit of what
  // `keptInView` demands. Its width must not change on the way.
  await touch([900, 170])
  await touch()
  expect(scratchPaneProvider.getState().rect).toMatchObject({
    left: window.innerWidth - 112,
    width: rect.width,
  })
})

test('on a phone that lies on its side the pane makes room for the panel of a tool, and comes back after it', async () => {
  // Kept from before the change of viewport, so that the last line can restore the size for later
  // tests.
  const { innerWidth, innerHeight } = window
  await page.viewport(800, 360)
  const { screen } = await show()
  const close = screen.getByRole('button', { name: 'app.close' })
  // Waits until the resized layout has settled with the whole button in view. The store checks
  // below do not wait, as the subscriptions run at once.
  await expect.element(close).toBeInViewport({ ratio: 1 })
  mirrorToolbarOpenProvider.setState(true)
  expect(scratchPaneVisible.getState()).toBe(false)
  mirrorToolbarOpenProvider.setState(false)
  expect(scratchPaneVisible.getState()).toBe(true)
  await page.viewport(innerWidth, innerHeight)
})

test('copied beads can be taken back until something else changes', async () => {
  const { screen } = await show()
  beginWithGrid({ grid: filledGrid(10, 10, red) })
  mainSelection.setState({ selectedCells: cellsWhere(10, 10, (row, column) => row === 0 && column < 2) })
  await screen.getByRole('button', { name: 'clipboard.button.copy_from_main' }).click()
  // Counts in the first row only, so the red bead from the setup, which lies in row 1, does not
  // disturb the count. The copy brings 2, and undoing it returns to 0.
  const beads = () => [...scratchGridProvider.getState()!.grid[0]].filter((colour) => colour === red).length
  expect(beads()).toBe(2)
  await screen.getByRole('button', { name: 'clipboard.undo' }).click()
  expect(beads()).toBe(0)
  await expect.element(screen.getByRole('button', { name: 'clipboard.undo' })).not.toBeInTheDocument()
})
