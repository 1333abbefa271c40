import { tracingImageProvider } from '../state/tracing-image'
import { openCanvas } from './open-canvas'
import { alignedPlace } from './tracing-place'

/** Scales the photograph to cover the beads exactly. Returns false without a photograph or beads. */
export function autoAlignTracingImage(): boolean {
  const place = tracingImageProvider.getState().imageBytes && alignedPlace(openCanvas())
  if (!place) return false
  tracingImageProvider.setState({ place, isAligned: true, stretchX: 1, stretchY: 1 })
  return true
}
