/*
 * Draws the small pictures that stand beside the choices of the dialog. The page picture is the
 * costly one: it builds real pattern pages, turns the first into an SVG image and falls back to a
 * simple drawing of the piece when there is no page to show. The others are a canvas, an image
 * from bytes, or a few styled lines that merely suggest a layout.
 */
import { useDeferredValue, useEffect, useMemo, useRef } from 'react'
import { cssColour } from '../../basics/argb'
import { columnCount, rowCount } from '../../basics/grid'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { Piece } from '../../stitch/piece'
import { designThumbnailPainter } from '../../stitch/previews/design-thumbnail-painter'
import { usePictureAddress } from '../../ui/pictures/use-picture-address'
import { patternArea } from '../document/sheet-flow'
import { plainLook } from '../pages/page-layout'
import { type PrintedPattern, writePatternSvg } from '../pages/pattern-page'
import { buildPatternPages } from '../pages/pattern-pages'
import type { WrittenMetadata } from '../settings/document-metadata'
import styles from './pattern-document-dialog.module.css'

/**
 * The canvas below has twice this many pixels on a side, 112.
 */
const thumbnailSide = 56
/** Larger patterns take too long to draw for a thumbnail. */
const maxDrawnBeads = 8000
/** At this size, outlines would hide the beads. */
const smallLook = { ...plainLook, hasOutlines: false }

/**
 * The first page of the pattern as it will be printed. Its rendering is deferred, so that it delays neither the dialog
 * nor its controls.
 */
export function PagePicture({ pattern }: { pattern: PrintedPattern }) {
  // The initial value null makes the first render show nothing, and the pattern follows in a later
  // render of low priority. On later changes the previous page stays visible until the new one is
  // ready.
  const shown = useDeferredValue(pattern, null)
  return shown && <DrawnPage pattern={shown} />
}

/**
 * Relies on `pattern` keeping its identity while nothing relevant changes, because a new object
 * means building and writing the page again. The dialog memoises it for that reason.
 */
function DrawnPage({ pattern }: { pattern: PrintedPattern }) {
  const { grid } = pattern.piece
  // Counts all cells of the grid: 100 by 80 is exactly 8000 and still drawn, 100 by 81 is not.
  const isLarge = rowCount(grid) * columnCount(grid) > maxDrawnBeads
  const drawing = useMemo(() => {
    // For a large pattern the empty list leaves `page` undefined, so the expensive page building
    // is skipped altogether and `drawing` becomes null. The same happens if no page comes back.
    const [page] = isLarge ? [] : buildPatternPages(pattern, patternArea(pattern.settings.pageFormat))
    return page ? new Blob([writePatternSvg(page, smallLook)], { type: 'image/svg+xml' }) : null
  }, [pattern, isLarge])
  const address = usePictureAddress(drawing)
  // The drawing exists but its address does not yet. Showing nothing for that moment avoids a
  // flash of the fallback picture, which is meant only for patterns without a drawing.
  if (drawing && !address) return null
  return address ? <img src={address} alt="" /> : <PiecePicture piece={pattern.piece} />
}

export function PiecePicture({ piece }: { piece: Piece }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  // Runs as an effect because the canvas element exists only after the render has been committed;
  // that is also why the ref can be asserted as present.
  useEffect(() => {
    const context = canvas.current!.getContext('2d')!
    // The same canvas is used again when the piece changes, so the old picture has to go first.
    context.clearRect(0, 0, 2 * thumbnailSide, 2 * thumbnailSide)
    designThumbnailPainter(piece)(context, { width: 2 * thumbnailSide, height: 2 * thumbnailSide })
  }, [piece])
  return <canvas ref={canvas} width={2 * thumbnailSide} height={2 * thumbnailSide} />
}

export function FilePicture({ file }: { file: Uint8Array<ArrayBuffer> }) {
  const address = usePictureAddress(file)
  return address && <img src={address} alt="" />
}

/**
 * Uneven lengths that make the lines look like text. The steps take the first five less 4, so 30,
 * 22, 27, 18 and 29, to make up for the mark in front; the compact picture takes all eight plus 8.
 */
const lineLengths = [34, 26, 31, 22, 33, 28, 34, 19]

export function StepsPicture() {
  return (
    <span className={styles.lines}>
      {lineLengths.slice(0, 5).map((length, index) => (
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
      {lineLengths.map((length, index) => (
        <s key={index} style={{ width: length + 8 }} />
      ))}
    </span>
  )
}

/**
 * Shows the real colours of at most five materials. The limit also keeps `index` within
 * `lineLengths`; raising it above eight would give undefined widths.
 */
export function MaterialsPicture({ materials }: { materials: readonly MaterialEntry[] }) {
  return (
    <span className={styles.lines}>
      {materials.slice(0, 5).map(({ color }, index) => (
        <i key={color}>
          <b style={{ background: cssColour(color) }} />
          <s style={{ width: lineLengths[index] - 4 }} />
        </i>
      ))}
    </span>
  )
}

/**
 * Fixed to left-to-right, so that measurements such as "10 × 20" keep their order in a
 * right-to-left interface.
 */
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
