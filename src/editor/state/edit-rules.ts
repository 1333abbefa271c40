/** How the edit pipeline treats an edit. */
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
  readonly notifies: boolean
  /** Stores the palette in the undo step, so that undo removes the replacement beads from it. */
  readonly changesPalette: boolean
}

const standardRules: EditRules = {
  undo: true,
  mirror: null,
  keeps: 'cells',
  notifies: true,
  changesPalette: false,
}
const silentRules: EditRules = { ...standardRules, notifies: false }

export const editRules = {
  paint: { ...silentRules, mirror: 'all' },
  erase: standardRules,
  fill: { ...standardRules, mirror: 'directions' },
  paste: { ...silentRules, mirror: 'all' },
  repeatRows: silentRules,

  moveSelection: standardRules,
  transformSelection: standardRules,
  mirrorGrid: standardRules,
  copyStarSide: standardRules,

  shiftPattern: { ...standardRules, keeps: 'outline' },
  /** Also inserts and removes single rows and columns. */
  resize: { ...standardRules, keeps: 'outline' },
  /** Changes the stitch, the size or the earring form. */
  convert: { ...standardRules, keeps: 'outline' },

  replaceColours: { ...silentRules, changesPalette: true },
  replaceGrid: silentRules,
  clearPattern: { ...standardRules, undo: false, keeps: 'outline' },
} as const satisfies Record<string, EditRules>

export type EditName = keyof typeof editRules
