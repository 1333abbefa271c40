import type { Affine } from '../../basics/affine'
import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import { huefindModeProvider, setEyeDropperMode } from './tool-modes'

export type StretchMode = 'none' | 'vertical' | 'horizontal'

/** A photograph behind or in front of the grid, for tracing. */
export interface TracingImageState {
  /** Can be set before the photograph has loaded. */
  readonly isVisible: boolean
  readonly opacity: number
  readonly imageBytes: Uint8Array<ArrayBuffer> | null
  /** When true, touches go to the grid; otherwise they move the photograph. */
  readonly isLocked: boolean
  readonly gridOpacity: number
  readonly isOnTop: boolean
  /**
   * The transform from the photograph, with sides of length 1, to the grid's drawing. So it moves, zooms and rotates
   * with the beads. Null until the photograph is first shown and fitted into the view.
   */
  readonly place: Affine | null
  /** True after it was aligned exactly with the beads. */
  readonly isAligned: boolean
  readonly stretchX: number
  readonly stretchY: number
  /** The direction in which two fingers currently stretch it. */
  readonly stretchMode: StretchMode
  /** The last sample of the eye dropper: its position as a fraction of the photograph's sides, and the colour. */
  readonly sample: { readonly point: Point; readonly colour: Argb } | null
}

export const tracingImageProvider = createStore<TracingImageState>({
  isVisible: true,
  opacity: 1,
  imageBytes: null,
  isLocked: false,
  gridOpacity: 1,
  isOnTop: false,
  place: null,
  isAligned: false,
  stretchX: 1,
  stretchY: 1,
  stretchMode: 'none',
  sample: null,
})

/** Shows a new photograph with default settings. */
export function setTracingImageFromBytes(imageBytes: Uint8Array<ArrayBuffer>): void {
  tracingImageProvider.setState({ ...tracingImageProvider.getInitialState(), imageBytes })
}

export function clearTracingImage(): void {
  tracingImageProvider.setState({
    ...tracingImageProvider.getInitialState(),
    isVisible: false,
    opacity: 0.5,
    isLocked: true,
  })
}

export const hideTracingImage = () => tracingImageProvider.setState({ isVisible: false })

export const toggleTracingImage = () =>
  tracingImageProvider.setState(({ isVisible }) => ({ isVisible: !isVisible }))

/** The eye dropper only works on the photograph while the photograph receives the touches. */
export function setTracingImageLocked(isLocked: boolean): void {
  if (isLocked === tracingImageProvider.getState().isLocked) return
  tracingImageProvider.setState({ isLocked })
  if (isLocked && !huefindModeProvider.getState()) setEyeDropperMode(false)
}

export const isPhotographVisible = ({ isVisible, imageBytes }: TracingImageState) =>
  isVisible && imageBytes !== null

/** Without a visible photograph, the grid is always opaque. */
export const effectiveGridOpacity = (tracing: TracingImageState) =>
  isPhotographVisible(tracing) ? tracing.gridOpacity : 1

const peekOpacity = 0.3

/** Makes the grid translucent or opaque. */
export const toggleGridOpacity = () =>
  tracingImageProvider.setState(({ gridOpacity }) => ({ gridOpacity: gridOpacity >= 1 ? peekOpacity : 1 }))

/** Makes the grid opaque again after an edit, unless the user has chosen another opacity. */
export function endPeek(): void {
  if (tracingImageProvider.getState().gridOpacity === peekOpacity) toggleGridOpacity()
}

const stretchLimits = [0.2, 5] as const

export function setStretchScale(change: Partial<Pick<TracingImageState, 'stretchX' | 'stretchY'>>): void {
  const { stretchX, stretchY } = { ...tracingImageProvider.getState(), ...change }
  tracingImageProvider.setState({
    stretchX: clamp(stretchX, ...stretchLimits),
    stretchY: clamp(stretchY, ...stretchLimits),
  })
}

/** Stretches in the current `stretchMode`. */
export function stretchTracingImage(factor: number): void {
  const { stretchMode, stretchX, stretchY } = tracingImageProvider.getState()
  if (stretchMode === 'horizontal') setStretchScale({ stretchX: stretchX * factor })
  if (stretchMode === 'vertical') setStretchScale({ stretchY: stretchY * factor })
}

/** Restores the photograph's original proportions and fits it into the view again. */
export const resetStretch = () =>
  tracingImageProvider.setState({ place: null, isAligned: false, stretchX: 1, stretchY: 1 })
