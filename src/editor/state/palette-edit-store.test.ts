/*
 * Checks what hue shifts, generated palettes, swaps and merges do to the grid, the palette strip,
 * the bead in hand and the undo history. The stores are shared by all tests, so each test first
 * gets the same four-cell row, strip and fresh snapshot. Results are mostly read from the first
 * three cells, since the fourth is empty. From the snapshot's red, bronze, crystal, a shift to 60
 * gives bronze, red, crystal, and one to 180 gives aqua, crystal, bronze.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { gridFrom } from '../../basics/grid'
import { letterTable } from '../../colour/bead-letters'
import { registerBuiltInBeadColours } from '../../colour/colour-database'
import { resetColorOrder, setColorOrderFromList } from '../../colour/colour-order'
import { publishStock } from '../../colour/colour-sources'
import { paletteProvider, setCurrentColour } from '../../colour/palette/palette-state'
import { usedGridColours } from '../../colour/used-colours'
import { beginWithGrid } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { paintCells } from './painting'
import * as edit from './palette-edit-store'
import { redo, undo } from './undo-steps'

const unlisted = 0xff123456
const [red, bronze, crystal, aqua] = [0xff8b0000, 0xffcd7f32, 0xffe6e6fa, 0xff00ced1]
const design = gridFrom([[red, bronze, crystal, 0]])
const colours = () => [...openGrid()[0]].slice(0, 3)
const undoSteps = () => gridProvider.getState().history.undo.length
const state = edit.paletteEditProvider.getState

beforeAll(registerBuiltInBeadColours)

beforeEach(() => {
  // Closes a session that an earlier test left open, because the toggle below would otherwise end
  // it instead of starting one. The toggle comes last: it takes its snapshot from the palette and
  // grid set before it.
  edit.endPaletteEdit()
  edit.paletteEditSource.setState('preciosa')
  paletteProvider.setState({ colours: [0, red], current: red })
  beginWithGrid({ grid: design })
  edit.togglePaletteEdit()
})

test('the design follows the slider, and all of it is one undo step', () => {
  for (const hue of [60, 120, 180]) edit.setCurrentHue(hue)
  expect(colours()).toEqual([aqua, crystal, bronze])
  edit.applyHueShift(60)
  expect([colours(), undoSteps()]).toEqual([[bronze, red, crystal], 1])
  // The old strip [0, red] becomes [0, bronze], then the grid's colours follow without duplicates.
  // Bronze is in hand because it replaces red.
  expect(paletteProvider.getState()).toEqual({ colours: [0, bronze, red, crystal], current: bronze })

  // This slide passes through 180 but ends on the beads it began with, so it adds no undo step.
  edit.setCurrentHue(180)
  edit.applyHueShift(60)
  expect([colours(), undoSteps()]).toEqual([[bronze, red, crystal], 1])
  edit.resetPaletteEdit()
  expect([openGrid(), undoSteps()]).toEqual([design, 2])
})

test('a hue that is put back gives every colour back, also those that are not in stock', () => {
  publishStock([
    { id: '1', code: '1', name: 'Aqua', brand: 'Found', size: '11/0', colorValue: aqua, totalBeadCount: 1 },
  ])
  edit.paletteEditSource.setState('inventory')
  beginWithGrid({ grid: gridFrom([[unlisted, bronze]]) })
  edit.refreshPaletteSnapshot()
  const { referenceHue } = state()
  edit.applyHueShift(180)
  // The slider has whole degrees, so the rounded reference hue counts as the starting position.
  // There each colour maps to itself without a search among the beads, which is how a colour
  // outside the stock can return.
  edit.applyHueShift(Math.round(referenceHue))
  expect([...openGrid()[0]]).toEqual([unlisted, bronze])
})

test('colours that were only tried leave neither the strip nor the letters changed', () => {
  setColorOrderFromList(usedGridColours(openGrid()))
  // The snapshot also stores the colour order, and recolouring derives the new order from that
  // stored one. It must therefore be taken after the order is set.
  edit.refreshPaletteSnapshot()
  const letters = () => [...letterTable(openGrid())]
  for (const hue of [60, 180, 60]) edit.applyHueShift(hue)
  const straight = letters()
  for (const hue of [120, 180, 300, 60]) edit.setCurrentHue(hue)
  edit.applyHueShift(60)
  expect(letters()).toEqual(straight)
  edit.resetPaletteEdit()
  expect(paletteProvider.getState()).toEqual({ colours: [0, red, bronze, crystal], current: red })
  resetColorOrder()
})

test('after an undo, shifts begin with the colours that came back', () => {
  edit.applyHueShift(180)
  undo()
  expect(openGrid()).toBe(design)
  // The undo took a new snapshot, so this shift starts from red, bronze, crystal again and gives
  // the same beads as the first.
  edit.applyHueShift(180)
  expect(colours()).toEqual([aqua, crystal, bronze])
})

test('a bead that is taken between two trials stays in hand', () => {
  const green = 0xff123456
  edit.applyHueShift(60)
  // The strip is now [0, bronze, red, crystal], and its third entry, red, stands for bronze. At
  // 180 bronze becomes crystal, the second cell, so crystal must then be in hand.
  const [, , forBronze] = paletteProvider.getState().colours
  setCurrentColour(forBronze)
  edit.applyHueShift(180)
  expect(paletteProvider.getState().current).toBe(colours()[1])
  // Green replaces no colour of the snapshot, so the next shift has nothing to exchange it for.
  paletteProvider.setState(({ colours }) => ({ colours: [...colours, green], current: green }))
  edit.applyHueShift(60)
  expect(paletteProvider.getState().current).toBe(green)
})

test('each undo takes a trial out of the strip and out of the hand; beads put there since stay', () => {
  const added = 0xff123456
  const strips = [paletteProvider.getState()]
  for (const hue of [60, 180]) {
    edit.applyHueShift(hue)
    strips.push(paletteProvider.getState())
  }
  paletteProvider.setState(({ colours }) => ({ colours: [...colours, added] }))
  // The first undo leads back to [0, bronze, red, crystal] with bronze in hand, the second to [0,
  // red] with red. The added bead stays at the end both times.
  for (const { colours, current } of [strips[1], strips[0]]) {
    undo()
    expect(paletteProvider.getState()).toEqual({ colours: [...colours, added], current })
  }
  redo()
  expect(paletteProvider.getState()).toEqual({ ...strips[1], colours: [...strips[1].colours, added] })
})

test('a generated palette gives every colour a bead of its own', () => {
  edit.paletteEditSource.setState('miyuki')
  edit.switchPaletteEditMode()
  const [palette] = state().generatedPalettes
  edit.applyHarmonyPalette(palette)
  expect([new Set(colours()).size, undoSteps()]).toEqual([3, 1])
  // The mode outlives the session, so it is switched back for the tests that follow.
  edit.switchPaletteEditMode()
})

test('a swap waits for its second colour and leaves the mode as it found it', () => {
  expect(edit.pickPaletteColour(bronze)).toBe(false)
  edit.startPaletteOperation('swap', red)
  // An empty cell is consumed as a touch, but the swap keeps waiting with red as its first colour.
  expect([edit.pickPaletteColour(0), state().firstSelectedColor]).toEqual([true, red])
  edit.pickPaletteColour(bronze)
  expect([colours(), state().active]).toEqual([[bronze, red, crystal], true])

  edit.endPaletteEdit()
  // Started outside a session, the merge has no snapshot, so the editor becomes inactive again
  // once it is done.
  edit.startPaletteOperation('merge', red)
  edit.pickPaletteColour(crystal)
  expect([colours(), state().active]).toEqual([[bronze, crystal, crystal], false])
  edit.startPaletteOperation('merge', bronze)
  edit.pickPaletteColour(bronze)
  expect([colours(), state().active]).toEqual([[bronze, crystal, crystal], false])
})

test('beads of a trial leave the strip with it, also when some of the old ones were painted over', () => {
  const before = paletteProvider.getState()
  // Red covers the only bronze bead, while the snapshot still lists bronze. The two undos below
  // take back the shift and then this painting; aqua must be gone from the strip afterwards.
  paintCells([{ row: 0, column: 1 }])
  edit.applyHueShift(180)
  undo()
  undo()
  expect(paletteProvider.getState()).toEqual({ ...before, colours: [...before.colours, bronze] })
})
