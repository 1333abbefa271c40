/*
 * Drives the layout editor through its store and checks the stitch that the editor shows, applies
 * or brings back. While editing runs, the open stitch is a preview: brick for shifted rows, loom
 * for shifted columns. Expectations before finishing therefore see the preview, and later ones the
 * applied stitch.
 */
import { beforeEach, expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { defaultStaggerLayout, ropeLayout } from '../../stitch/stagger-layout'
import { convertBracelet } from './convert-design'
import { beginWithGrid } from './edit-pipeline'
import { addRowBottom } from './grid-controls'
import * as editing from './layout-edit-store'
import { endUnfinishedTools } from './open-design'
import { currentStitch, restoreStitch, type Stitch, stitchOf } from './stitch-state'
import { undo } from './undo-steps'

const drawn = () => editing.layoutEditProvider.getState()
const sequence = () => currentStitch().layout?.segments[0]?.pattern.sequence

// Cancelling comes first because it restores the stitch of an edit that is still active.
beforeEach(() => {
  editing.cancelLayoutEditing()
  beginWithGrid({ grid: filledGrid(6, 4) })
})

test.each<[string, Stitch]>([
  ['loom', stitchOf('loom', null)],
  ['two-drop peyote', stitchOf('peyote', defaultStaggerLayout('peyote'))],
  ['a locked rope', stitchOf('crochet', ropeLayout)],
])('%s that is applied as it was found stays what it is', (_, stitch) => {
  restoreStitch(stitch)
  editing.startLayoutEditing()
  // The phases equal the initial ones, so the stitch from before is returned itself and no edit is
  // run.
  editing.finishLayoutEditing()
  expect(currentStitch()).toEqual(stitch)
})

test('a touch moves a row aside, to the other side and back', () => {
  restoreStitch(stitchOf('loom', null))
  editing.startLayoutEditing()
  expect([currentStitch().style, drawn().phases.length]).toEqual(['brick', 6])
  editing.togglePhase(1)
  expect(drawn().phases).toEqual(['zero', 'pos', 'zero', 'zero', 'zero', 'zero'])
  // The last shifted row is row 1, so the first two phases repeat: row 3 takes phase 3 % 2 = 1,
  // which is 'pos'.
  editing.repeatLayoutPattern()
  expect(drawn().phases).toEqual(['zero', 'pos', 'zero', 'pos', 'zero', 'pos'])
  expect(sequence()).toEqual(['zero', 'pos'])
  // Only the phase of row 1 changes, but the repeat length is still 2, so the sequence is cut from
  // the first two rows.
  editing.togglePhase(1)
  expect(sequence()).toEqual(['zero', 'neg'])
  editing.finishLayoutEditing()
  expect(currentStitch()).toMatchObject({ style: 'brick', layout: { variant: 'custom' } })
  undo()
  expect(currentStitch()).toEqual(stitchOf('loom', null))
})

test('without any line aside the stitch from before is applied', () => {
  restoreStitch(stitchOf('peyote', ropeLayout))
  editing.startLayoutEditing()
  // Switching the axis clears all phases, so finishing gives peyote its default stagger and not
  // the rope layout.
  editing.switchLayoutAxis()
  expect([currentStitch().style, drawn().phases]).toEqual(['loom', ['zero', 'zero', 'zero', 'zero']])
  editing.finishLayoutEditing()
  expect(currentStitch()).toEqual(stitchOf('peyote', defaultStaggerLayout('peyote')))
})

test('undo of an added row takes its place in the layout away, undo of a conversion ends the drawing', () => {
  restoreStitch(stitchOf('loom', null))
  addRowBottom()
  convertBracelet({ style: 'peyote' })
  editing.startLayoutEditing()
  undo()
  expect([currentStitch().style, drawn().isActive]).toEqual(['loom', false])
  editing.startLayoutEditing()
  editing.togglePhase(1)
  // The added row made seven phases; undoing it leaves six, and the shift of row 1 survives.
  undo()
  expect(drawn().phases).toEqual(['zero', 'pos', 'zero', 'zero', 'zero', 'zero'])
})

test('calling it off, or another design, brings everything back', () => {
  const stitch = stitchOf('crochet', ropeLayout)
  restoreStitch(stitch)
  // The second way raises the grid generation, to which cancelling is subscribed.
  for (const end of [editing.cancelLayoutEditing, endUnfinishedTools]) {
    editing.startLayoutEditing()
    editing.switchLayoutAxis()
    editing.togglePhase(2)
    end()
    expect(currentStitch()).toEqual(stitch)
  }
})
