/*
 * Checks that starting to weave a blank grid ends before the session becomes active.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { beginWithGrid } from '../../editor/state/edit-pipeline'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { startGuidedWeavingFromEditor, type WeavingHost } from './weaving-flow'

test('a piece without beads is not woven, and asks nothing', async () => {
  beginWithGrid({ grid: filledGrid(5, 5) })
  // The host has no methods, so a call to one of its questions would throw and fail the test.
  await startGuidedWeavingFromEditor({} as WeavingHost)
  expect(tutorialModeProvider.getState().isActive).toBe(false)
})
