import { tracingImageProvider } from '../editor/state/tracing-image'
import { pushNamedRoute } from '../ui/navigation'
import { isImageModelConfigured } from './generative-image-service'
import { type SourcePicture, sourcePicture } from './source-picture'

/** Asks for a picture. Offers the tracing photograph, if there is one. Resolves to null when cancelled. */
type AskForPicture = (
  tracingImage?: SourcePicture['picture'] | null,
) => Promise<SourcePicture['picture'] | null>

export function openAiProductEditor(source: SourcePicture | null): void {
  sourcePicture.setState(source, true)
  pushNamedRoute('aiProductEditor')
}

/**
 * Asks for a picture and opens the product editor with it. Without an image model, the page opens at once, because it
 * explains that.
 */
export async function openAiEditorWithPhotograph(
  ask: AskForPicture,
  tracingImage: SourcePicture['picture'] | null = null,
): Promise<void> {
  if (!isImageModelConfigured()) return openAiProductEditor(null)
  const picture = await ask(tracingImage)
  if (picture) openAiProductEditor({ picture })
}

export const openAiEditorFromGridEditor = (ask: AskForPicture): Promise<void> =>
  openAiEditorWithPhotograph(ask, tracingImageProvider.getState().imageBytes)
