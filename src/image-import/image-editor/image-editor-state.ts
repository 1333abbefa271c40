import type { PanZoom } from '../../ui/pictures/pan-zoom'
import type { OpenPhoto } from '../open-photo'
import type { PhotoPart } from './picture-transform'

/** How the user left the editor: it opens again in the same way. */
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
  /** Whether the piece can take a pattern made of a photograph. */
  readonly canTransfer: boolean
}
