import { useLayoutEffect, useRef } from 'react'
import { type Piece, pieceGeometry } from '../stitch/piece'
import { layoutCellPainter } from '../stitch/previews/layout-cell-painter'
import { containRect } from '../ui/pictures/contain-rect'
import type { PhotoPart } from './image-editor/picture-transform'
import type { OpenPhoto } from './open-photo'
import { PhotoPicture } from './photo-picture'
import styles from './transfer-preview.module.css'
import { useElementSize } from './use-element-size'

interface TransferPreviewProps {
  readonly photo: OpenPhoto
  readonly part: PhotoPart
  readonly pattern: Piece | null
  readonly showsPhoto: boolean
  /** True while a new pattern is being made. */
  readonly isWaiting: boolean
  /** The zoom factor of the surrounding view. */
  readonly zoom?: number
}

/** Shows the photograph, or the pattern made from it, at the same place, so that they are easy to compare. */
export function TransferPreview({
  photo,
  part,
  pattern,
  showsPhoto,
  isWaiting,
  zoom = 1,
}: TransferPreviewProps) {
  const [room, measure] = useElementSize()
  const size = pattern ? pieceGeometry(pattern).patternSize : part.crop
  const place = containRect(size.width, size.height, room)
  return (
    <div ref={measure} className={styles.room}>
      <div className={styles.place} style={place}>
        {showsPhoto ? (
          <PhotoPicture photo={photo} part={part} />
        ) : (
          pattern && (
            <PatternPicture
              pattern={pattern}
              isFaded={isWaiting}
              width={place.width * Math.ceil(zoom)}
              height={place.height * Math.ceil(zoom)}
            />
          )
        )}
      </div>
    </div>
  )
}

interface PatternPictureProps {
  readonly pattern: Piece
  readonly isFaded: boolean
  readonly width: number
  readonly height: number
}

/** The maximum size of the canvas in pixels. It shows every bead and fits into a phone's memory. */
const longestSide = 3000

function PatternPicture({ pattern, isFaded, width, height }: PatternPictureProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const scale = Math.min(window.devicePixelRatio, longestSide / Math.max(width, height))
    canvas.current!.width = Math.round(width * scale)
    canvas.current!.height = Math.round(height * scale)
    const context = canvas.current!.getContext('2d')!
    context.scale(scale, scale)
    layoutCellPainter(pieceGeometry(pattern), pattern.grid)(context, { width, height })
  }, [pattern, width, height])
  return (
    <canvas ref={canvas} aria-hidden className={styles.pattern} style={{ opacity: isFaded ? 0.55 : 1 }} />
  )
}
