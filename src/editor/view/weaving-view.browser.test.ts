/*
 * Runs the needle follower against a real frame element and shared stores, since it depends on
 * layout and resize observers. Each test opens a design, starts guided weaving and reads where the
 * current bead lands relative to the centre of the view.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import {
  currentPlace,
  jumpToStep,
  startTutorialWithDesign,
  stopGuidedWeaving,
} from '../../instructions/weaving/weaving-session'
import { beginWithGrid } from '../state/edit-pipeline'
import { openCanvas } from './open-canvas'
import { keepPieceInView, showWholePiece } from './opening-view'
import { moveGridView } from './view-steps'
import { gridRotationProvider, gridView, rotateGridView } from './view-transform'
import { followNeedle } from './weaving-view'

const frame = document.createElement('div')
let stops: (() => void)[] = []

/** The bead where the current step begins, relative to the centre of the view. */
function needle() {
  const canvas = openCanvas()
  return canvas.gridToScreen(canvas.beadOf(currentPlace()!.bead, { x: 0, y: 0 })!)
}

beforeEach(() => {
  frame.style.cssText = 'width: 350px; height: 400px'
  document.body.append(frame)
  stops = [keepPieceInView(frame), followNeedle(frame)]
  beginWithGrid({ grid: filledGrid(112, 25, 0xffff0000) })
  showWholePiece()
})

afterEach(() => {
  stopGuidedWeaving()
  // The rotation store outlives a test, so a turn left over would tilt the next one.
  gridRotationProvider.setState(0)
  for (const stop of stops) stop()
})

test('the row under the needle stays at half the height, whoever would show the whole piece', async () => {
  const opening = gridView()
  startTutorialWithDesign(null)
  jumpToStep(60)
  await expect.poll(() => Math.round(needle().y)).toBe(0)
  showWholePiece()
  frame.style.height = '300px'
  // Resize observers run after a frame's animation callbacks, so only the second callback is sure
  // to see their effect.
  await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
  expect(needle().y).toBeCloseTo(0)
  // A rotation resets the follower, which then sets the view without a glide, so no polling is
  // needed.
  rotateGridView()
  expect(needle().x).toBeCloseTo(0)
  expect(Math.abs(needle().y)).toBeLessThan(150)

  // With the turn above this makes four, back to 0, so the view can equal the opening one.
  for (let turns = 0; turns < 3; turns++) rotateGridView()
  stopGuidedWeaving()
  frame.style.height = '400px'
  await expect.poll(gridView).toEqual(opening)
})

test('the weaver’s own view is kept while weaving, and the user’s own comes back after it', async () => {
  moveGridView({ x: 30, y: 200, scale: 20 })
  const own = gridView()
  startTutorialWithDesign(null)
  // A scale that differs from the automatic view marks the view as the weaver's own.
  moveGridView({ ...gridView(), scale: 7 })
  jumpToStep(100)
  await expect.poll(() => Math.abs(needle().y) < 200).toBe(true)
  expect(gridView().scale).toBe(7)
  stopGuidedWeaving()
  expect(gridView()).toEqual(own)
})

test('a strand that is longer than the view shows its beginning', () => {
  beginWithGrid({ grid: filledGrid(5, 150, 0xffff0000) })
  startTutorialWithDesign(null)
  jumpToStep(2)
  // 175 is half the frame's width; below, 200 is half its height.
  expect(175 - Math.abs(needle().x)).toBeGreaterThan(20)
  rotateGridView()
  expect(200 - Math.abs(needle().y)).toBeGreaterThan(20)
})
