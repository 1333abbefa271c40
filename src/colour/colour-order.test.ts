/*
 * Checks how colours are counted, ordered and lettered, and how a draft of the order is sorted and
 * rearranged. The order lives in a shared store, so it is reset before each test. The draft
 * functions return new drafts instead and leave the store alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { gridFrom, withBead } from '../basics/grid'
import { letterTable } from './bead-letters'
import {
  colorOrderHolder,
  followGridColors,
  legendColors,
  resetColorOrder,
  setColorOrderFromList,
} from './colour-order'
import { letterOfIndex, moveInColourOrder, sortColourOrder, startColourOrder } from './colour-order-draft'
import { colorCounts } from './used-colours'

const red = 0xffff0000
const blue = 0xff0000ff
const green = 0xff00ff00

beforeEach(resetColorOrder)

test('beads are counted in reading order, empty cells are not', () => {
  const grid = gridFrom([
    [red, blue],
    [0, red],
  ])
  expect([...colorCounts(grid)]).toEqual([
    [red, 2],
    [blue, 1],
  ])
  // Green takes the place of the first red, so the remaining red is now met last and moves behind
  // blue.
  expect([...colorCounts(withBead(grid, 0, 0, green))]).toEqual([
    [green, 1],
    [blue, 1],
    [red, 1],
  ])
})

test('once set, the order follows the grid and notifies only of changes', () => {
  const grid = gridFrom([[red, blue, red, 0]])
  followGridColors(grid)
  expect(colorOrderHolder.getState()).toMatchObject({ colorOrder: [], isSet: false })

  // The first colour has no alpha and is dropped as empty, which leaves blue before red.
  setColorOrderFromList([0x00ff0000, blue, red])
  const changed = vi.fn()
  const stop = colorOrderHolder.subscribe(changed)
  // The grid still contains just red and blue, so the computed order equals the stored one and the
  // store is not touched.
  followGridColors(withBead(grid, 0, 2, red))
  expect(changed).not.toHaveBeenCalled()
  // Blue is gone and green is new: red keeps its place and green is appended, although the grid
  // starts with green.
  followGridColors(gridFrom([[green, red, red, 0]]))
  expect(colorOrderHolder.getState().colorOrder).toEqual([red, green])
  stop()
})

test('letters follow the order, then the grid', () => {
  const colours = Array.from({ length: 54 }, (_, index) => 0xff000001 + index)
  const grid = gridFrom([colours])
  // Green is not in the grid and gets no letter, so the last colour becomes A and the first one B.
  // The colour at 25 is then at place 26, which gives AA.
  const letters = letterTable(grid, [green, colours[53]])
  expect(legendColors(grid, [green, colours[53]])[0]).toBe(colours[53])
  expect(
    [colours[53], colours[0], colours[25], colours[50], colours[52]].map((colour) => letters.get(colour)),
  ).toEqual(['A', 'B', 'AA', 'AZ', 'X2'])
  expect([0, 26, 27, 52].map(letterOfIndex)).toEqual(['A', 'AA', 'AB', 'BA'])
})

test('the user sorts both ways and moves colours', () => {
  const counts = new Map([
    [red, 5],
    [blue, 9],
  ])
  const start = startColourOrder([red, blue, green])
  // Counts start with the largest: 9, 5, then 0 for green, which the map lacks. Sorting by count
  // again reverses this.
  const byCount = sortColourOrder(start, 'count', counts)
  expect(byCount.colours).toEqual([blue, red, green])
  expect(sortColourOrder(byCount, 'count', counts).colours).toEqual([green, red, blue])
  expect(sortColourOrder(start, 'brightness', counts).colours).toEqual([blue, red, green])
  // Taking blue out shifts the target from 2 to 1, so blue lands between red and green.
  expect(moveInColourOrder(byCount, 0, 2)).toEqual({ colours: [red, blue, green], changed: true, sort: null })
  expect(moveInColourOrder(byCount, 2, 0).colours).toEqual([green, blue, red])
})
