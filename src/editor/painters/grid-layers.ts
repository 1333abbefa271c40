import type { Rect } from '../../basics/rect'
import { colorDatabase } from '../../colour/colour-database'
import { logError } from '../../platform/log'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { enlarged, overlap, scaled } from './areas'
import { type BeadAppearance, BeadPictures } from './bead-pictures'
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

/** Time per frame for rendering sharper tiles, and for the first frame, before anything moves. */
const refineBudgetMs = 8
const firstFrameBudgetMs = 60
/**
 * Tiles within `keptMargin` pixels around the view are prepared. They are released when they are `releaseMargin` pixels
 * further out.
 */
const keptMargin = 256
const releaseMargin = 256
/** The size limits of the low-resolution picture of the whole grid. */
const maxOverviewPixels = 1_000_000
const maxOverviewScale = 4

/**
 * Caches the picture of a grid in tiles at the resolution of the view. A low-resolution picture of the whole grid is
 * shown where tiles are still missing.
 */
class TiledGridLayers implements GridLayers {
  private readonly sheet = new PixelSheet(tileSide)
  private readonly unusedTiles: Canvas2d[] = []
  private painter: PatternGridPainter | null = null
  private overview: PictureTiles | null = null
  private fine: PictureTiles | null = null
  /** The tiles of the previous zoom level, shown until the new ones are ready. */
  private previous: PictureTiles | null = null
  private readonly stopWatchingCatalogues = colorDatabase.subscribe(() => this.repaintAll())

  constructor(private readonly requestPaint: (hasNewTexts?: boolean) => void) {
    loadCanvasFont().then(
      (wasLoaded) => wasLoaded && this.repaintAll(),
      (error) => logError('The grid is written in another font: ', error),
    )
  }

  show(config: GridPainterConfig): void {
    const before = this.painter
    const next = new PatternGridPainter(config, picturesFor(config, before?.pictures))
    this.painter = next
    if (before?.places !== next.places || before.turns.count !== next.turns.count) {
      this.releaseTiles()
      return
    }
    const parts = changedParts(before, next)
    for (const tiles of this.allTiles) {
      if (parts) for (const part of parts) tiles.repair(part)
      else tiles.invalidate()
      if (next.hasChangedLetters && next.pictures.showLettersAt(tiles.scale)) tiles.markOutdated()
    }
  }

  paint(canvas: HTMLCanvasElement, view: CanvasView): void {
    const context = clearedContext(canvas, view)
    const { painter } = this
    if (!painter) return
    const end = performance.now() + (this.fine ? refineBudgetMs : firstFrameBudgetMs)
    const hasTime = () => performance.now() < end
    const { scale, origin } = placeOnPixels(view)
    this.overview ??= this.newTiles(overviewScale(painter.bounds))
    const { overview } = this
    const fine = this.tilesFor(scale, view.isZooming)
    const visibleArea = { left: -origin.x, top: -origin.y, width: canvas.width, height: canvas.height }
    const visibleIn = (tiles: PictureTiles, around = 0) =>
      overlap(scaled(painter.bounds, tiles.scale), enlarged(scaled(visibleArea, tiles.scale / scale), around))

    fine.refresh(visibleIn(fine))
    const isSharp = fine.complete(visibleIn(fine), view.isZooming ? () => false : hasTime)
    if (isSharp) this.releasePrevious()
    // Missing parts show the low-resolution picture. Sharper tiles follow as fast as the device can paint them.
    else overview.complete(visibleIn(overview), () => true)

    const stretch = scale / fine.scale
    context.imageSmoothingEnabled = stretch !== 1
    context.imageSmoothingQuality = stretch < 0.6 ? 'medium' : 'low'
    for (const tiles of isSharp ? [fine] : this.allTiles) tiles.copyTo(context, origin, scale / tiles.scale)

    // Prepares tiles that the next frames may need.
    if (!view.isZooming && fine !== overview) fine.release(visibleIn(fine, keptMargin + releaseMargin))
    const isReady =
      (view.isZooming || (isSharp && fine.complete(visibleIn(fine, keptMargin), hasTime))) &&
      overview.complete(scaled(painter.bounds, overview.scale), hasTime)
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
    this.releaseTiles()
  }

  /** Called when the grid is the same but letters, finishes or codes have changed. */
  private repaintAll(): void {
    if (!this.painter) return
    const { config } = this.painter
    this.painter = new PatternGridPainter(config, picturesFor(config))
    for (const tiles of this.allTiles) tiles.invalidate()
    this.requestPaint(true)
  }

  /** Ordered from low to high resolution. */
  private get allTiles(): PictureTiles[] {
    return [...new Set([this.overview, this.previous, this.fine])].filter((tiles) => tiles !== null)
  }

  /** While zooming, the existing tiles are stretched. */
  private tilesFor(scale: number, isZooming: boolean): PictureTiles {
    const { overview, fine } = this
    if (fine && (isZooming || fine.scale === scale)) return fine
    if (fine !== overview) {
      this.releasePrevious()
      this.previous = fine
    }
    this.fine = overview && scale <= overview.scale ? overview : this.newTiles(scale)
    return this.fine
  }

  private newTiles(scale: number): PictureTiles {
    const paint = (canvas: Canvas2d, part: PicturePart) => this.painter?.paint(canvas, part, this.sheet)
    return new PictureTiles(scale, paint, this.unusedTiles)
  }

  private releasePrevious(): void {
    this.previous?.release()
    this.previous = null
  }

  private releaseTiles(): void {
    for (const tiles of this.allTiles) tiles.release()
    this.overview = this.previous = this.fine = null
  }
}

export const createGridLayers: CreateGridLayers = (requestPaint) => new TiledGridLayers(requestPaint)

/** Reuses the cached bead pictures unless the beads of this grid look different. */
function picturesFor(config: GridPainterConfig, cached?: BeadPictures): BeadPictures {
  const { beadSize, isRealistic, showsLetters, emptyCells, weaving } = config
  const { geometry, star } = patternPlaces(config)
  const { cellWidth: width, cellHeight: height } = star ?? geometry
  const appearance: BeadAppearance = {
    width,
    height,
    shape: beadSize.shape,
    isRealistic,
    emptyCells: weaving ? 'hidden' : emptyCells,
    hasLetters: showsLetters,
  }
  const isSame =
    cached &&
    (Object.keys(appearance) as (keyof BeadAppearance)[]).every(
      (key) => cached.appearance[key] === appearance[key],
    )
  return isSame ? cached : new BeadPictures(appearance)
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

function overviewScale({ width, height }: Rect): number {
  return Math.min(maxOverviewScale, Math.sqrt(maxOverviewPixels / (width * height)))
}
