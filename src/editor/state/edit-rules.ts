/** What happens to a grid on its way from an operation to the screen. */
export interface EditRules {
  /** One press of undo takes it back. */
  readonly undo: boolean
  /** Changed beads also change at their mirror places: everywhere, or only as the four directions say. */
  readonly mirror: 'all' | 'directions' | null
  /**
   * What a locked shape holds on to: its very cells, so that no bead comes or goes, or its outline, which is
   * drawn again around beads that moved and in another size.
   */
  readonly keeps: 'cells' | 'outline' | null
  /** Those who hear of new sizes and shapes are told. */
  readonly tells: boolean
  /** Other beads come to hand with it, and leave again when it is undone. */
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
  /** Rows and columns come and go, anywhere. */
  resize: { ...step, keeps: 'outline' },
  /** To another stitch, size or earring. */
  convert: { ...step, keeps: 'outline' },

  replaceColours: { ...quietStep, changesPalette: true },
  replaceGrid: quietStep,
  clearPattern: { ...step, undo: false, keeps: 'outline' },
} as const satisfies Record<string, EditRules>

export type EditName = keyof typeof editRules
