/** What happens to a grid on its way from an operation to the screen. */
export interface EditRules {
  /** One press of undo takes it back. */
  readonly undo: boolean
  /** Changed beads also change at their mirror places: everywhere, or as the four directions say. */
  readonly mirror: 'all' | 'directions' | null
  /** Neither fills the surroundings of a locked shape nor makes holes in it. */
  readonly lock: boolean
  /** A layout with an outline of its own gets it again, in the new size. */
  readonly outline: boolean
  /** Those who hear of new sizes and shapes are told. */
  readonly tells: boolean
}

const step: EditRules = { undo: true, mirror: null, lock: true, outline: false, tells: true }
const quietStep: EditRules = { ...step, tells: false }
const reshaping: EditRules = { ...step, outline: true }

export const editRules = {
  paint: { ...quietStep, mirror: 'all' },
  erase: step,
  fill: { ...step, mirror: 'directions' },
  paste: { ...quietStep, mirror: 'all' },
  repeatRows: quietStep,

  /** Beads are pushed along in whole stitches, and the grid may grow or shrink with them. */
  moveLines: reshaping,
  /** A plain row or column comes or goes at an edge. */
  changeEdge: { ...reshaping, lock: false },
  resize: { ...reshaping, lock: false },
  wrapPattern: step,

  moveSelection: step,
  transformSelection: step,
  mirrorGrid: step,
  copyStarSide: step,

  replaceColours: { ...quietStep, lock: false },
  replaceGrid: quietStep,
  /** To another stitch, size or earring. */
  convert: { ...reshaping, lock: false },
  clearPattern: { ...reshaping, undo: false, lock: false },
} as const satisfies Record<string, EditRules>

export type EditName = keyof typeof editRules
