import { designDimensions } from '../../stitch/design-dimensions'
import { warpedSquareLayout } from '../../stitch/templates/layout-builders'
import type { GridPainterConfig } from './grid-painter-config'
import type { LineLabel } from './line-labels'
import { patternPlaces } from './pattern-places'
import { QuarterTurns } from './quarter-turns'

const lineHeight = 1.2

/** The size of the finished piece, above the turned view. Height comes first, as weavers count rows first. */
export function dimensionLabels(config: GridPainterConfig): LineLabel[] {
  const { starLens, quarterTurns, weaving } = config
  if (weaving) return []
  const { label, widthMm, heightMm } = designDimensions(
    starLens?.shows === 'warpedSquare' ? { ...config, layout: warpedSquareLayout } : config,
  )
  const centimetres = (mm: number) => (mm / 10).toFixed(1)
  const inches = (mm: number) => `${(mm / 25.4).toFixed(1)}"`
  const lines = [
    { text: label, size: 2.2, weight: 700 },
    { text: `${centimetres(heightMm)} × ${centimetres(widthMm)} cm`, size: 1.4 },
    { text: `${inches(heightMm)} × ${inches(widthMm)} in`, size: 1.4 },
  ] as const

  const places = patternPlaces(config)
  const turns = new QuarterTurns(quarterTurns, places.size)
  // Turned by a quarter, the row numbers stand above the pattern.
  let bottom = -places.geometry.cellHeight * (turns.count % 2 ? 6 : 2)
  return lines.toReversed().map((line) => {
    bottom -= lineHeight * line.size
    return { ...line, x: turns.size.width / 2, y: bottom + (lineHeight * line.size) / 2 }
  })
}
