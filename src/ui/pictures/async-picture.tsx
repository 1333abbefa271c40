import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { logError } from '../../platform/log'
import styles from './async-picture.module.css'

/** The bytes of a picture, or an address where only the browser itself may fetch them. */
export type PictureSource = Uint8Array | Blob | string

interface AsyncPictureProps {
  /** What the picture shows. Another key loads again; the old picture stays until the new one is there. */
  readonly pictureKey: string
  /** Long work can ask in between whether anybody still waits for it. */
  readonly load: (isWanted: () => boolean) => Promise<PictureSource | null | undefined>
  /** Stands in for a picture that does not exist or cannot be read. */
  readonly placeholder: ReactNode
  /** Shown until the first answer; the placeholder when nothing is given. */
  readonly waiting?: ReactNode
  readonly fit?: 'cover' | 'contain'
  readonly alt?: string
}

type Shown = 'waiting' | 'missing' | { readonly address: string }

/** A picture that fills its box as soon as it has been loaded. */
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
