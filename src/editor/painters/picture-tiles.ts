import type { Point, Rect } from '../../basics/rect'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'
import { overlap, scaled, touchedPixels } from './areas'
import type { PicturePart } from './pattern-grid-painter'

/** Width and height in pixels. */
export const tileSide = 256

interface Tile {
  readonly canvas: Canvas2d
  readonly area: Rect
  /** The content is wrong or missing: it must not be shown. */
  isStale: boolean
  /** The content is outdated, but may be shown until there is time to repaint it. */
  isOutdated: boolean
}

/**
 * A large picture at one scale, divided into square tiles that are painted when they are needed. Areas are in pixels of
 * this picture.
 */
export class PictureTiles {
  private readonly tiles = new Map<string, Tile>()

  constructor(
    /** Pixels per drawing unit. */
    readonly scale: number,
    private readonly paintPart: (canvas: Canvas2d, part: PicturePart) => void,
    /** Canvases for reuse, because allocating one takes longer than painting a tile. */
    private readonly unused: Canvas2d[],
  ) {}

  /** Repaints stale tiles in an area. */
  refresh(area: Rect | null): void {
    for (const tile of this.tiles.values()) {
      if (tile.isStale && area && overlap(tile.area, area)) this.repaint(tile)
    }
  }

  /** Paints missing and outdated tiles in an area while there is time. Returns true when the area is complete. */
  complete(area: Rect | null, hasTime: () => boolean): boolean {
    if (!area) return true
    const firstRow = Math.floor(area.top / tileSide)
    const firstColumn = Math.floor(area.left / tileSide)
    for (let row = firstRow; row * tileSide < area.top + area.height; row++) {
      for (let column = firstColumn; column * tileSide < area.left + area.width; column++) {
        const name = `${row} ${column}`
        const existing = this.tiles.get(name)
        if (existing && !existing.isStale && !existing.isOutdated) continue
        if (!hasTime()) return false
        const tile = existing ?? this.emptyTile(row, column)
        this.repaint(tile)
        this.tiles.set(name, tile)
      }
    }
    return true
  }

  /** Releases the tiles outside an area, or all of them. */
  release(keptArea: Rect | null = null): void {
    for (const [name, tile] of this.tiles) {
      if (keptArea && overlap(tile.area, keptArea)) continue
      this.tiles.delete(name)
      this.unused.push(tile.canvas)
    }
  }

  /** Marks every tile as stale. */
  invalidate(): void {
    for (const tile of this.tiles.values()) tile.isStale = true
  }

  /** Marks every tile as outdated. */
  markOutdated(): void {
    for (const tile of this.tiles.values()) tile.isOutdated = true
  }

  /** Repaints a part of the drawing in the tiles that contain it. */
  repair(drawn: Rect): void {
    const changed = touchedPixels(scaled(drawn, this.scale))
    for (const tile of this.tiles.values()) {
      const area = !tile.isStale && overlap(tile.area, changed)
      if (area) this.paintArea(tile, area)
    }
  }

  /**
   * Copies the existing tiles to a canvas. `origin` is the picture's top left corner, `stretch` the number of canvas
   * pixels per picture pixel.
   */
  copyTo(canvas: Canvas2d, origin: Point, stretch: number): void {
    const { width, height } = canvas.canvas
    for (const { canvas: tile, area } of this.tiles.values()) {
      // Tile edges are rounded to whole pixels, so that no seams appear.
      const left = Math.round(origin.x + stretch * area.left)
      const top = Math.round(origin.y + stretch * area.top)
      const right = Math.round(origin.x + stretch * (area.left + area.width))
      const bottom = Math.round(origin.y + stretch * (area.top + area.height))
      if (right <= 0 || bottom <= 0 || left >= width || top >= height) continue
      canvas.clearRect(left, top, right - left, bottom - top)
      canvas.drawImage(tile.canvas, left, top, right - left, bottom - top)
    }
  }

  private repaint(tile: Tile): void {
    this.paintArea(tile, tile.area)
    tile.isStale = tile.isOutdated = false
  }

  private paintArea({ canvas, area: { left: x, top: y } }: Tile, area: Rect): void {
    this.paintPart(canvas, { scale: this.scale, area, corner: { x, y } })
  }

  private emptyTile(row: number, column: number): Tile {
    return {
      canvas: this.unused.pop() ?? hiddenCanvas(tileSide, tileSide),
      area: { left: column * tileSide, top: row * tileSide, width: tileSide, height: tileSide },
      isStale: true,
      isOutdated: false,
    }
  }
}
