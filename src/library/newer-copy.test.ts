/*
 * Tests when the open design is exchanged for a copy that was stored later. Before each test a red
 * design is stored and opened. The tests then overwrite its entry in the box, and the colour of
 * the cell at 0, 0 tells which copy the editor holds. Some tests let `followStoredCopy` react to
 * the change, the others call `newerCopy` or `openNewerCopy` themselves.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Argb } from '../basics/argb'
import { filledGrid } from '../basics/grid'
import { documentWords } from '../editor/state/document-words'
import { gridProvider, openGrid } from '../editor/state/grid-store'
import { addBeadToCurrentStep, startRecording } from '../editor/state/instruction-recording'
import { paintCell } from '../editor/state/painting'
import { tutorialModeProvider } from '../editor/state/tutorial-mode'
import { restoreEditorWorkingState, writeCurrentWork } from '../editor/state/working-state'
import { attachCompactPattern } from '../model/compact-pattern'
import { newDesignDocument } from '../model/design-document'
import { storedDesign } from '../model/stored-designs'
import { storeBox } from '../platform/storage/boxes'
import { closeAllDialogs, openDialog } from '../ui/messages/dialogs'
import { loadDesignIntoEditor } from './load-design-into-editor'
import { followStoredCopy, newerCopy, openNewerCopy } from './newer-copy'

const [red, green, blue] = [0xffff0000, 0xff00ff00, 0xff0000ff]

/** Stores the design like the sync or another tab does. */
async function storeElsewhere(colour: Argb, savedAt: number, changes = {}) {
  // One colour fills the grid, so a single cell is enough to tell two copies apart.
  const grid = filledGrid(4, 4, colour)
  const details = { id: 'rose', name: 'Rose', grid, stitchStyle: 'loom', createdAt: new Date(0) } as const
  // `changes` can add fields that leave the beads alone, such as the folder.
  const design = attachCompactPattern(newDesignDocument(details), grid).with({ savedAt, ...changes })
  await storeBox('personal_designs').put('rose', design.data)
}

// The design must be in the box before it can be opened from there. Its time of 1 makes the copies
// saved at 2 and 3 the later ones.
beforeEach(async () => {
  await storeElsewhere(red, 1)
  await loadDesignIntoEditor(storedDesign('rose')!)
})

test('what was saved elsewhere is shown, unless something was changed here', async () => {
  const stop = followStoredCopy()
  await storeElsewhere(green, 2)
  await vi.waitFor(() => expect(openGrid()[0][0]).toBe(green))
  // Counts as unsaved work, and leaves the cell at 0, 0 free for the comparison.
  paintCell(1, 1, blue)
  await storeElsewhere(red, 3)
  // Nothing should happen, so there is no change to wait for. The pause gives the watcher time to
  // react.
  await new Promise((resolve) => setTimeout(resolve, 10))
  // The editor stays green, while `newerCopy` still reports the copy saved at 3.
  expect([openGrid()[0][0], newerCopy()?.data.savedAt]).toEqual([green, 3])
  // Without this, the watchers would also react to what later tests store.
  stop()
})

test('a design that was only filed elsewhere is no newer one', async () => {
  paintCell(1, 1, blue)
  // The time is later, so the first comparison in `newerCopy` lets it pass. Only the equal beads
  // show that there is nothing to open.
  await storeElsewhere(red, 2, { collectionId: 'presents' })
  expect(newerCopy()).toBeNull()
})

test.each([
  [
    'somebody weaves',
    () => {
      tutorialModeProvider.setState({ isActive: true })
      return () => tutorialModeProvider.setState({ isActive: false })
    },
  ],
  [
    'a dialog is open',
    () => {
      void openDialog(() => null)
      return closeAllDialogs
    },
  ],
])('nothing is exchanged while %s, and notes for a document stay', async (_, begin) => {
  const stop = followStoredCopy()
  documentWords.setState({ notes: 'For Ann' })
  // Has to come before the copy is stored, or the copy would be opened at once. No further save
  // follows: `end` alone brings the green copy in, since `followStoredCopy` also listens to
  // weaving and to dialogs.
  const end = begin()
  await storeElsewhere(green, 2)
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(openGrid()[0][0]).toBe(red)
  end()
  await vi.waitFor(() => expect(openGrid()[0][0]).toBe(green))
  // `openNewerCopy` puts these words back after it has loaded the design.
  expect(documentWords.getState().notes).toBe('For Ann')
  stop()
})

test('steps that are being written down are not lost to a newer form', async () => {
  startRecording()
  // No cell is painted here: the step being recorded is enough to keep the newer copy out.
  addBeadToCurrentStep({ row: 1, column: 1 })
  await storeElsewhere(green, 2)
  await openNewerCopy()
  expect(openGrid()[0][0]).toBe(red)
})

test.each([
  ['gives way to what was saved elsewhere meanwhile', false, green],
  ['stays where beads were changed in it', true, red],
])('a session %s', async (_, isChanged, expected) => {
  if (isChanged) paintCell(1, 1, blue)
  await writeCurrentWork()
  // Empties the grid as after a restart, so that the work has to come back from what was written.
  gridProvider.setState(gridProvider.getInitialState(), true)
  await storeElsewhere(green, 2)
  await restoreEditorWorkingState()
  await openNewerCopy()
  expect(openGrid()[0][0]).toBe(expected)
})
