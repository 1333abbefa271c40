import type { Rect } from '../../basics/rect'
import { colorDatabase } from '../../colour/colour-database'
import { logError } from '../../platform/log'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { grown, overlap, scaled } from './areas'
import { type BeadLook, BeadPictures } from './bead-pictures'
import { loadCanvasFont } from './canvas-text'
import { paintDropPreview, paintSelection } from './edit-previews'
import type {
  CanvasView,
  CreateGridLayers,
  GridLayers,
  GridOverlay,
  GridPainterConfig,
} from './grid-painter-config'
import { paintLineMarkers } from './line-markers'
import { paintMarked } from './marked-beads'
import { paintMirrorAxes } from './mirror-axes'
import { PatternGridPainter, type PicturePart } from './pattern-grid-painter'
import { patternPlaces } from './pattern-places'
import { changedParts } from './picture-changes'
import { PictureTiles, tileSide } from './picture-tiles'
import { PixelSheet } from './pixel-sheet'
import { paintSurroundings } from './surroundings'

/** Milliseconds of a frame that may go into finer pictures, and of the first one, while nothing moves yet. */
const refiningTime = 8
const openingTime = 60
/** Pixels that are kept ready around the view, and how much further away they are given up. */
const spare = 256
const reach = 256
/** Of the distant picture. */
const mostDistantPixels = 1_000_000
const finestDistantScale = 4

/**
 * Keeps the picture of a grid in tiles, as fine as the view shows it. Beneath lies a distant picture of the whole
 * grid, which is seen where finer tiles are still missing.
 */
class TiledGridLayers implements GridLayers {
  private readonly sheet = new PixelSheet(tileSide)
  private readonly unusedTiles: Canvas2d[] = []
  private painter: PatternGridPainter | null = null
  private distant: PictureTiles | null = null
  private fine: PictureTiles | null = null
  /** As fine as the view was before. It is seen until the new tiles are there. */
  private former: PictureTiles | null = null
  private readonly stopWatchingCatalogues = colorDatabase.subscribe(() => this.renew())

  constructor(private readonly requestPaint: (hasOtherWords?: boolean) => void) {
    loadCanvasFont().then(
      (hasArrived) => hasArrived && this.renew(),
      (error) => logError('The grid is written in another font: ', error),
    )
  }

  show(config: GridPainterConfig): void {
    const before = this.painter
    const next = new PatternGridPainter(config, picturesFor(config, before?.pictures))
    this.painter = next
    if (before?.places !== next.places || before.turns.count !== next.turns.count) {
      this.forgetTiles()
      return
    }
    const parts = changedParts(before, next)
    for (const tiles of this.allTiles) {
      if (parts) for (const part of parts) tiles.repair(part)
      else tiles.spoil()
      if (next.hasOtherLetters && next.pictures.showLettersAt(tiles.scale)) tiles.age()
    }
  }

  paint(canvas: HTMLCanvasElement, view: CanvasView): void {
    const context = clearedContext(canvas, view)
    const { painter } = this
    if (!painter) return
    const end = performance.now() + (this.fine ? refiningTime : openingTime)
    const hasTime = () => performance.now() < end
    const { scale, origin } = placeOnPixels(view)
    this.distant ??= this.newTiles(distantScale(painter.bounds))
    const { distant } = this
    const fine = this.tilesFor(scale, view.isZooming)
    const shown = { left: -origin.x, top: -origin.y, width: canvas.width, height: canvas.height }
    const seenOf = (tiles: PictureTiles, around = 0) =>
      overlap(scaled(painter.bounds, tiles.scale), grown(scaled(shown, tiles.scale / scale), around))

    fine.refresh(seenOf(fine))
    const isSharp = fine.complete(seenOf(fine), view.isZooming ? () => false : hasTime)
    if (isSharp) this.forgetFormer()
    // Whatever is not there yet is seen from afar. Sharper pictures follow as fast as the device paints them.
    else distant.complete(seenOf(distant), () => true)

    const stretch = scale / fine.scale
    context.imageSmoothingEnabled = stretch !== 1
    context.imageSmoothingQuality = stretch < 0.6 ? 'medium' : 'low'
    for (const tiles of isSharp ? [fine] : this.allTiles) tiles.copyTo(context, origin, scale / tiles.scale)

    // What the next frames may need.
    if (!view.isZooming && fine !== distant) fine.release(seenOf(fine, spare + reach))
    const isReady =
      (view.isZooming || (isSharp && fine.complete(seenOf(fine, spare), hasTime))) &&
      distant.complete(scaled(painter.bounds, distant.scale), hasTime)
    if (!isReady) this.requestPaint()
  }

  paintOverlay(canvas: HTMLCanvasElement, view: CanvasView, overlay: GridOverlay): void {
    const context = clearedContext(canvas, view)
    const { painter } = this
    if (!painter) return
    const { scale, origin } = placeOnPixels(view)
    const { geometry } = painter.places
    const { marked, selection, dropPreview, mirrors, phases } = overlay
    context.save()
    context.translate(origin.x, origin.y)
    context.scale(scale, scale)
    context.transform(...painter.turns.matrix)
    if (marked?.size) paintMarked(context, painter.places, marked, view.scale)
    if (mirrors) paintMirrorAxes(context, painter.config, mirrors)
    if (selection) paintSelection(context, selection, geometry.cellWidth)
    if (phases) paintLineMarkers(context, geometry, phases, view.scale)
    context.restore()
    context.save()
    context.scale(view.pixelRatio, view.pixelRatio)
    paintSurroundings(context, painter.surroundings, painter, view)
    context.restore()
    if (dropPreview) paintDropPreview(context, painter, dropPreview, { scale, origin }, this.sheet)
  }

  close(): void {
    this.stopWatchingCatalogues()
    this.painter = null
    this.forgetTiles()
  }

  /** The same grid, whose letters, finishes or codes have changed. */
  private renew(): void {
    if (!this.painter) return
    const { config } = this.painter
    this.painter = new PatternGridPainter(config, picturesFor(config))
    for (const tiles of this.allTiles) tiles.spoil()
    this.requestPaint(true)
  }

  /** The sharpest last. */
  private get allTiles(): PictureTiles[] {
    return [...new Set([this.distant, this.former, this.fine])].filter((tiles) => tiles !== null)
  }

  /** While the view is zooming, the tiles of before are stretched. */
  private tilesFor(scale: number, isZooming: boolean): PictureTiles {
    const { distant, fine } = this
    if (fine && (isZooming || fine.scale === scale)) return fine
    if (fine !== distant) {
      this.forgetFormer()
      this.former = fine
    }
    this.fine = distant && scale <= distant.scale ? distant : this.newTiles(scale)
    return this.fine
  }

  private newTiles(scale: number): PictureTiles {
    const paint = (canvas: Canvas2d, part: PicturePart) => this.painter?.paint(canvas, part, this.sheet)
    return new PictureTiles(scale, paint, this.unusedTiles)
  }

  private forgetFormer(): void {
    this.former?.release()
    this.former = null
  }

  private forgetTiles(): void {
    for (const tiles of this.allTiles) tiles.release()
    this.distant = this.former = this.fine = null
  }
}

export const createGridLayers: CreateGridLayers = (requestPaint) => new TiledGridLayers(requestPaint)

/** The pictures that are there already, unless the beads of this grid look otherwise. */
function picturesFor(config: GridPainterConfig, known?: BeadPictures): BeadPictures {
  const { beadSize, isRealistic, showsLetters, emptyCells, weaving } = config
  const { geometry, star } = patternPlaces(config)
  const { cellWidth: width, cellHeight: height } = star ?? geometry
  const look: BeadLook = {
    width,
    height,
    shape: beadSize.shape,
    isRealistic,
    emptyCells: weaving ? 'hidden' : emptyCells,
    hasLetters: showsLetters,
  }
  const isSame =
    known && (Object.keys(look) as (keyof BeadLook)[]).every((key) => known.look[key] === look[key])
  return isSame ? known : new BeadPictures(look)
}

function clearedContext(canvas: HTMLCanvasElement, view: CanvasView): CanvasRenderingContext2D {
  const width = Math.round(view.width * view.pixelRatio)
  const height = Math.round(view.height * view.pixelRatio)
  const context = canvas.getContext('2d')!
  if (canvas.width !== width || canvas.height !== height) {
    canvas.width = width
    canvas.height = height
  } else {
    context.clearRect(0, 0, width, height)
  }
  return context
}

/** A view at rest begins on a whole pixel, so that its tiles are copied as they are. */
function placeOnPixels({ left, top, scale, pixelRatio, isZooming }: CanvasView) {
  const place = (length: number) => (isZooming ? length * pixelRatio : Math.round(length * pixelRatio))
  return { scale: scale * pixelRatio, origin: { x: place(left), y: place(top) } }
}

function distantScale({ width, height }: Rect): number {
  return Math.min(finestDistantScale, Math.sqrt(mostDistantPixels / (width * height)))
}
