/** The steps that apply to an operation between its result and the screen. */
export interface EditRules {
  /** Records an undo step. */
  readonly undo: boolean
  /** Repeats the change at mirrored cells: for all mirrors, only for the four directions, or not at all. */
  readonly mirror: 'all' | 'directions' | null
  /**
   * What a locked outline preserves: its exact cells, so that no bead is added or removed, or its form, which is
   * applied again after beads have moved or the size has changed.
   */
  readonly keeps: 'cells' | 'outline' | null
  /** Notifies the listeners of `onGridChanged`. */
  readonly tells: boolean
  /** Adds the new beads to the palette, and removes them again on undo. */
  readonly changesPalette: boolean
}

const step: EditRules = { undo: true, mirror: null, keeps: 'cells', tells: true, changesPalette: false }
const quietStep: EditRules = { ...step, tells: false }

export const editRules = {
  paint: { ...quietStep, mirror: 'all' },
  erase: step,
  fill: { ...step, mirror: 'directions' },
  paste: { ...quietStep, mirror: 'all' },
  repeatRows: quietStep,

  moveSelection: step,
  transformSelection: step,
  mirrorGrid: step,
  copyStarSide: step,

  shiftPattern: { ...step, keeps: 'outline' },
  /** Rows and columns are inserted and removed anywhere. */
  resize: { ...step, keeps: 'outline' },
  /** Changes the stitch, the size or the earring form. */
  convert: { ...step, keeps: 'outline' },

  replaceColours: { ...quietStep, changesPalette: true },
  replaceGrid: quietStep,
  clearPattern: { ...step, undo: false, keeps: 'outline' },
} as const satisfies Record<string, EditRules>

export type EditName = keyof typeof editRules
