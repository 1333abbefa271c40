/*
 * Checks when the open design counts as unsaved work, and that a reload does not change the
 * answer. A test opens a design, stored or blank, makes at most one kind of change and asks
 * `hasUnsavedWork`. For stored designs, `reload` then writes the session, empties the grid store
 * and restores it, asking again before and after the restoration. The storage boxes and editor
 * stores are shared by the tests, so each test opens its own design first.
 */
import { expect, test } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { filledGrid, withBead } from '../../basics/grid'
import { customInstructionsText } from '../../instructions/word-chart/custom-instructions'
import { attachCompactPattern } from '../../model/compact-pattern'
import { newDesignDocument } from '../../model/design-document'
import { storeBox } from '../../platform/storage/boxes'
import { designBeadSizeFromEntry, miyukiBeadSizes } from '../../stitch/bead-size/bead-sizes'
import { addRowBottom } from './grid-controls'
import { gridProvider } from './grid-store'
import { openInEditor } from './incoming-design'
import { addBeadToCurrentStep, startRecording } from './instruction-recording'
import { startLayoutEditing, togglePhase } from './layout-edit-store'
import { setEditorBeadSize } from './open-design'
import { paintCell } from './painting'
import { restoreStitch, stitchOf } from './stitch-state'
import { hasUnsavedWork } from './unsaved-work'
import { restoreEditorWorkingState, writeCurrentWork } from './working-state'

const white = filledGrid(4, 4, opaqueWhite)
const stitch = stitchOf('loom', null)
const paint = () => void paintCell(2, 2, 0xff00ff00)

async function openStored() {
  // The red bead is needed because changes of size, stitch or bead size count only if some bead is
  // not white.
  const grid = withBead(white, 1, 1, 0xffff0000)
  const rose = { id: 'rose', name: 'Rose', grid, stitchStyle: 'loom', createdAt: new Date() } as const
  const document = attachCompactPattern(newDesignDocument(rose), grid)
  await storeBox('personal_designs').put('rose', document.data)
  await openInEditor({ grid, stitch, document, beadSize: document.beadSizeOrDefault })
}

/** Simulates a reload. `forgotten` lists fields that older versions did not store. */
async function reload(forgotten: readonly string[] = []) {
  await writeCurrentWork()
  const session = JSON.parse(storeBox('settings').get<string>('current_work')!)
  for (const key of forgotten) delete session[key]
  await storeBox('settings').put('current_work', JSON.stringify(session))
  gridProvider.setState(gridProvider.getInitialState(), true)
  // The grid store is back at its initial state here, so the answer must not depend on the grid it
  // held. Asking again after the restoration must give the same result.
  const isUnsaved = hasUnsavedWork()
  await restoreEditorWorkingState()
  expect(hasUnsavedWork()).toBe(isUnsaved)
  return isUnsaved
}

test.each([
  ['nothing', () => {}, false],
  ['a bead', paint, true],
  ['the size', () => void addRowBottom(), true],
  ['the stitch', () => restoreStitch(stitchOf('brick', null)), true],
  ['the bead size', () => setEditorBeadSize(designBeadSizeFromEntry(miyukiBeadSizes[2])), true],
  [
    'a layout that is tried out',
    () => {
      startLayoutEditing()
      // The edit is left in progress, since a layout must count as a change even before it is
      // applied.
      togglePhase(1)
    },
    true,
  ],
  [
    'the order of its beads',
    () => {
      startRecording()
      addBeadToCurrentStep({ row: 1, column: 1 })
    },
    true,
  ],
])('%s of a stored design has changed', async (_, change, expected) => {
  await openStored()
  change()
  // The array is evaluated from left to right, so the first answer comes from the live editor
  // before the reload empties it.
  expect([hasUnsavedWork(), await reload()]).toEqual([expected, expected])
})

test.each([
  [paint, true],
  [() => {}, false],
])(
  'a session that does not tell which copy was opened is compared with the stored one',
  async (change, expected) => {
    await openStored()
    change()
    expect(await reload(['openedCopy'])).toBe(expected)
  },
)

test('a blank design is worth a question only when an order was written down for it', async () => {
  await openInEditor({ grid: white, stitch })
  expect(hasUnsavedWork()).toBe(false)
  const steps = [{ indices: [5], label: null, rtl: false }]
  // The grid is still white, so the beads do not count. The instructions alone decide, because
  // they are not null and no stored design contains the same text.
  gridProvider.setState({ customInstructionsJson: customInstructionsText({ rows: 4, columns: 4, steps }) })
  expect(hasUnsavedWork()).toBe(true)
})
