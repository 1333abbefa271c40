import type { Affine } from '../../basics/affine'
import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import { huefindModeProvider, setEyeDropperMode } from './tool-modes'

export type StretchMode = 'none' | 'vertical' | 'horizontal'

/** A photograph under or over the grid, to paint after. */
export interface TracingImageState {
  /** Also before there is one: a photograph that is still read from the device can be hidden. */
  readonly isVisible: boolean
  readonly opacity: number
  readonly imageBytes: Uint8Array<ArrayBuffer> | null
  /** Fingers work on the grid; until then they move the photograph. */
  readonly isLocked: boolean
  readonly gridOpacity: number
  readonly isOnTop: boolean
  /**
   * From the photograph, whose sides count 1, to the drawing of the grid: it moves, grows and turns with the beads.
   * Null until it is seen first: then it is fitted into the view.
   */
  readonly place: Affine | null
  /** It was laid over the beads exactly. */
  readonly isAligned: boolean
  readonly stretchX: number
  readonly stretchY: number
  /** In which direction two fingers stretch it at the moment. */
  readonly stretchMode: StretchMode
  /** Where the eye dropper touched it last, as a share of its sides, and what it found there. */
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

/** Shows another photograph, as it was never moved. */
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

/** The eye dropper picks from the photograph only while fingers reach it. */
export function setTracingImageLocked(isLocked: boolean): void {
  if (isLocked === tracingImageProvider.getState().isLocked) return
  tracingImageProvider.setState({ isLocked })
  if (isLocked && !huefindModeProvider.getState()) setEyeDropperMode(false)
}

export const isPhotographSeen = ({ isVisible, imageBytes }: TracingImageState) =>
  isVisible && imageBytes !== null

/** Without a photograph in sight there is nothing to see through the grid. */
export const seenGridOpacity = (tracing: TracingImageState) =>
  isPhotographSeen(tracing) ? tracing.gridOpacity : 1

const peekOpacity = 0.3

/** A look through the grid, and back. */
export const toggleGridOpacity = () =>
  tracingImageProvider.setState(({ gridOpacity }) => ({ gridOpacity: gridOpacity >= 1 ? peekOpacity : 1 }))

/** New beads are worth seeing. Whoever chose another opacity keeps it. */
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

/** In the direction of the moment. */
export function stretchTracingImage(factor: number): void {
  const { stretchMode, stretchX, stretchY } = tracingImageProvider.getState()
  if (stretchMode === 'horizontal') setStretchScale({ stretchX: stretchX * factor })
  if (stretchMode === 'vertical') setStretchScale({ stretchY: stretchY * factor })
}

/** As it was when it came. */
export const resetStretch = () =>
  tracingImageProvider.setState({ place: null, isAligned: false, stretchX: 1, stretchY: 1 })
