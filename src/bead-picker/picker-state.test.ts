/*
 * Checks the picker's state functions without drawing anything: a state comes from startPicker, is
 * changed by spreading or by another function, and is then applied or read. The palette and the
 * stock are shared by the whole module, so tests that depend on them set them first. No test calls
 * leavePicker, so no ticks carry over from one test to the next.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { publishStock } from '../colour/colour-sources'
import { paletteProvider, setPaletteColours } from '../colour/palette/palette-state'
import { applyPickedColour, openTab, recolourPicker, startPicker, tickedBeads, toggled } from './picker-state'

const gunmetal = 0xff31323a
const blueIris = 0xff1a2129
const black = 0xff080808

beforeAll(registerBuiltInBeadColours)

test('a chosen colour joins the palette, takes one of its places, or replaces a colour of the design', () => {
  const replaceInDesign = vi.fn()
  const choose = (opening: Parameters<typeof startPicker>[0]) => {
    // Resets the shared palette, so that each call starts from the same two entries.
    setPaletteColours([0, gunmetal])
    applyPickedColour({ ...startPicker(opening), colour: blueIris }, opening)
    return paletteProvider.getState()
  }
  expect(choose({})).toEqual({ colours: [0, gunmetal, blueIris], current: blueIris })
  // The entry at index 1, gunmetal, gives way to the new colour and the palette keeps its length.
  expect(choose({ paletteIndex: 1 }).colours).toEqual([0, blueIris])
  expect(replaceInDesign).not.toHaveBeenCalled()
  // With both a target and an index, the target wins: the bead is appended and index 1 keeps
  // gunmetal.
  expect(choose({ replaceTarget: gunmetal, paletteIndex: 1, replaceInDesign })).toEqual({
    colours: [0, gunmetal, blueIris],
    current: blueIris,
  })
  expect(replaceInDesign.mock.calls).toEqual([[gunmetal, blueIris]])
})

test('a bead to replace stays the same bead when the user gives it another colour', () => {
  const replaceInDesign = vi.fn()
  const opening = { replaceTarget: gunmetal, replaceInDesign }
  const recoloured = recolourPicker(startPicker(opening), new Map([[gunmetal, 0xff445566]]))
  // The opening still names gunmetal, but the target is read from the state, which recolourPicker
  // has moved to 0xff445566.
  applyPickedColour({ ...recoloured, colour: black }, opening)
  expect(replaceInDesign.mock.calls).toEqual([[0xff445566, black]])
})

test('another tab forgets ticks and search; Custom begins with the colour that the picker was opened with', () => {
  const opening = { initialColor: gunmetal }
  const searched = { ...startPicker(opening), colour: black, ticked: new Set(['DB0001']) }
  expect(openTab(searched, 'toho', opening)).toMatchObject({ colour: black, ticked: new Set() })
  expect(openTab(searched, 'custom', opening).colour).toBe(gunmetal)
})

test('of several own beads without a code only the ticked one is taken', () => {
  const bead = { name: 'Found', brand: 'Czech', size: '11/0', totalBeadCount: 0 }
  publishStock([
    { ...bead, id: '1', colorValue: gunmetal },
    { ...bead, id: '2', colorValue: black },
  ])
  const personal = openTab(startPicker({}), 'personal', {})
  // Neither bead has a code, so the tick relies on the id as the key.
  const ticked = toggled(personal.ticked, '2')
  expect(tickedBeads({ ...personal, ticked }).map((found) => found.colour)).toEqual([black])
})
