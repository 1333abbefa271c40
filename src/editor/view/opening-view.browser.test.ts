/*
 * Follows the automatic view through painting, resizing, rotation, growth and a manual zoom in a
 * real page. The steps build on each other: each starts from the view that the previous one left.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { beginWithGrid } from '../state/edit-pipeline'
import { paintCell } from '../state/painting'
import { openCanvas } from './open-canvas'
import { keepPieceInView, showWholePiece } from './opening-view'
import { zoomByStep } from './view-steps'
import { gridView, rotateGridView } from './view-transform'

test('a piece stays whole in a smaller window, when it is turned and when it grows, until the user zooms', async () => {
  const frame = document.createElement('div')
  frame.style.cssText = 'width: 350px; height: 780px'
  document.body.append(frame)
  // Measures the frame at once; showWholePiece needs that size.
  const stop = keepPieceInView(frame)
  const isWhole = () => {
    const { shownSize, view } = openCanvas()
    const [width, height] = [view.scale * shownSize.width, view.scale * shownSize.height]
    // The larger share of the frame that the piece takes up: at most 1 means whole, above 0.5
    // means not needlessly small.
    const fills = Math.max(width / frame.clientWidth, height / frame.clientHeight)
    return fills <= 1 && fills > 0.5
  }
  beginWithGrid({ grid: filledGrid(20, 15) })
  showWholePiece()
  // Refits are queued as microtasks, so this lets a pending one finish first.
  await Promise.resolve()
  const opening = gridView()
  for (const colour of [1, 2, 3, 4, 5, 6]) paintCell(0, colour, 0xff000000 + colour)
  await Promise.resolve()
  expect(gridView()).toEqual(opening) // the view must not move while the user paints

  frame.style.height = '560px'
  await expect.poll(isWhole).toBe(true)
  rotateGridView()
  await expect.poll(isWhole).toBe(true)
  beginWithGrid({ grid: filledGrid(22, 15) })
  await expect.poll(isWhole).toBe(true)

  zoomByStep('in')
  const chosen = gridView()
  frame.style.height = '780px'
  // Waits two frames so that the resize is noticed; polling would pass before anything could move.
  await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
  expect(gridView()).toEqual(chosen)
  stop()
})
