import { tracingImageProvider } from '../state/tracing-image'
import { openCanvas } from './open-canvas'
import { alignedPlace } from './tracing-place'

/** Lays the photograph exactly over the beads. False when there is nothing to lay it over. */
export function autoAlignTracingImage(): boolean {
  const place = tracingImageProvider.getState().imageBytes && alignedPlace(openCanvas())
  if (!place) return false
  tracingImageProvider.setState({ place, isAligned: true, stretchX: 1, stretchY: 1 })
  return true
}
