/*
 * Checks how the palette store changes when colours are added, replaced, removed or taken from a
 * grid, and which colour is selected afterwards.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { gridFrom } from '../../basics/grid'
import { registerBuiltInBeadColours } from '../colour-database'
import {
  addColorToPalette,
  clearPalette,
  paletteProvider,
  removePaletteColor,
  replacePaletteEntryAt,
  setCurrentColour,
  setPaletteColours,
  syncPaletteWithGrid,
} from './palette-state'

const gunmetal = 0xff31323a
const blueIris = 0xff1a2129
const red = 0xff8b0000

beforeAll(registerBuiltInBeadColours)
// All tests share one store, so each begins with only the eraser.
beforeEach(clearPalette)

test('a colour is added to the palette once, as its nearest bead', () => {
  // The first colour differs from gunmetal by one step of blue and becomes that bead. The second
  // call then finds it in the palette.
  expect([addColorToPalette(0xff31323b), addColorToPalette(gunmetal)]).toEqual([gunmetal, gunmetal])
  expect(paletteProvider.getState().colours).toEqual([0, gunmetal])
})

test.each([
  ['a bead gives way', 1, blueIris, [0, blueIris, red]],
  ['a bead that is there already moves', 1, red, [0, red]],
  ['the eraser stays', 0, blueIris, [0, blueIris, gunmetal, red]],
  ['nothing is there', 7, blueIris, [0, gunmetal, red]],
])('when an entry is replaced, %s', (_, index, colour, colours) => {
  setPaletteColours([0, gunmetal, red])
  replacePaletteEntryAt(index, colour)
  expect(paletteProvider.getState().colours).toEqual(colours)
})

test('the current colour follows a replacement, and a removed one selects its neighbour before the eraser', () => {
  setPaletteColours([0, gunmetal])
  setCurrentColour(gunmetal)
  replacePaletteEntryAt(1, red)
  expect(paletteProvider.getState().current).toBe(red)
  // Red is there already and keeps its place and selection; only blue iris is appended.
  syncPaletteWithGrid(gridFrom([[blueIris, 0, red]]))
  expect(paletteProvider.getState()).toEqual({ colours: [0, red, blueIris], current: red })
  // Removing red from index 1 selects blue iris, which moves up to that index. Removing that as
  // well leaves only the eraser.
  for (const current of [blueIris, 0]) {
    removePaletteColor(paletteProvider.getState().current)
    expect(paletteProvider.getState().current).toBe(current)
  }
})
