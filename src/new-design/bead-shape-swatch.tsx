/*
 * Draws a bead shape as a small outline without any state of its own: the shape picks the size
 * pair and corner radius, and the chosen flag picks the larger size, a thicker border and a tint.
 */
import { Box } from '@mui/material'
import { alpha } from '@mui/material/styles'
import type { BeadShape } from '../stitch/bead-size/bead-sizes'
import { swatches } from '../ui/swatches'

/**
 * A radius of 99 exceeds half of either round size, so CSS scales it down and the ends become full
 * curves.
 */
const outlines = {
  round: { radius: 99, resting: { width: 14, height: 22 }, chosen: { width: 15, height: 24 } },
  delica: { radius: 4, resting: { width: 18, height: 18 }, chosen: { width: 20, height: 20 } },
}

/** The outline of a bead from the side. */
export function BeadShapeSwatch({ shape, chosen }: { shape: BeadShape; chosen: boolean }) {
  const { radius, ...sizes } = outlines[shape]
  return (
    <Box
      component="span"
      sx={({ palette }) => ({
        ...sizes[chosen ? 'chosen' : 'resting'],
        boxSizing: 'border-box',
        border: chosen ? `2px solid ${palette.primary.main}` : `1.5px solid ${swatches.grey[500]}`,
        borderRadius: `${radius}px`,
        background: chosen ? alpha(palette.primary.main, 26 / 255) : 'none',
      })}
    />
  )
}
