/*
 * Checks that tools switch each other off when they compete for the open panel or the next touch.
 * The tests change the mode stores and then read which modes are still on, so they exercise the
 * subscriptions that importing the tool list sets up. These stores are shared by the whole module,
 * so a reset runs before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { cellsWhere } from '../../stitch/cell-mask'
import { startLayoutEditing } from '../state/layout-edit-store'
import { mirrorAxisProvider, toggleMirrorAxisPick } from '../state/mirror-state'
import { endUnfinishedTools } from '../state/open-design'
import { togglePaletteEdit } from '../state/palette-edit-store'
import { repeatToolProvider, toggleRepeatTool } from '../state/repeat-tool'
import { mainSelection } from '../state/selection-store'
import { starToolbarVisibleProvider } from '../state/star-lens'
import { currentStitch } from '../state/stitch-state'
import * as modes from '../state/tool-modes'
import { activeToolbarProvider, closeActiveToolbar } from './tools'

const openPanel = activeToolbarProvider.getState
const everything = { rows: 2, columns: 2 }

beforeEach(() => {
  // This ends one tool, the one whose panel is open, so modes that can be on beside it are reset
  // separately.
  closeActiveToolbar()
  modes.setEyeDropperMode(false)
  modes.fillModeProvider.setState(false)
  modes.setPanMode(true)
})

test('one panel at a time: a tool that opens puts the one before it away', () => {
  starToolbarVisibleProvider.setState(true)
  modes.mirrorToolbarOpenProvider.setState(true)
  expect([openPanel(), starToolbarVisibleProvider.getState()]).toEqual(['mirror', false])
  const before = currentStitch()
  startLayoutEditing()
  expect([openPanel(), modes.mirrorToolbarOpenProvider.getState()]).toEqual(['layoutEditing', false])
  togglePaletteEdit()
  // Layout editing was displaced here, and the stitch is the same as before it began.
  expect([openPanel(), currentStitch()]).toEqual(['paletteEditing', before])
  // Filling can be on beside an open panel, so palette editing stays.
  modes.fillModeProvider.setState(true)
  expect(openPanel()).toBe('paletteEditing')
  endUnfinishedTools()
  expect(openPanel()).toBe('none')
})

test('the view moves again after selecting, if it did before', () => {
  modes.setSelectMode(true)
  expect([openPanel(), modes.panModeProvider.getState()]).toEqual(['selection', false])
  mainSelection.setState({ selectedCells: cellsWhere(everything.rows, everything.columns, () => true) })
  modes.setSelectMode(false)
  expect(modes.panModeProvider.getState()).toBe(true)
  expect(mainSelection.getState().selectedCells.size).toBe(0)

  // Panning is already off before selecting, so closing must not switch it on. This time select
  // mode ends through the tool's turnOff instead of a direct call.
  modes.setPanMode(false)
  modes.setSelectMode(true)
  closeActiveToolbar()
  expect([openPanel(), modes.panModeProvider.getState()]).toEqual(['none', false])
})

test.each([
  ['filling', () => modes.fillModeProvider.setState(true), ['fill']],
  ['picking a colour', () => modes.setEyeDropperMode(true), ['eyeDropper']],
  ['finding beads', () => modes.setHuefindMode(true), ['eyeDropper', 'huefind']],
  ['selecting', () => modes.setSelectMode(true), ['select']],
  ['no longer finding beads', () => modes.setHuefindMode(false), ['select']],
])('%s leaves no other tool on that a touch could mean', (_, change, expected) => {
  // Both modes have been switched on before the change, so the last row also shows that ending
  // bead finding leaves select mode alone.
  modes.setHuefindMode(true)
  modes.setSelectMode(true)
  change()
  const isOn = {
    fill: modes.fillModeProvider.getState(),
    eyeDropper: modes.eyeDropperModeProvider.getState(),
    huefind: modes.huefindModeProvider.getState(),
    select: modes.selectModeProvider.getState(),
  }
  // The names come out in the order of the keys above, which is why eyeDropper stands before
  // huefind in the expected list.
  expect(Object.entries(isOn).flatMap(([mode, on]) => (on ? [mode] : []))).toEqual(expected)
})

/** The tools that wait for a touch, except for the selection. */
const activeTouchTools = () => {
  const isOn = {
    fill: modes.fillModeProvider.getState(),
    eyeDropper: modes.eyeDropperModeProvider.getState(),
    repeat: repeatToolProvider.getState().repeatSelecting,
    line: modes.gridLocationOperationProvider.getState() !== null,
    mirrorAxis: mirrorAxisProvider.getState().awaitsTap,
    paste: modes.tapToPasteMode.getState(),
  }
  return Object.entries(isOn).flatMap(([tool, on]) => (on ? [tool] : []))
}

test('the tool that was asked for last has the next touch, and no other waits behind it', () => {
  modes.fillModeProvider.setState(true)
  toggleRepeatTool()
  expect(activeTouchTools()).toEqual(['repeat'])
  modes.gridLocationOperationProvider.setState('insertRow', true)
  expect(activeTouchTools()).toEqual(['line'])
  toggleMirrorAxisPick()
  modes.setEyeDropperMode(true)
  expect(activeTouchTools()).toEqual(['eyeDropper'])

  // Select mode needs both panel and touch, which ends repeat. Paste names selection as its
  // parent, so it can wait for a touch while select mode stays on, and it ends when select mode
  // does.
  toggleRepeatTool()
  modes.setSelectMode(true)
  modes.tapToPasteMode.setState(true)
  expect(activeTouchTools()).toEqual(['paste'])
  modes.setSelectMode(false)
  expect(activeTouchTools()).toEqual([])
})
