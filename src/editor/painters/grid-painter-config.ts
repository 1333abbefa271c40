import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import type { CellMask } from '../../stitch/cell-mask'
import type { Piece } from '../../stitch/piece'
import type { OffsetAxis, OffsetPhase, StaggerLayout } from '../../stitch/stagger-layout'
import type { MirrorDirection } from '../operations/mirror-cells'
import type { ComplexShapeMirrorMode } from '../operations/shape-symmetry'
import type { GridContentPreview } from '../state/clipboard-content'
import type { InstructionRecordingState } from '../state/instruction-recording'
import type { SelectionState } from '../state/selection-store'
import type { StarLens } from '../state/star-lens'
import type { TutorialModeState, TutorialVisibilityMode } from '../state/tutorial-mode'

/** A piece with the settings that only an editor has. */
export interface ShownPiece extends Piece {
  readonly layout: StaggerLayout
  /** The visible part of a star; null for other pieces. */
  readonly starLens: StarLens | null
}

/** Everything that the static picture of a grid depends on. Fields are compared by identity. */
export interface GridPainterConfig extends ShownPiece {
  /** Rotation of the view, clockwise. */
  readonly quarterTurns: number
  readonly isRealistic: boolean
  readonly showsLetters: boolean
  /** Draws a line after every fifth row and column. */
  readonly showsGuides: boolean
  readonly showsLegend: boolean
  /** Strong outlines stay visible on top of a photograph. */
  readonly emptyCells: 'faint' | 'strong' | 'hidden'
  /** Determines the legend and the letters. */
  readonly colorOrder: readonly Argb[]
  /** The state of guided weaving while it is active. */
  readonly weaving: TutorialModeState | null
  readonly weavingVisibility: TutorialVisibilityMode
  /** The state of instruction recording while it is active. */
  readonly recording: InstructionRecordingState | null
}

/** What is painted above the beads and changes with every touch. */
export interface GridOverlay {
  /** Highlighted beads: the selection, or a chosen row. */
  readonly marked: CellMask | null
  /** The shape that the user draws to select beads. */
  readonly selection: Pick<SelectionState, 'selectionRect' | 'lassoPoints'> | null
  /** Beads that are being pasted or dragged. */
  readonly dropPreview: GridContentPreview | null
  /** Null while mirror lines are hidden. */
  readonly mirrors: {
    readonly directions: ReadonlySet<MirrorDirection>
    readonly modes: ReadonlySet<ComplexShapeMirrorMode>
    /** The bead on the mirror axes, or null for the centre. */
    readonly axis: CellReference | null
  } | null
  /** Only set in the layout editor. */
  readonly phases: { readonly axis: OffsetAxis; readonly phases: readonly OffsetPhase[] } | null
}

/** The position of the drawing on the screen, in CSS pixels. */
export interface CanvasView extends Size {
  /** The top left corner of the rotated pattern. Labels are painted outside it. */
  readonly left: number
  readonly top: number
  /** CSS pixels per drawing unit. */
  readonly scale: number
  /** Device pixels per CSS pixel. */
  readonly pixelRatio: number
  /** True during a zoom gesture: existing pictures are stretched and rendered again afterwards. */
  readonly isZooming: boolean
}

/** Paints a grid onto two stacked canvases. Sets their pixel size to that of the view. */
export interface GridLayers {
  /** Sets the content. Only changed beads are rendered again. */
  show(config: GridPainterConfig): void
  /** Paints beads and guide lines. */
  paint(canvas: HTMLCanvasElement, view: CanvasView): void
  /** Paints selections, previews and labels, above and around the beads. */
  paintOverlay(canvas: HTMLCanvasElement, view: CanvasView, overlay: GridOverlay): void
  close(): void
}

/** `requestPaint` is called when a new paint shows more: sharper tiles, or updated texts such as bead names. */
export type CreateGridLayers = (requestPaint: (hasNewTexts?: boolean) => void) => GridLayers
