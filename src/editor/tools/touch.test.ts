/*
 * Sends taps through the entry point that the keyboard uses too, and checks which tool takes them
 * and what they change. Each helper tap names a cell, which the open canvas converts to a screen
 * point and back, so the geometry is exercised along with the tools. The stores outlive a test:
 * grid, current colour and selection are reset before each one, and some other states are put back
 * by the tests that set them.
 */
import { beforeEach, expect, test } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { filledGrid, withBead } from '../../basics/grid'
import { clearPalette, paletteProvider, setCurrentColour } from '../../colour/palette/palette-state'
import { cellsWhere } from '../../stitch/cell-mask'
import { clipboardContentState, selectionToClipboardContent } from '../state/clipboard-content'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid, openGridSize } from '../state/grid-store'
import { mirrorAxisProvider, toggleMirrorAxisPick } from '../state/mirror-state'
import { clearSelection, mainSelection } from '../state/selection-store'
import { emptyCellLockProvider } from '../state/stitch-state'
import {
  eyeDropperModeProvider,
  gridLocationOperationProvider,
  setEyeDropperMode,
  setHuefindMode,
  tapToPasteMode,
} from '../state/tool-modes'
import { inactiveTutorial, tutorialModeProvider } from '../state/tutorial-mode'
import { glowingBead } from '../view/bead-glow'
import { openCanvas, openLegend } from '../view/open-canvas'
import { gridFrameProvider } from '../view/uncovered-part'
import { gridRotationProvider } from '../view/view-transform'
import { tapGridAt } from './tools'

const red = 0xffff0000
const blue = 0xff1a2129

/** Blue beads around an empty cell in the middle. */
beforeEach(() => {
  beginWithGrid({ grid: withBead(filledGrid(5, 5, blue), 2, 2, 0) })
  setCurrentColour(red)
  clearSelection()
})

function tap(row: number, column: number): void {
  const canvas = openCanvas()
  // The origin matters only for a star, which may show a cell on several pins. A cell outside the
  // grid has no bead, so callers must name cells that exist.
  tapGridAt(canvas.gridToScreen(canvas.beadOf({ row, column }, { x: 0, y: 0 })!))
}

const painted = () =>
  openGrid().flatMap((cells, row) =>
    [...cells].flatMap((colour, column) => (colour === red ? [[row, column]] : [])),
  )
/**
 * Row plus column below 2 gives three cells: (0, 0), (0, 1) and (1, 0).
 */
const selectCorner = () =>
  mainSelection.setState({ selectedCells: cellsWhere(5, 5, (row, column) => row + column < 2) })

test('the tool of the moment takes the touch, and the next one paints', () => {
  tutorialModeProvider.setState({ isActive: true })
  tap(1, 1)
  tutorialModeProvider.setState(inactiveTutorial)

  selectCorner()
  tap(4, 4)
  expect(mainSelection.getState().selectedCells.size).toBe(0)

  gridLocationOperationProvider.setState('removeRow')
  tap(4, 4)
  expect(openGridSize().rows).toBe(4)

  toggleMirrorAxisPick()
  tap(1, 3)
  expect(mirrorAxisProvider.getState()).toEqual({ cell: { row: 1, column: 3 }, awaitsTap: false })

  // Four taps so far and no red bead, because a tool used up each of them. The fifth finds none
  // waiting and paints.
  expect(painted()).toEqual([])
  tap(1, 3)
  expect(painted()).toEqual([[1, 3]])
})

test('copied beads are pasted around the touch, before anything else that a touch could mean', () => {
  // Only one cell is red, so its copy is easy to find. The corner stays selected and the tap lies
  // outside it, but paste ranks before selectedBeads and takes the touch.
  beginWithGrid({ grid: withBead(filledGrid(5, 5), 0, 0, red) })
  selectCorner()
  clipboardContentState.setState(selectionToClipboardContent(), true)
  tapToPasteMode.setState(true)
  tap(3, 3)
  expect(painted()).toEqual([
    [0, 0],
    [3, 3],
  ])
  expect(tapToPasteMode.getState()).toBe(false)
})

test('the eye dropper takes one colour; while colours are sought it stays', () => {
  setEyeDropperMode(true)
  tap(0, 0)
  expect(paletteProvider.getState().current).toBe(blue)
  expect(eyeDropperModeProvider.getState()).toBe(false)
  setHuefindMode(true)
  tap(2, 2)
  // The middle cell is empty, so the colour taken is 0.
  expect(paletteProvider.getState().current).toBe(0)
  expect(eyeDropperModeProvider.getState()).toBe(true)
  setHuefindMode(false)
})

test('a colour of the legend is taken and glows where it stands, also beside a turned grid', () => {
  gridFrameProvider.setState({ width: 304, height: 600 })
  gridRotationProvider.setState(1)
  const [{ left, top, width, height }] = openLegend()
  tapGridAt({ x: left + width - 1, y: top + height / 2 })
  expect(paletteProvider.getState().current).toBe(blue)
  // The glow is stored in grid coordinates before rotation, so it is converted to the screen to
  // compare heights.
  const glow = openCanvas().gridToScreen(glowingBead.getState()!)
  expect(glow.y).toBeCloseTo(top + height / 2)
  gridRotationProvider.setState(0)
})

test('a locked shape gets neither beads around it nor holes', () => {
  emptyCellLockProvider.setState(true)
  tap(2, 2)
  clearPalette()
  // With the palette cleared, the tapped bead turns opaque white instead of 0, which would be a
  // hole.
  tap(0, 0)
  expect([openGrid()[2][2], openGrid()[0][0]]).toEqual([0, opaqueWhite])
  emptyCellLockProvider.setState(false)
})
