import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { setCurrentColour } from '../../colour/palette/palette-state'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid } from '../state/grid-store'
import { EditorGridView } from './editor-grid-view'
import { gridRotationProvider, gridView, showGridView } from './view-transform'

const red = 0xffff0000

beforeEach(() => {
  beginWithGrid({ grid: filledGrid(11, 11) })
  setCurrentColour(red)
  showGridView({ x: 0, y: 0, scale: 20 })
})

test('arrow keys lead from bead to bead as they lie on the screen, space paints, plus zooms', async () => {
  gridRotationProvider.setState(1)
  const screen = await render(
    <div style={{ position: 'fixed', width: 400, height: 600 }}>
      <EditorGridView />
    </div>,
  )
  const grid = screen.getByRole('application')
  ;(grid.element() as HTMLElement).focus()
  await userEvent.keyboard('{ArrowRight}{ArrowRight} ')
  // The view is rotated clockwise, so the bead to the right on the screen is one row further up.
  expect(openGrid()[4][5]).toBe(red)
  await expect.element(screen.getByRole('status')).toHaveTextContent('canvas.bead')
  await userEvent.keyboard('+')
  expect(gridView().scale).toBeCloseTo(21)

  showGridView({ x: 0, y: 0, scale: 150 })
  await userEvent.keyboard('{ArrowDown}{ArrowDown}')
  // The bead is two beads of 186 pixels below the centre of a view that is 600 pixels high.
  expect(gridView().y).toBeLessThan(-100)
})
