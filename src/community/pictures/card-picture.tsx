/*
 * Delays the loading of card pictures until their frame comes near the viewport. An observer on
 * the frame sets a flag, the flag mounts the picture component, and that component calls the
 * loader. Once a wanted load has finished, its key is remembered, which keeps the picture mounted
 * after it scrolls away. A new key no longer matches, so the card must be near the viewport again
 * to load.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { DesignDocument } from '../../model/design-document'
import { AsyncPicture, type PictureSource } from '../../ui/pictures/async-picture'
import type { CollectionModel } from '../collections/collections-repository'
import { collectionCover, designCardPicture } from './card-pictures'

interface CardPictureProps {
  readonly pictureKey: string
  readonly load: (isWanted: () => boolean) => Promise<PictureSource | null>
  readonly placeholder?: ReactNode
}

/** A picture that loads when its card becomes visible. Loading is skipped when the card has scrolled away again. */
export function CardPicture({ pictureKey, load, placeholder = null }: CardPictureProps) {
  const frame = useRef<HTMLSpanElement>(null)
  const isOnScreen = useOnScreen(frame)
  const [loaded, setLoaded] = useState<string | null>(null)
  const loadOnce = async (isWanted: () => boolean) => {
    const picture = await load(isWanted)
    // Asked again after the wait, since the card may have become unwanted meanwhile. A null result
    // counts as loaded too, but a load that throws never gets here.
    if (isWanted()) setLoaded(pictureKey)
    return picture
  }
  return (
    <span ref={frame} style={{ display: 'block', width: '100%', height: '100%' }}>
      {(isOnScreen || loaded === pictureKey) && (
        <AsyncPicture
          pictureKey={pictureKey}
          load={loadOnce}
          waiting={<span />}
          placeholder={placeholder ?? <span />}
        />
      )}
    </span>
  )
}

/** Whether an element is visible or about to be. */
export function useOnScreen(element: React.RefObject<Element | null>): boolean {
  const [isOnScreen, setOnScreen] = useState(false)
  useEffect(() => {
    // The margin makes an element count as visible up to 150 pixels before it enters the viewport.
    const observer = new IntersectionObserver(([entry]) => setOnScreen(entry.isIntersecting), {
      rootMargin: '150px',
    })
    // Effects run after refs are attached, so the caller must render the element from its first
    // mount.
    observer.observe(element.current!)
    return () => observer.disconnect()
  }, [element])
  return isOnScreen
}

/** The finished piece. */
export const DesignCardPicture = ({ design }: { design: DesignDocument }) => (
  <CardPicture
    pictureKey={`${design.id} ${design.lastUpdated}`}
    load={(isWanted) => designCardPicture(design, isWanted)}
  />
)

export const CollectionCover = ({ collection }: { collection: CollectionModel }) => (
  <CardPicture
    pictureKey={`${collection.id} ${collection.record.lastUpdated}`}
    load={(isWanted) => collectionCover(collection, isWanted)}
  />
)
