/*
 * Checks that refreshing colours exchanges a colour no bead has for a catalogue bead, without
 * losing a bead painted during the search.
 */
import { expect, test } from 'vitest'
import { gridFrom } from '../../basics/grid'
import { exactBeadColor, registerBuiltInBeadColours } from '../../colour/colour-database'
import { beginWithGrid } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { paintCell } from './painting'
import { refreshColors } from './refresh-colours'
import { undo } from './undo-steps'

test('colours that no bead has become beads in one undo step, and what was painted meanwhile stays', async () => {
  await registerBuiltInBeadColours()
  const [unknown, red] = [0xff123457, 0xff8b0000]
  beginWithGrid({ grid: gridFrom([[unknown, unknown, 0]]) })
  // Not awaited: the search has already received the grid without the red bead when the next line
  // paints it.
  const refreshed = refreshColors()
  paintCell(0, 2, red)
  await refreshed
  const [first, second, painted] = openGrid()[0]
  expect([first === second, exactBeadColor(first)?.brand, painted]).toEqual([true, 'Miyuki', red])
  // One step is the painting, the other the replacement, which came last and is undone first.
  expect(gridProvider.getState().history.undo).toHaveLength(2)
  undo()
  expect([...openGrid()[0]]).toEqual([unknown, unknown, red])
})
