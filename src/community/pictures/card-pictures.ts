import type { Argb } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { getDesignsByIds } from '../../library/design-repository'
import type { DesignDocument } from '../../model/design-document'
import { pieceOfDesign } from '../../model/piece-of-design'
import { standingWorker } from '../../platform/device/background-task'
import { logError } from '../../platform/log'
import { pictureBox } from '../../platform/storage/boxes'
import { loadRemotePicture, type RemotePicture } from '../../services/picture-cache'
import { getDesignImage } from '../../services/thumbnail-service'
import type { CollectionModel } from '../collections/collections-repository'
import type { CardRequest } from './draw-card'
import DrawingWorker from './draw-card.worker?worker'

const drawInBackground = standingWorker<CardRequest, Uint8Array>(DrawingWorker)

/** Twice as large as cards are on a phone. */
export const cardSize = { width: 520, height: 400 }
const coverSize = { width: 880, height: 495 }

/** Drawn once. A picture goes when its design or collection changes, for its key names them. */
async function kept(key: string, isWanted: () => boolean, request: () => Promise<CardRequest>) {
  const box = pictureBox('thumbnails')
  const drawn = await box.get<Uint8Array>(key)
  if (drawn || !isWanted()) return drawn ?? null
  const picture = await drawInBackground(await request())
  box.put(key, picture).catch((error) => logError('A picture is not kept: ', error))
  return picture
}

/** The picture that the owner chose, else the piece as it is worn. */
export async function designCardPicture(
  design: DesignDocument,
  isWanted: () => boolean,
): Promise<RemotePicture | null> {
  if (!design.id) return null
  if (design.thumbnailUrl) return getDesignImage(design)
  return kept(`card_${design.id}`, isWanted, async () => requestOf(design, cardSize))
}

/** The same in any size, to be painted on. It is not kept. */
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
  lying: design.data.lying === true,
  size,
})

const threads: readonly Argb[] = [0xffa4513f, 0xff36618e, 0xff4d6b43, 0xff6a4f96]
const cloth: Argb = 0xffefe3cf

/** The cover that was chosen; else some of the designs; of an empty collection its first letter, woven. */
export async function collectionCover(
  { id, name, coverImageUrl, designIds }: CollectionModel,
  isWanted: () => boolean,
): Promise<RemotePicture | null> {
  const key = `collection_${id}`
  try {
    if (coverImageUrl) return await loadRemotePicture(key, coverImageUrl)
  } catch (error) {
    logError('Error fetching collection image from URL: ', error)
  }
  return kept(key, isWanted, async () => {
    const designs = await getDesignsByIds(designIds.slice(0, 8))
    if (designs.length > 0) return { pieces: designs.map(pieceOfDesign), size: coverSize }
    const thread = threads[name.length % threads.length]
    return { name, thread, ground: cloth, size: coverSize }
  })
}
