import type { PanZoom } from '../../ui/pictures/pan-zoom'
import type { OpenPhoto } from '../open-photo'
import type { PhotoPart } from './picture-transform'

/** The state in which the user left the editor. It is restored when the editor opens again. */
interface ImageEditorSavedState {
  readonly part: PhotoPart
  readonly view: PanZoom
}

export interface ImageEditorResult {
  readonly choice: 'useAsTracing' | 'autoTransfer'
  readonly state: ImageEditorSavedState
}

export interface ImageEditorOptions {
  readonly photo: OpenPhoto
  readonly saved: ImageEditorSavedState | null
  /** Whether a photograph can be converted to a pattern for this piece. */
  readonly canTransfer: boolean
}
