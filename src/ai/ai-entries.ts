import { tracingImageProvider } from '../editor/state/tracing-image'
import { pushNamedRoute } from '../ui/navigation'
import { isImageModelConfigured } from './generative-image-service'
import { type SourcePicture, sourcePicture } from './source-picture'

/** Asks for a picture: the one under the open design is offered where there is one. */
type AskForPicture = (
  tracingImage?: SourcePicture['picture'] | null,
) => Promise<SourcePicture['picture'] | null>

export function openAiProductEditor(source: SourcePicture | null): void {
  sourcePicture.setState(source, true)
  pushNamedRoute('aiProductEditor')
}

/** Where there is no image model, its page says so before anybody looks for a picture. */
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
