import { useDeferredValue, useEffect, useMemo, useRef } from 'react'
import { cssColour } from '../../basics/argb'
import { columnCount, rowCount } from '../../basics/grid'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { Piece } from '../../stitch/piece'
import { designThumbnailPainter } from '../../stitch/previews/design-thumbnail-painter'
import { usePictureAddress } from '../../ui/pictures/use-picture-address'
import { patternRoom } from '../document/sheet-flow'
import { plainLook } from '../pages/page-layout'
import { type PrintedPattern, writePatternSvg } from '../pages/pattern-page'
import { buildPatternPages } from '../pages/pattern-pages'
import type { WrittenMetadata } from '../settings/document-metadata'
import styles from './pattern-document-dialog.module.css'

const side = 56
/** A page with more beads takes longer than a glance is worth. */
const mostDrawnBeads = 8000
/** Lines around the beads would be all that is seen. */
const smallLook = { ...plainLook, hasOutlines: false }

/**
 * The first page of the pattern, as it is going to be printed. It comes when the rest of the dialog
 * stands, and follows the choices without holding them up.
 */
export function PagePicture({ pattern }: { pattern: PrintedPattern }) {
  const shown = useDeferredValue(pattern, null)
  return shown && <DrawnPage pattern={shown} />
}

function DrawnPage({ pattern }: { pattern: PrintedPattern }) {
  const { grid } = pattern.piece
  const isLarge = rowCount(grid) * columnCount(grid) > mostDrawnBeads
  const drawing = useMemo(() => {
    const [page] = isLarge ? [] : buildPatternPages(pattern, patternRoom(pattern.settings.pageFormat))
    return page ? new Blob([writePatternSvg(page, smallLook)], { type: 'image/svg+xml' }) : null
  }, [pattern, isLarge])
  const address = usePictureAddress(drawing)
  if (drawing && !address) return null
  return address ? <img src={address} alt="" /> : <PiecePicture piece={pattern.piece} />
}

export function PiecePicture({ piece }: { piece: Piece }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    const context = canvas.current!.getContext('2d')!
    context.clearRect(0, 0, 2 * side, 2 * side)
    designThumbnailPainter(piece)(context, { width: 2 * side, height: 2 * side })
  }, [piece])
  return <canvas ref={canvas} width={2 * side} height={2 * side} />
}

export function FilePicture({ file }: { file: Uint8Array<ArrayBuffer> }) {
  const address = usePictureAddress(file)
  return address && <img src={address} alt="" />
}

const lengths = [34, 26, 31, 22, 33, 28, 34, 19]

export function StepsPicture() {
  return (
    <span className={styles.lines}>
      {lengths.slice(0, 5).map((length, index) => (
        <i key={index}>
          <b />
          <s style={{ width: length - 4 }} />
        </i>
      ))}
    </span>
  )
}

export function CompactPicture() {
  return (
    <span className={styles.lines}>
      {lengths.map((length, index) => (
        <s key={index} style={{ width: length + 8 }} />
      ))}
    </span>
  )
}

export function MaterialsPicture({ materials }: { materials: readonly MaterialEntry[] }) {
  return (
    <span className={styles.lines}>
      {materials.slice(0, 5).map(({ color }, index) => (
        <i key={color}>
          <b style={{ background: cssColour(color) }} />
          <s style={{ width: lengths[index] - 4 }} />
        </i>
      ))}
    </span>
  )
}

export function FactsPicture({ metadata }: { metadata: WrittenMetadata }) {
  return (
    <span className={styles.facts} dir="ltr">
      <b>{metadata.dimensions}</b>
      <br />
      {metadata.stitch}
      <br />
      {metadata.sizeCm}
    </span>
  )
}
