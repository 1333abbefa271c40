/*
 * Writes the editor's session to the settings box, puts the stores back to their initial state and
 * checks what restoring brings back. The tests fill the stores through the editor's own functions
 * or put session text into the box by hand. Where everything must return, whatIsOpen is called
 * before the reset and after the restore, and both results are compared. The order matters: a
 * session is written only while the grid store holds work, and the reset ends that.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { noBead } from '../../basics/argb'
import { filledGrid } from '../../basics/grid'
import type { Store } from '../../basics/store'
import type { CatalogColor } from '../../colour/bead-colour'
import { applyOwnColours, registerBuiltInBeadColours } from '../../colour/colour-database'
import { colorOrderHolder, legendColors, setColorOrderFromList } from '../../colour/colour-order'
import { paletteProvider, setPaletteColours } from '../../colour/palette/palette-state'
import { DesignDocument } from '../../model/design-document'
import { storeBox } from '../../platform/storage/boxes'
import { setPreference } from '../../platform/storage/preferences'
import { designBeadSizeFromEntry, miyukiBeadSizes } from '../../stitch/bead-size/bead-sizes'
import { selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import { activeToolbarProvider } from '../tools/tools'
import { clearPattern, createDesignFromLayout } from './create-design'
import { documentWords } from './document-words'
import { beginWithGrid, runEdit } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { openInEditor } from './incoming-design'
import {
  cancelLayoutEditing,
  finishLayoutEditing,
  startLayoutEditing,
  togglePhase,
} from './layout-edit-store'
import { currentDesignProvider } from './open-design'
import { paintCell } from './painting'
import {
  currentStitch,
  emptyCellLockProvider,
  staggerLayoutProvider,
  stitchStyleProvider,
} from './stitch-state'
import {
  clearCurrentWork,
  hasOpenWork,
  keepWorkingState,
  restoreEditorWorkingState,
  writeCurrentWork,
} from './working-state'

const red = 0xffff0000
const green = 0xff00ff00
const roundBeads = designBeadSizeFromEntry(miyukiBeadSizes[2])
/**
 * Throws while no complete session is stored, which makes vi.waitFor try again.
 */
const saved = () => JSON.parse(storeBox('settings').get<string>('current_work')!)

/** The state after a reload. */
function resetEditor() {
  // Only the stores listed below start over. The open design, the document words and the layout
  // editing are not touched here, so a test that must not find them again has to clear them
  // itself.
  const reset = <State>(store: Store<State>) => store.setState(store.getInitialState(), true)
  reset(gridProvider)
  reset(stitchStyleProvider)
  reset(staggerLayoutProvider)
  reset(emptyCellLockProvider)
  reset(paletteProvider)
  reset(colorOrderHolder)
}

/**
 * The undo history is left out because it is empty after a restore, even if steps existed before.
 */
function whatIsOpen() {
  const { grid, beadSize, triangleSideRowCount, warpedSquareSideRowCount } = gridProvider.getState()
  return {
    grid,
    beadSize,
    triangleSideRowCount,
    warpedSquareSideRowCount,
    stitch: currentStitch(),
    palette: paletteProvider.getState(),
    legend: legendColors(grid),
  }
}

beforeEach(resetEditor)

test('beads put at hand come back before one is drawn, and outlive the design of the last visit', async () => {
  // A changed palette counts as work only while no session is stored. With an old session in the
  // box, the palette below would not be written.
  await clearCurrentWork()
  // Has to run before the palette changes, because its subscription is what marks the palette as
  // work.
  const stop = keepWorkingState()
  const palette = { colours: [noBead, green, red], current: red }
  paletteProvider.setState(palette)
  await writeCurrentWork()
  stop()
  resetEditor()
  await restoreEditorWorkingState()
  expect(paletteProvider.getState()).toEqual(palette)

  // The palette is reset once more, so it can only come from the stored session when a new design
  // begins.
  resetEditor()
  await createDesignFromLayout(selectTemplate(stitchTemplateCatalog[0], roundBeads))
  expect(paletteProvider.getState()).toEqual(palette)
})

test.each(stitchTemplateCatalog)('$name comes back as it was left', async (template) => {
  await createDesignFromLayout(selectTemplate(template, roundBeads))
  finishLayoutEditing()
  emptyCellLockProvider.setState(false)
  paletteProvider.setState({ colours: [noBead, green, red], current: red })
  paintCell(1, 0)
  paintCell(1, 1, green)
  setColorOrderFromList([red, green])
  // The session refers to a saved design by its id alone. The open document below has no name, so
  // 'Rose' can only be read from this entry.
  await storeBox('designs').put('rose', { id: 'rose', name: 'Rose' })
  currentDesignProvider.setState(DesignDocument.fromMap({ id: 'rose' }), true)
  const left = whatIsOpen()
  await writeCurrentWork()

  resetEditor()
  // Guards the comparison below: after the reset nothing counts as open work.
  expect(hasOpenWork()).toBe(false)
  await restoreEditorWorkingState()
  expect(whatIsOpen()).toEqual(left)
  expect([gridProvider.getState().history.undo, currentDesignProvider.getState()?.name]).toEqual([[], 'Rose'])
})

test('a copy that is not saved yet keeps its name and what else it was given', async () => {
  await openInEditor({ grid: filledGrid(3, 3, red), stitch: currentStitch() })
  // Without an id the design itself goes into the session. Its gridColors are not expected back in
  // the document, since the session has the grid as a field of its own.
  const copy = { name: 'Rose (Copy)', canReshare: false, customInstructionsJson: '[]' }
  currentDesignProvider.setState(DesignDocument.fromMap({ ...copy, gridColors: [['0']] }), true)
  await writeCurrentWork()
  resetEditor()
  // resetEditor leaves the open design alone. Without this line the check could pass with the
  // document that is still open.
  currentDesignProvider.setState(null, true)
  await restoreEditorWorkingState()
  expect(currentDesignProvider.getState()?.data).toEqual(copy)
})

// Each case damages one field and names what must replace it. In the last one, null and '#' are
// dropped from the list, and the readable red stays and becomes the current colour.
test.each([
  ['staggerLayout', 7, { stitch: { style: 'peyote', layout: null, isLocked: false } }],
  ['beadSize', { beadWidthMm: 'wide' }, { beadSize: null }],
  ['colorOrder', 'red', { legend: [red] }],
  ['bottomBarColors', [null, 'ffff0000', '#'], { palette: { colours: [red], current: red } }],
])('of a session with a damaged "%s" that alone is missing', async (key, value, rest) => {
  // An empty string stands for a cell without a bead.
  const session = { rows: 1, columns: 2, stitchStyle: 'peyote', gridColors: [['ffff0000', '']] }
  await storeBox('settings').put('current_work', JSON.stringify({ ...session, [key]: value }))
  await restoreEditorWorkingState()
  expect([...openGrid()[0]]).toEqual([red, noBead])
  expect(whatIsOpen()).toMatchObject(rest)
})

// The first text makes JSON.parse throw. The other two parse, but their gridColors do not fill the
// stated rows and columns.
test.each([
  ['no JSON', '{"rows":'],
  ['too few rows', '{"rows":2,"columns":1,"gridColors":[["ffff0000"]]}'],
  ['a short row', '{"rows":2,"columns":2,"gridColors":[["",""],[""]]}'],
])('a session with %s stays stored until a bead is painted', async (_, text) => {
  await storeBox('settings').put('current_work', text)
  expect(await restoreEditorWorkingState()).toBeNull()
  // Writes nothing: the failed restore opened no grid, so there is no work that could replace the
  // stored text.
  await writeCurrentWork()
  expect(storeBox('settings').get('current_work')).toBe(text)
  paintCell(0, 0, red)
  await writeCurrentWork()
  expect(saved().gridColors[0][0]).toBe('ffff0000')
})

test('older sessions are read: their stitch, their side rows and the place where they were kept', async () => {
  const grid = { rows: 1, columns: 1, gridColors: [['FF00FF00']] }
  // The preference is moved to the settings box only if no session is there yet.
  await setPreference('current_work', JSON.stringify({ ...grid, peyoteStyle: true }))
  await restoreEditorWorkingState()
  expect([openGrid()[0][0], stitchStyleProvider.getState()]).toEqual([green, 'peyote'])
  const square = { ...grid, stitchStyle: 'warpedSquare', warpedSquareMaxBeadsInRow: 5 }
  await storeBox('settings').put('current_work', JSON.stringify(square))
  await restoreEditorWorkingState()
  // The older field's 5 is read as 8 side rows.
  expect(gridProvider.getState().warpedSquareSideRowCount).toBe(8)
})

test('beads that the user recoloured since have their new colour', async () => {
  await registerBuiltInBeadColours()
  // Called without beads it applies an empty map, which ends the test without own colours.
  // resetEditor does not cover the colour database.
  const recolour = (...beads: readonly CatalogColor[]) => {
    applyOwnColours(new Map(beads.map((bead) => [bead.code, bead])))
  }
  const [gunmetal, darker] = [0xff31323a, 0xff123457]
  setPaletteColours([noBead, gunmetal])
  paintCell(0, 0, gunmetal)
  await writeCurrentWork()
  resetEditor()
  // Follows the write, so the stored session still has the old colour and restoring must replace
  // it in both grid and palette.
  recolour({ code: 'DB0001', name: 'Gunmetal', colour: darker })
  await restoreEditorWorkingState()
  expect([openGrid()[0][0], paletteProvider.getState().colours]).toEqual([darker, [noBead, darker]])
  recolour()
})

// A step counts as 300 × 300 × 11 = 990,000 characters, so two fit into 2,000,000 and a third does
// not. The four edits leave the empty grid and red + 1 to red + 3 to undo, of which the last two
// are kept.
test('the nearest steps are kept, as far as 2 MB reach', async () => {
  beginWithGrid({ grid: filledGrid(300, 300) })
  for (const colour of [1, 2, 3, 4]) runEdit('replaceColours', () => filledGrid(300, 300, red + colour))
  await writeCurrentWork()
  const { undoStack, redoStack } = saved()
  expect(undoStack.map((grid: string[][]) => grid[0][0])).toEqual(['ffff0002', 'ffff0003'])
  expect(redoStack).toEqual([])
})

test('a layout that was only tried out comes back with its panel, and goes with it', async () => {
  beginWithGrid({ grid: filledGrid(4, 4) })
  startLayoutEditing()
  togglePhase(2)
  const tried = whatIsOpen()
  // JSON has no form for a Map, so the equality below also shows that the materials are rebuilt as
  // one.
  documentWords.setState({ notes: 'For Ann', materials: new Map([[red, { code: 'R1', name: '' }]]) })
  const typed = documentWords.getState()
  await writeCurrentWork()
  resetEditor()
  await restoreEditorWorkingState()
  expect([activeToolbarProvider.getState(), whatIsOpen()]).toEqual(['layoutEditing', tried])
  expect(documentWords.getState()).toEqual(typed)
  // Cancelling leads back to the loom stitch, so the session must hold the stitch from before the
  // trial as well as the trial.
  cancelLayoutEditing()
  expect(currentStitch()).toEqual({ style: 'loom', layout: null, isLocked: false })
})

test('a touch is stored at once, beside the session that was written before', async () => {
  const stop = keepWorkingState()
  beginWithGrid({ grid: filledGrid(3, 3) })
  await writeCurrentWork()
  const before = storeBox('settings').get('current_work')
  paintCell(2, 1, green)
  // The changes are due within 20 ms, the complete session after 1000 ms at the earliest. A limit
  // of 100 ms therefore sees the first without the second.
  await vi.waitFor(() => expect(storeBox('settings').has('current_work_changes')).toBe(true), 100)
  const { changedRows } = JSON.parse(storeBox('settings').get<string>('current_work_changes')!)
  expect([storeBox('settings').get('current_work'), changedRows]).toEqual([before, { 2: { 1: 'ff00ff00' } }])

  const left = whatIsOpen()
  // Stopping also starts a write of the complete session and does not wait for it. The restored
  // state must be the same with the changes laid over the older session.
  stop()
  resetEditor()
  await restoreEditorWorkingState()
  expect(whatIsOpen()).toEqual(left)
})

test('the session follows the brush, and a cleared pattern leaves none', async () => {
  const stop = keepWorkingState()
  paintCell(0, 0, red)
  // The complete session waits at least a second, which is as long as vi.waitFor tries by default.
  await vi.waitFor(() => expect(saved().gridColors[0][0]).toBe('ffff0000'), 5000)
  stop()
  clearPattern()
  const stored = () => storeBox('settings').keys()
  // The prefix covers both the complete session and its changes, since leftover changes must go
  // too.
  await vi.waitFor(() => expect(stored().filter((key) => key.startsWith('current_work'))).toEqual([]))
})
