/*
 * Checks the rules that tie the tools together: one open panel at a time, the pan mode restored
 * after selecting, and no two competing touch tools. The tests change the real shared stores and
 * read them back, so each one starts from a state that beforeEach sets.
 */
import { beforeEach, expect, test } from 'vitest'
import { cellsWhere } from '../../stitch/cell-mask'
import { activeToolbarProvider, closeActiveToolbar } from './active-tool-panel'
import { startLayoutEditing } from './layout-edit-store'
import { endUnfinishedTools } from './open-design'
import { togglePaletteEdit } from './palette-edit-store'
import { mainSelection } from './selection-store'
import { starToolbarVisibleProvider } from './star-lens'
import { currentStitch } from './stitch-state'
import * as modes from './tool-modes'

/**
 * The store's own getter, so each call reads the present panel and not the one at import time.
 */
const openPanel = activeToolbarProvider.getState
const everything = { rows: 2, columns: 2 }

// The stores keep their values between tests. Pan ends up on, which the selection test relies on.
beforeEach(() => {
  closeActiveToolbar()
  modes.setEyeDropperMode(false)
  modes.setFillMode(false)
  modes.setPanMode(true)
})

test('one panel at a time: a tool that opens puts the one before it away', () => {
  starToolbarVisibleProvider.setState(true)
  modes.mirrorToolbarOpenProvider.setState(true)
  expect([openPanel(), starToolbarVisibleProvider.getState()]).toEqual(['mirror', false])
  // Taken before layout editing starts; switching to the palette must cancel that editing and give
  // this stitch back.
  const before = currentStitch()
  startLayoutEditing()
  expect([openPanel(), modes.mirrorToolbarOpenProvider.getState()]).toEqual(['layoutEditing', false])
  togglePaletteEdit()
  expect([openPanel(), currentStitch()]).toEqual(['paletteEditing', before])
  // Filling has no panel of its own, so the palette panel stays open.
  modes.setFillMode(true)
  expect(openPanel()).toBe('paletteEditing')
  endUnfinishedTools()
  expect(openPanel()).toBe('none')
})

test('the view moves again after selecting, if it did before', () => {
  modes.setSelectMode(true)
  expect([openPanel(), modes.panModeProvider.getState()]).toEqual(['selection', false])
  // Selects all four cells, to show that leaving the mode also empties the selection.
  mainSelection.setState({ selectedCells: cellsWhere(everything.rows, everything.columns, () => true) })
  modes.setSelectMode(false)
  expect(modes.panModeProvider.getState()).toBe(true)
  expect(mainSelection.getState().selectedCells.size).toBe(0)

  // The opposite start: pan was off before selecting, so it has to stay off, even when the mode is
  // ended by closing the panel.
  modes.setPanMode(false)
  modes.setSelectMode(true)
  closeActiveToolbar()
  expect([openPanel(), modes.panModeProvider.getState()]).toEqual(['none', false])
})

// Huefind counts as two modes in the expected lists, because it needs the eye dropper on as well.
test.each([
  ['filling', () => modes.setFillMode(true), ['fill']],
  ['picking a colour', () => modes.setEyeDropperMode(true), ['eyeDropper']],
  ['finding beads', () => modes.setHuefindMode(true), ['eyeDropper', 'huefind']],
  ['selecting', () => modes.setSelectMode(true), ['select']],
  ['no longer finding beads', () => modes.setHuefindMode(false), ['select']],
])('%s leaves no other tool on that a touch could mean', (_, change, expected) => {
  // Each case begins with Huefind replaced by selecting. The last case shows that switching
  // Huefind off again does not disturb the selection mode.
  modes.setHuefindMode(true)
  modes.setSelectMode(true)
  change()
  const isOn = {
    fill: modes.fillModeProvider.getState(),
    eyeDropper: modes.eyeDropperModeProvider.getState(),
    huefind: modes.huefindModeProvider.getState(),
    select: modes.selectModeProvider.getState(),
  }
  // Keeps the names of the modes that are on, in the order written above, so the expected lists
  // must use that order.
  expect(Object.entries(isOn).flatMap(([mode, on]) => (on ? [mode] : []))).toEqual(expected)
})
