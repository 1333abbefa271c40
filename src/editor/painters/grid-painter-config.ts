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

/** A piece as an editor shows it. */
export interface ShownPiece extends Piece {
  readonly layout: StaggerLayout
  /** Which side of a star is shown. Other pieces have none. */
  readonly starLens: StarLens | null
}

/** Everything that the still picture of a grid shows. Values are compared by identity. */
export interface GridPainterConfig extends ShownPiece {
  /** Of the view, clockwise. */
  readonly quarterTurns: number
  readonly isRealistic: boolean
  readonly showsLetters: boolean
  /** A line after every fifth row and column. */
  readonly showsGuides: boolean
  readonly showsLegend: boolean
  /** Strong outlines can be seen on a photograph. */
  readonly emptyCells: 'faint' | 'strong' | 'hidden'
  /** The order of the legend and of the letters. */
  readonly colorOrder: readonly Argb[]
  /** Guided weaving while it runs. */
  readonly weaving: TutorialModeState | null
  readonly weavingVisibility: TutorialVisibilityMode
  /** Instructions while they are recorded. */
  readonly recording: InstructionRecordingState | null
}

/** What lies over the beads and follows the finger. */
export interface GridOverlay {
  /** Selected beads, or a row that was chosen: they stand out. */
  readonly marked: CellMask | null
  /** What a finger draws around beads. */
  readonly selection: Pick<SelectionState, 'selectionRect' | 'lassoPoints'> | null
  /** Beads that would be pasted, or that are being moved. */
  readonly dropPreview: GridContentPreview | null
  /** Null while mirror lines are switched off. */
  readonly mirrors: {
    readonly directions: ReadonlySet<MirrorDirection>
    readonly modes: ReadonlySet<ComplexShapeMirrorMode>
    /** The bead that the mirrors pass through, or null for the middle. */
    readonly axis: CellReference | null
  } | null
  /** Of the layout editor. */
  readonly phases: { readonly axis: OffsetAxis; readonly phases: readonly OffsetPhase[] } | null
}

/** How the drawing lies on the screen, in CSS pixels. */
export interface CanvasView extends Size {
  /** Where the top left corner of the turned pattern lies. Labels stand outside the pattern. */
  readonly left: number
  readonly top: number
  /** The length of a drawing unit. */
  readonly scale: number
  /** Pixels of the device for one of CSS. */
  readonly pixelRatio: number
  /** The scale is still changing: pictures are stretched, and drawn anew once it rests. */
  readonly isZooming: boolean
}

/** A grid on two canvases, one above the other. Each is as large as the view; its pixels are set here. */
export interface GridLayers {
  /** What to show from now on. Only beads that changed are drawn again. */
  show(config: GridPainterConfig): void
  /** Beads and guide lines. */
  paint(canvas: HTMLCanvasElement, view: CanvasView): void
  /** What is marked, drawn over the beads or written around them. */
  paintOverlay(canvas: HTMLCanvasElement, view: CanvasView, overlay: GridOverlay): void
  close(): void
}

/** `requestPaint` is called when there is more to show: finer pictures, or other words, such as the names of beads. */
export type CreateGridLayers = (requestPaint: (hasOtherWords?: boolean) => void) => GridLayers
