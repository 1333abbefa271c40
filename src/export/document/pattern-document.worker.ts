import type { CustomInstructions } from '../../instructions/word-chart/step-model'
import { answerInBackground } from '../../platform/device/background-task'
import { cachedFile } from '../../platform/device/cached-file'
import { logError } from '../../platform/log'
import { generateHighResThumbnailForPDF } from '../../services/pattern-picture'
import { cropBeadImage } from './bead-photo-crop'
import { writeInstructions } from './document-instructions'
import { paperPicture } from './paper-picture'
import { buildPatternDocument, type PatternDocumentSources } from './pattern-document'
import { symbolFiles } from './pdf-fonts'

/** What the page sends to the worker. The worker creates everything that only depends on the piece. */
export interface DocumentRequest
  extends Omit<
    PatternDocumentSources,
    'stepTexts' | 'compactLines' | 'startBead' | 'steps' | 'thumbnail' | 'gridImage'
  > {
  readonly recorded: CustomInstructions | null
}

// Loads the symbol fonts in advance, while the user is still choosing.
for (const address of symbolFiles) cachedFile(address).catch((error) => logError('No symbols yet: ', error))

answerInBackground(async (request: DocumentRequest) => {
  const { piece, settings, recorded } = request
  const asPicture = settings.includeGridImage && settings.useImageGrid
  // Not awaited yet: the steps are written while the picture is being compressed.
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
    { loadFont: cachedFile, openPicture: paperPicture },
  )
})
