import type { Point, Rect } from '../../basics/rect'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'
import { overlap, scaled, touchedPixels } from './areas'
import type { PicturePart } from './pattern-grid-painter'

/** In pixels, across and down. */
export const tileSide = 256

interface Tile {
  readonly canvas: Canvas2d
  readonly area: Rect
  /** What it shows is not right any more, or it shows nothing yet. */
  isStale: boolean
  /** What it shows can be seen until there is time to paint it anew. */
  isAged: boolean
}

/** A large picture at one scale, kept in squares that are painted when they are wanted. Areas count in its pixels. */
export class PictureTiles {
  private readonly tiles = new Map<string, Tile>()

  constructor(
    /** Pixels of a drawing unit. */
    readonly scale: number,
    private readonly paintPart: (canvas: Canvas2d, part: PicturePart) => void,
    /** Canvases to use again. New memory takes a device more time than painting a tile. */
    private readonly unused: Canvas2d[],
  ) {}

  /** Paints anew what is wrong in an area. */
  refresh(area: Rect | null): void {
    for (const tile of this.tiles.values()) {
      if (tile.isStale && area && overlap(tile.area, area)) this.renew(tile)
    }
  }

  /** Paints what is missing or aged in an area, for as long as there is time. Tells whether all of it is right. */
  complete(area: Rect | null, hasTime: () => boolean): boolean {
    if (!area) return true
    const firstRow = Math.floor(area.top / tileSide)
    const firstColumn = Math.floor(area.left / tileSide)
    for (let row = firstRow; row * tileSide < area.top + area.height; row++) {
      for (let column = firstColumn; column * tileSide < area.left + area.width; column++) {
        const name = `${row} ${column}`
        const known = this.tiles.get(name)
        if (known && !known.isStale && !known.isAged) continue
        if (!hasTime()) return false
        const tile = known ?? this.emptyTile(row, column)
        this.renew(tile)
        this.tiles.set(name, tile)
      }
    }
    return true
  }

  /** Gives up what lies outside an area, or everything. */
  release(kept: Rect | null = null): void {
    for (const [name, tile] of this.tiles) {
      if (kept && overlap(tile.area, kept)) continue
      this.tiles.delete(name)
      this.unused.push(tile.canvas)
    }
  }

  /** Nothing that was painted is right any more. */
  spoil(): void {
    for (const tile of this.tiles.values()) tile.isStale = true
  }

  /** All of it is to be painted anew when there is time. */
  age(): void {
    for (const tile of this.tiles.values()) tile.isAged = true
  }

  /** Paints a part of the drawing anew wherever it is kept. */
  repair(drawn: Rect): void {
    const changed = touchedPixels(scaled(drawn, this.scale))
    for (const tile of this.tiles.values()) {
      const area = !tile.isStale && overlap(tile.area, changed)
      if (area) this.paintArea(tile, area)
    }
  }

  /** Shows what there is. The picture begins at `origin`; each of its pixels takes `stretch` pixels of the canvas. */
  copyTo(canvas: Canvas2d, origin: Point, stretch: number): void {
    const { width, height } = canvas.canvas
    for (const { canvas: tile, area } of this.tiles.values()) {
      // Neighbours meet on whole pixels, so that no seam shows between them.
      const left = Math.round(origin.x + stretch * area.left)
      const top = Math.round(origin.y + stretch * area.top)
      const right = Math.round(origin.x + stretch * (area.left + area.width))
      const bottom = Math.round(origin.y + stretch * (area.top + area.height))
      if (right <= 0 || bottom <= 0 || left >= width || top >= height) continue
      canvas.clearRect(left, top, right - left, bottom - top)
      canvas.drawImage(tile.canvas, left, top, right - left, bottom - top)
    }
  }

  private renew(tile: Tile): void {
    this.paintArea(tile, tile.area)
    tile.isStale = tile.isAged = false
  }

  private paintArea({ canvas, area: { left: x, top: y } }: Tile, area: Rect): void {
    this.paintPart(canvas, { scale: this.scale, area, corner: { x, y } })
  }

  private emptyTile(row: number, column: number): Tile {
    return {
      canvas: this.unused.pop() ?? hiddenCanvas(tileSide, tileSide),
      area: { left: column * tileSide, top: row * tileSide, width: tileSide, height: tileSide },
      isStale: true,
      isAged: false,
    }
  }
}
