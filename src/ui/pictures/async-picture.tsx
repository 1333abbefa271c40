import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { logError } from '../../platform/log'
import styles from './async-picture.module.css'

/** The bytes of a picture, or an address when only the browser itself can load it. */
export type PictureSource = Uint8Array | Blob | string

interface AsyncPictureProps {
  /** Identifies the picture. A new key starts a new load; the old picture stays visible until it is done. */
  readonly pictureKey: string
  /** `isWanted` lets long work stop when the picture is no longer needed. */
  readonly load: (isWanted: () => boolean) => Promise<PictureSource | null | undefined>
  /** Shown when the picture does not exist or cannot be read. */
  readonly placeholder: ReactNode
  /** Shown while loading; defaults to the placeholder. */
  readonly waiting?: ReactNode
  readonly fit?: 'cover' | 'contain'
  readonly alt?: string
}

type Shown = 'waiting' | 'missing' | { readonly address: string }

/** A picture that loads asynchronously and fills its box. */
export function AsyncPicture({
  pictureKey,
  load,
  placeholder,
  waiting = placeholder,
  fit = 'cover',
  alt = '',
}: AsyncPictureProps) {
  const [shown, setShown] = useState<Shown>('waiting')
  const loadPicture = useEffectEvent(load)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key alone says when to load again.
  useEffect(() => {
    let wanted = true
    loadPicture(() => wanted)
      .catch((error: unknown) => logError('Failed to load a picture: ', error))
      .then((source) => {
        if (wanted) setShown(source ? { address: addressOf(source) } : 'missing')
      })
    return () => {
      wanted = false
    }
  }, [pictureKey])

  useEffect(() => {
    if (typeof shown === 'object') return () => URL.revokeObjectURL(shown.address)
  }, [shown])

  return (
    <span className={styles.frame}>
      {shown === 'waiting' && waiting}
      {shown === 'missing' && placeholder}
      {typeof shown === 'object' && (
        <img
          key={shown.address}
          src={shown.address}
          alt={alt}
          draggable={false}
          onError={() => setShown('missing')}
          className={styles.picture}
          style={{ objectFit: fit }}
        />
      )}
    </span>
  )
}

function addressOf(source: PictureSource): string {
  if (typeof source === 'string') return source
  return URL.createObjectURL(source instanceof Blob ? source : new Blob([source as BlobPart]))
}
