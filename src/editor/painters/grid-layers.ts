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

/** Time per frame for rendering sharper tiles, in milliseconds, and for the first frame, before anything moves. */
const refiningTime = 8
const openingTime = 60
/** Tiles are kept within `spare` pixels around the view and released `reach` pixels further out. */
const spare = 256
const reach = 256
/** The size limit of the low-resolution picture of the whole grid. */
const mostDistantPixels = 1_000_000
const finestDistantScale = 4

/**
 * Caches the picture of a grid in tiles at the resolution of the view. A low-resolution picture of the whole grid is
 * shown where tiles are still missing.
 */
class TiledGridLayers implements GridLayers {
  private readonly sheet = new PixelSheet(tileSide)
  private readonly unusedTiles: Canvas2d[] = []
  private painter: PatternGridPainter | null = null
  private distant: PictureTiles | null = null
  private fine: PictureTiles | null = null
  /** The tiles of the previous zoom level. They are shown until the new ones are ready. */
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
    // Missing parts show the low-resolution picture. Sharper tiles follow as fast as the device can paint them.
    else distant.complete(seenOf(distant), () => true)

    const stretch = scale / fine.scale
    context.imageSmoothingEnabled = stretch !== 1
    context.imageSmoothingQuality = stretch < 0.6 ? 'medium' : 'low'
    for (const tiles of isSharp ? [fine] : this.allTiles) tiles.copyTo(context, origin, scale / tiles.scale)

    // Prepares tiles that the next frames may need.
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

  /** Called when the grid is the same but letters, finishes or codes have changed. */
  private renew(): void {
    if (!this.painter) return
    const { config } = this.painter
    this.painter = new PatternGridPainter(config, picturesFor(config))
    for (const tiles of this.allTiles) tiles.spoil()
    this.requestPaint(true)
  }

  /** Ordered from low to high resolution. */
  private get allTiles(): PictureTiles[] {
    return [...new Set([this.distant, this.former, this.fine])].filter((tiles) => tiles !== null)
  }

  /** While zooming, the existing tiles are stretched. */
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

/** Reuses the cached bead pictures unless the beads of this grid look different. */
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

/** At rest the view is aligned to whole pixels, so that tiles are copied unchanged. */
function placeOnPixels({ left, top, scale, pixelRatio, isZooming }: CanvasView) {
  const place = (length: number) => (isZooming ? length * pixelRatio : Math.round(length * pixelRatio))
  return { scale: scale * pixelRatio, origin: { x: place(left), y: place(top) } }
}

function distantScale({ width, height }: Rect): number {
  return Math.min(finestDistantScale, Math.sqrt(mostDistantPixels / (width * height)))
}
