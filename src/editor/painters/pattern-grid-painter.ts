import { noBead } from '../../basics/argb'
import { columnCount } from '../../basics/grid'
import type { Point, Rect } from '../../basics/rect'
import { letterTable } from '../../colour/bead-letters'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { scaled } from './areas'
import { paintBeadNumbers } from './bead-numbers'
import type { BeadPictures } from './bead-pictures'
import { beadStamp, type StampBead } from './bead-stamp'
import { focusedState, statesOfBeads } from './bead-states'
import { legendEntries } from './colour-legend'
import type { GridPainterConfig } from './grid-painter-config'
import { paintFringeLine, paintGuideLines } from './guide-lines'
import { type PatternPlaces, patternPlaces, visitBeads } from './pattern-places'
import type { PixelSheet } from './pixel-sheet'
import { QuarterTurns } from './quarter-turns'
import { type Surroundings, surroundingsOf } from './surroundings'

/** A section of the picture at one scale, in whole pixels. */
export interface PicturePart {
  /** Pixels per drawing unit. */
  readonly scale: number
  readonly area: Rect
  /** The pixel of the picture at the canvas's top left corner. */
  readonly corner: Point
}

/** Space around a pattern for lines that extend beyond its edge, in drawing units. */
const margin = 1

/** Paints any section of a grid's static picture: first the beads, then the guide lines. */
export class PatternGridPainter {
  readonly places: PatternPlaces
  readonly turns: QuarterTurns
  readonly states: Uint8Array | null
  /** True when letters have changed since earlier paints with the same bead pictures. */
  readonly hasChangedLetters: boolean
  private knownSurroundings: Surroundings | undefined

  constructor(
    readonly config: GridPainterConfig,
    readonly pictures: BeadPictures,
  ) {
    this.places = patternPlaces(config)
    this.turns = new QuarterTurns(config.quarterTurns, this.places.size)
    this.states = statesOfBeads(config)
    this.hasChangedLetters = pictures.updateLetters(letterTable(config.grid, config.colorOrder))
  }

  /** The painted area in drawing units of the rotated view. */
  get bounds(): Rect {
    const { width, height } = this.turns.size
    return { left: -margin, top: -margin, width: width + 2 * margin, height: height + 2 * margin }
  }

  get surroundings(): Surroundings {
    const { config, places } = this
    this.knownSurroundings ??= surroundingsOf(config, places, legendEntries(config))
    return this.knownSurroundings
  }

  /** Replaces the previous content of the section. */
  paint(canvas: Canvas2d, { scale, area, corner }: PicturePart, sheet: PixelSheet): void {
    const drawn = scaled(area, 1 / scale)
    sheet.begin(area)
    this.copyBeads(this.stampOn(sheet, scale), drawn)
    sheet.putOn(canvas, corner.x, corner.y)

    canvas.save()
    canvas.beginPath()
    canvas.rect(area.left - corner.x, area.top - corner.y, area.width, area.height)
    canvas.clip()
    canvas.translate(-corner.x, -corner.y)
    canvas.scale(scale, scale)
    canvas.fillStyle = 'black'
    this.paintLines(canvas, drawn)
    canvas.restore()
  }

  stampOn(sheet: PixelSheet, scale: number): StampBead {
    const { cellWidth, cellHeight } = this.places.star ?? this.places.geometry
    const cell = { width: cellWidth, height: cellHeight }
    return beadStamp(sheet, this.pictures, cell, this.turns, scale)
  }

  private copyBeads(stamp: StampBead, drawn: Rect): void {
    const { config, places, states, turns } = this
    const { grid, weaving } = config
    const columns = columnCount(grid)
    const area = turns.unrotateRect(drawn)
    const copyWhere = (isCopied: (state: number) => boolean) =>
      visitBeads(places, area, (row, column, x, y, tilt) => {
        const state = states ? states[row * columns + column] : 0
        if (isCopied(state)) stamp(grid[row]?.[column] ?? noBead, state, x, y, tilt)
      })
    copyWhere((state) => state !== focusedState)
    // Beads of the current step are enlarged and overlap their neighbours, so they come last.
    if (weaving) copyWhere((state) => state === focusedState)
  }

  private paintLines(canvas: Canvas2d, drawn: Rect): void {
    const { config, places, turns } = this
    const { grid, showsGuides, recording } = config
    if (!places.star) {
      canvas.save()
      canvas.transform(...turns.matrix)
      paintFringeLine(canvas, places.geometry)
      if (showsGuides) paintGuideLines(canvas, places.geometry, turns.unrotateRect(drawn))
      canvas.restore()
    }
    if (recording) paintBeadNumbers(canvas, { grid, places, turns, recording }, drawn)
  }
}
