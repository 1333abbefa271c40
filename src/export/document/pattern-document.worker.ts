import type { CustomInstructions } from '../../instructions/word-chart/step-model'
import { answerInBackground } from '../../platform/device/background-task'
import { keptFile } from '../../platform/device/kept-file'
import { logError } from '../../platform/log'
import { generateHighResThumbnailForPDF } from '../../services/pattern-picture'
import { cropBeadImage } from './bead-photo-crop'
import { writeInstructions } from './document-instructions'
import { paperPicture } from './paper-picture'
import { buildPatternDocument, type PatternDocumentSources } from './pattern-document'
import { symbolFiles } from './pdf-fonts'

/** What the page gathers. Everything that can be made from the piece itself is made here. */
export interface DocumentRequest
  extends Omit<
    PatternDocumentSources,
    'stepTexts' | 'compactLines' | 'startBead' | 'steps' | 'thumbnail' | 'gridImage'
  > {
  readonly recorded: CustomInstructions | null
}

// While the user is choosing.
for (const address of symbolFiles) keptFile(address).catch((error) => logError('No symbols yet: ', error))

answerInBackground(async (request: DocumentRequest) => {
  const { piece, settings, recorded } = request
  const asPicture = settings.includeGridImage && settings.useImageGrid
  // While the picture is packed, the steps are written.
  const drawing = settings.includeThumbnail || asPicture ? generateHighResThumbnailForPDF(piece) : null
  const instructions = writeInstructions(request, recorded)
  const beadImages = new Map<number, Uint8Array<ArrayBuffer>>()
  for (const [colour, photo] of request.beadImages) beadImages.set(colour, await cropBeadImage(photo))
  const picture = await drawing
  return buildPatternDocument(
    {
      ...request,
      ...instructions,
      beadImages,
      thumbnail: picture,
      gridImage: asPicture ? picture : null,
    },
    { loadFont: keptFile, openPicture: paperPicture },
  )
})
