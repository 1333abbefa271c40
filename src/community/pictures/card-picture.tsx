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
  const place = useRef<HTMLSpanElement>(null)
  const isSeen = useOnScreen(place)
  const [loaded, setLoaded] = useState<string | null>(null)
  const loadAndKeep = async (isWanted: () => boolean) => {
    const picture = await load(isWanted)
    if (isWanted()) setLoaded(pictureKey)
    return picture
  }
  return (
    <span ref={place} style={{ display: 'block', width: '100%', height: '100%' }}>
      {(isSeen || loaded === pictureKey) && (
        <AsyncPicture
          pictureKey={pictureKey}
          load={loadAndKeep}
          waiting={<span />}
          placeholder={placeholder ?? <span />}
        />
      )}
    </span>
  )
}

/** Whether an element is visible or about to be. */
export function useOnScreen(element: React.RefObject<Element | null>): boolean {
  const [isSeen, setSeen] = useState(false)
  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => setSeen(entry.isIntersecting), {
      rootMargin: '150px',
    })
    observer.observe(element.current!)
    return () => observer.disconnect()
  }, [element])
  return isSeen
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
