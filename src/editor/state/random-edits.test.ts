/*
 * Runs long random sequences of edits on a new piece of each template and checks the rules that
 * hold after any of them. An edit that changes beads or stitch adds exactly one undo step, other
 * edits add none, rows keep equal lengths, and locked pieces keep their outline. After each round
 * of 50 edits, undoing everything must give the first state and redoing everything the last. The
 * random numbers come from a fixed seed, so a failure repeats in the next run.
 */
import { isDeepStrictEqual } from 'node:util'
import { expect, test, vi } from 'vitest'
import { isEmptyBeadColor, noBead, opaqueWhite } from '../../basics/argb'
import { columnCount, type Grid, isValidGridSize, reuseEqualRows } from '../../basics/grid'
import { colorOrderHolder, setColorOrderFromList } from '../../colour/colour-order'
import { setCurrentColour } from '../../colour/palette/palette-state'
import { usedGridColours } from '../../colour/used-colours'
import { cellsWhere } from '../../stitch/cell-mask'
import { firstChoice, selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import type { StarMode } from '../../stitch/template-catalogue/stitch-template'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import { applyGridTemplate } from '../../stitch/templates/grid-template'
import { layoutOutline } from '../../stitch/templates/layout-outline'
import { applyMirror } from './apply-mirror'
import { mergeColors, swapColors } from './colour-edits'
import { convertBracelet } from './convert-design'
import { beginWithGrid } from './edit-pipeline'
import * as controls from './grid-controls'
import { gridProvider, openGrid, openGridSize } from './grid-store'
import { finishLayoutEditing, startLayoutEditing, togglePhase } from './layout-edit-store'
import { resetMirrors, setMirrorAxis, toggleComplexMirrorMode, toggleMirrorDirection } from './mirror-state'
import { floodFill, paintCell } from './painting'
import { selectRepeatRow } from './repeat-tool'
import * as selected from './selection-edits'
import { copyFirstSquareToAll, copyStarSide, mirrorStarSide } from './star-edits'
import {
  applyStaggerLayout,
  currentStitch,
  effectiveStaggerLayout,
  setEditorStitchStyle,
  staggerLayoutProvider,
} from './stitch-state'
import { beginStroke, clearHistory, endStroke, redo, undo } from './undo-steps'

/**
 * So few colours make it likely that fills, swaps and merges meet equal neighbours, or get the
 * same colour twice.
 */
const beads = [opaqueWhite, 0xffff0000, 0xff00ff00, 0xff0000ff]

/** Pseudo-random integers below a limit, the same in every run. */
function seededRandom(seed: number) {
  let state = seed
  return (limit: number) => {
    // The state stays an unsigned 32-bit integer, so the quotient below is at least 0 and less
    // than 1, and the result never reaches the limit. With seed 2026 the first state is 91264577,
    // about 0.02 of the range, so a first roll(5) gives 0.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return Math.floor((state / 2 ** 32) * limit)
  }
}

/** All edits that a user can make, at random places. */
function possibleEdits(roll: (limit: number) => number, canChangeSize: boolean): (() => unknown)[] {
  const one = <T>(choices: readonly T[]) => choices[roll(choices.length)]
  // The size is read at each call, because earlier edits may have added or removed rows and
  // columns.
  const somewhere = () => [roll(openGridSize().rows), roll(openGridSize().columns)] as const
  const selection = () => {
    const { rows, columns } = openGridSize()
    // The square has sides of 1 to 5 cells and is cut off at the border: in a piece of 10 rows,
    // top 8 and size 5 select only rows 8 and 9.
    const [[top, left], size] = [somewhere(), 1 + roll(5)]
    return cellsWhere(rows, columns, (row, column) => {
      return row >= top && row < top + size && column >= left && column < left + size
    })
  }
  // Each entry rolls its places and colours when it runs, not when the list is built. Adding,
  // removing or moving an entry therefore changes which edits the seed produces. Offsets of
  // roll(5) - 2 lie between -2 and 2, so a selection may also stay where it is.
  const edits = [
    () => paintCell(...somewhere()),
    () => {
      // The six beads belong to one stroke and may together add only one undo step.
      beginStroke()
      for (let cell = 0; cell < 6; cell++) paintCell(...somewhere())
      endStroke()
    },
    () => floodFill(...somewhere()),
    () => [somewhere(), somewhere()].map(([row]) => selectRepeatRow(row)),
    () => swapColors(one(beads), one(beads)),
    () => mergeColors(one(beads), one(beads)),
    () => selected.moveSelection(selection(), roll(5) - 2, roll(5) - 2, one([true, false])),
    () => selected.mirrorSelectionHorizontally(selection()),
    () => selected.mirrorSelectionVertically(selection()),
    () => selected.rotateSelectionClockwise(selection()),
    () => selected.deleteSelectedBeads(selection()),
    () => toggleMirrorDirection(one(['topToBottom', 'bottomToTop', 'leftToRight', 'rightToLeft'])),
    () => toggleComplexMirrorMode(one(['local', 'pinHorizontal', 'all'])),
    () => setMirrorAxis(...somewhere()),
    () => applyMirror(),
    () => copyStarSide(one(['front', 'back'])),
    () => mirrorStarSide(one(['front', 'back'])),
    () => copyFirstSquareToAll(),
    () => controls.continuousRowsProvider.setState(one([true, false]), true),
    () => controls.continuousColumnsProvider.setState(one([true, false]), true),
    controls.shiftUp,
    controls.shiftDown,
    controls.shiftLeft,
    controls.shiftRight,
    controls.shiftPeyoteAlignment,
    controls.togglePeyoteStagger,
  ]
  // The edits below can change the size or the stitch, so pieces built from a number of side rows
  // go without them.
  if (!canChangeSize) return edits
  return [
    ...edits,
    () => {
      // With other stitches this edit does nothing, and the test then expects no new undo step.
      if (!['loom', 'brick'].includes(currentStitch().style)) return
      startLayoutEditing()
      togglePhase(somewhere()[0])
      finishLayoutEditing()
    },
    () => convertBracelet({ style: one(['loom', 'peyote', 'brick', 'crochet', 'herringbone']) }),
    () => {
      const { rows, columns } = openGridSize()
      // Each dimension changes by -2 to 2, so the same size can also come up, as can a request
      // near the size limits.
      const size = { rows: rows + roll(5) - 2, columns: columns + roll(5) - 2 }
      convertBracelet({ style: currentStitch().style, size })
    },
    () => controls.insertRowAt(somewhere()[0]),
    () => controls.insertColumnAt(somewhere()[1]),
    () => controls.removeRowAt(somewhere()[0]),
    () => controls.removeColumnAt(somewhere()[1]),
    controls.addRowTop,
    controls.addRowBottom,
    controls.addColumnLeft,
    controls.addColumnRight,
    controls.removeRowTop,
    controls.removeRowBottom,
    controls.removeColumnLeft,
    controls.removeColumnRight,
  ]
}

/** Whether the beads still fill exactly the outline of a locked piece. */
function hasLockedShape(grid: Grid, before: Grid): boolean {
  const layout = staggerLayoutProvider.getState()
  if (!layout?.requiresEmptyCellLock) return true
  const size = { rows: grid.length, columns: columnCount(grid) }
  const outline = layoutOutline(layout, {
    ...size,
    sideRows: gridProvider.getState().warpedSquareSideRowCount,
  })
  // The template returns the same grid object when it has nothing to correct, so identity shows
  // that the outline is intact.
  if (outline) return applyGridTemplate(grid, outline) === grid
  // Without a computed outline, the empty cells are compared with those before the edit, which is
  // only possible at equal size. Beads may change colour there, but none may turn into a hole or
  // fill one.
  if (before.length !== size.rows || columnCount(before) !== size.columns) return true
  return grid.every((cells, row) =>
    cells.every((colour, column) => isEmptyBeadColor(colour) === isEmptyBeadColor(before[row][column])),
  )
}

/** The stitch with its effective layout, because peyote is the same with its default layout and with none. */
const effectiveStitch = () => ({ ...currentStitch(), layout: effectiveStaggerLayout() })

/** Everything that undo restores. */
const openPiece = () => ({
  grid: openGrid(),
  stitch: effectiveStitch(),
  colours: colorOrderHolder.getState().colorOrder,
})

const choices = stitchTemplateCatalog.flatMap((template) => {
  const choice = selectTemplate(template, firstChoice.beadSize)
  const starModes: readonly StarMode[] = ['symmetricalStar', 'star5Pin', 'star6Pin']
  // A template that starts as a symmetrical star is tested in all three star modes, every other
  // one only in its own.
  return choice.starMode === 'symmetricalStar'
    ? starModes.map((starMode) => ({ ...choice, starMode }))
    : [choice]
})

test.each(choices)('$template.id $starMode stays whole through a long evening of edits', (choice) => {
  vi.spyOn(console, 'info').mockReturnValue()
  const { grid, layout, style, sideRows } = newPiece(choice)
  setEditorStitchStyle(style)
  applyStaggerLayout(layout)
  // Mirrors are shared state that the edits of the previous template may have left switched on.
  resetMirrors()
  beginWithGrid({ grid, triangleSideRowCount: sideRows, warpedSquareSideRowCount: sideRows })

  // Each template starts the sequence anew, so its edits do not depend on which tests ran before.
  const roll = seededRandom(2026)
  const edits = possibleEdits(roll, sideRows === null)
  for (let evening = 0; evening < 3; evening++) {
    // The colour order is part of the compared state, so each round starts with one that matches
    // the present beads.
    setColorOrderFromList(usedGridColours(openGrid()))
    const first = structuredClone(openPiece())
    for (let count = 0; count < 50; count++) {
      const { grid: before, history } = gridProvider.getState()
      const sewnBefore = effectiveStitch()
      // A roll of 0 takes the empty colour, which turns painting into erasing; 1 to 4 take the
      // beads.
      setCurrentColour([noBead, ...beads][roll(beads.length + 1)])
      edits[roll(edits.length)]()

      const { grid: after, history: newHistory } = gridProvider.getState()
      const { rows, columns } = openGridSize()
      // Rows are compared by content, so a new grid object with equal beads does not count as a
      // change. The stitch is compared too, because an edit may alter only the layout.
      const isChanged =
        reuseEqualRows(before, after) !== before || !isDeepStrictEqual(effectiveStitch(), sewnBefore)
      expect(newHistory.undo.length - history.undo.length).toBe(isChanged ? 1 : 0)
      expect(after.every((cells) => cells.length === columns)).toBe(true)
      // Pieces with side rows are exempt from the size limits.
      expect(sideRows !== null || isValidGridSize(rows, columns)).toBe(true)
      expect(hasLockedShape(after, before)).toBe(true)
    }
    const last = structuredClone(openPiece())
    // This list is kept from before the first undo, so both loops run once for each step of the
    // round.
    const steps = gridProvider.getState().history.undo
    for (const _ of steps) undo()
    expect(openPiece()).toEqual(first)
    for (const _ of steps) redo()
    expect(openPiece()).toEqual(last)
    // The next round must undo only to its own first state.
    clearHistory()
  }
})
