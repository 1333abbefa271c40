import type { Argb } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { getDesignsByIds } from '../../library/design-repository'
import { type DesignDocument, savedAtOf } from '../../model/design-document'
import { pieceOfDesign } from '../../model/piece-of-design'
import { queuedWorker } from '../../platform/device/background-task'
import { logError } from '../../platform/log'
import {
  cachePicture,
  loadRemotePicture,
  type RemotePicture,
  readCachedPicture,
} from '../../services/picture-cache'
import { getDesignImage, storedVersion } from '../../services/thumbnail-service'
import type { CollectionModel } from '../collections/collections-repository'
import type { CardRequest } from './draw-card'
import DrawingWorker from './draw-card.worker?worker'

const drawInBackground = queuedWorker<CardRequest, Uint8Array>(DrawingWorker)

/** Twice the size of a card on a phone. */
const cardSize = { width: 520, height: 400 }
const coverSize = { width: 880, height: 495 }

/**
 * Returns the cached picture of this version, or draws it. The drawing is cached unless designs are missing from it.
 */
async function cachedOrDrawn(
  key: string,
  version: string,
  isWanted: () => boolean,
  request: () => Promise<CardRequest & { readonly isComplete?: boolean }>,
) {
  const cached = await readCachedPicture('thumbnails', key, version)
  if (cached || !isWanted()) return cached
  const { isComplete = true, ...card } = await request()
  const picture = await drawInBackground(card)
  if (isComplete) {
    cachePicture('thumbnails', key, version, picture).catch((error) =>
      logError('A picture is not kept: ', error),
    )
  }
  return picture
}

/** The picture that the owner uploaded, else a drawing of the finished piece. */
export async function designCardPicture(
  design: DesignDocument,
  isWanted: () => boolean,
): Promise<RemotePicture | null> {
  if (!design.id) return null
  if (design.thumbnailUrl) return getDesignImage(design)
  return cachedOrDrawn(`card_${design.id}`, String(savedAtOf(design.data)), isWanted, async () =>
    requestOf(design, cardSize),
  )
}

/** The same picture in any size, for painting on a canvas. It is not cached. */
export async function pieceBitmap(design: DesignDocument, size: Size): Promise<ImageBitmap | null> {
  try {
    const picture = await drawInBackground(requestOf(design, size))
    return await createImageBitmap(new Blob([picture as BlobPart]))
  } catch (error) {
    logError('The piece could not be painted: ', error)
    return null
  }
}

const requestOf = (design: DesignDocument, size: Size): CardRequest => ({
  piece: pieceOfDesign(design),
  isHorizontal: design.data.lying === true,
  size,
})

const threads: readonly Argb[] = [0xffa4513f, 0xff36618e, 0xff4d6b43, 0xff6a4f96]
const cloth: Argb = 0xffefe3cf

/** The uploaded cover, else a picture of some designs. An empty collection shows its first letter, woven in beads. */
export async function collectionCover(
  { id, name, coverImageUrl, designIds, record }: CollectionModel,
  isWanted: () => boolean,
): Promise<RemotePicture | null> {
  const key = `collection_${id}`
  try {
    if (coverImageUrl)
      return await loadRemotePicture(key, coverImageUrl, `${record.lastUpdated} ${coverImageUrl}`)
  } catch (error) {
    logError('Error fetching collection image from URL: ', error)
  }
  const coverDesignIds = designIds.slice(0, 8)
  const version = [name, ...coverDesignIds.map((designId) => `${designId} ${storedVersion(designId)}`)].join()
  return cachedOrDrawn(key, version, isWanted, async () => {
    const { designs, failure } = await getDesignsByIds(coverDesignIds)
    const isComplete = failure === null // otherwise the next attempt may show more
    if (designs.length > 0) return { pieces: designs.map(pieceOfDesign), size: coverSize, isComplete }
    const thread = threads[name.length % threads.length]
    return { name, thread, ground: cloth, size: coverSize, isComplete }
  })
}
