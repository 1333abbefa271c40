/*
 * Draws one match as a tall button that looks like the bead, with its rank, score, code and name
 * on top. The card keeps no state: the parent says whether it is selected and handles the tap.
 * Badge places the small labels in the upper corners.
 */
import Check from '@mui/icons-material/Check'
import { Box, ButtonBase } from '@mui/material'
import { beadTray } from '../colour/picker/bead-trays'
import { swatches } from '../ui/swatches'
import type { HuefindMatch } from './huefind-matches'

/**
 * Indexed by rank minus 1. From rank 4 on there is no entry, and the card falls back to teal.
 */
const rankColours = [swatches.amber[700], swatches.grey[500], swatches.brown[400]]

/**
 * Both limits belong to the better colour: 90 is green, 89 and 70 are orange, 69 is red.
 */
const scoreColour = (score: number) => {
  if (score >= 90) return swatches.green[700]
  return score >= 70 ? swatches.orange[800] : swatches.red[600]
}

interface HuefindMatchCardProps {
  readonly match: HuefindMatch
  /** 1 for the best match. */
  readonly rank: number
  /**
   * Also moves the score badge inwards, because the check mark takes its corner.
   */
  readonly selected: boolean
  readonly onTap: () => void
}

/**
 * The bead's look is passed through style and the layout through sx. Inline styles win, so a
 * property that beadTray sets overrides the same one in sx.
 */
export function HuefindMatchCard({ match, rank, selected, onTap }: HuefindMatchCardProps) {
  const { code, name, colour, finish } = match.bead
  return (
    <ButtonBase
      aria-pressed={selected}
      aria-label={`${rank}. ${code}, ${name}, ${match.score}%`}
      onClick={onTap}
      style={beadTray(colour, finish)}
      sx={{
        flexShrink: 0,
        overflow: 'hidden',
        width: 130,
        height: '100%',
        marginInline: '4px',
        borderRadius: '12px',
        border: selected ? `3px solid ${swatches.green[500]}` : 'none',
        boxShadow: selected ? `0 4px 12px ${swatches.green[500]}` : '0 4px 8px rgb(0 0 0 / 0.3)',
        transition: 'box-shadow 150ms',
        color: '#fff',
      }}
    >
      <Badge corner="start" colour={rankColours[rank - 1] ?? swatches.teal[600]}>
        {rank}
      </Badge>
      {selected && (
        <Badge corner="end" colour={swatches.green[700]}>
          <Check sx={{ fontSize: 18 }} />
        </Badge>
      )}
      <Badge corner="end" inset={selected ? 38 : 6} colour={scoreColour(match.score)}>
        {match.score}%
      </Badge>
      <Box
        sx={{
          position: 'absolute',
          insetInline: 0,
          bottom: 0,
          height: 60,
          display: 'flex',
          flexDirection: 'column',
          justifyContent: 'flex-end',
          padding: 1,
          background: 'linear-gradient(to top, rgb(0 0 0 / 0.75), transparent)',
          textAlign: 'start',
          fontSize: 14,
          fontWeight: 700,
        }}
      >
        {code}
        <Box
          component="span"
          sx={{
            overflow: 'hidden',
            textOverflow: 'ellipsis',
            whiteSpace: 'nowrap',
            fontSize: 10,
            fontWeight: 400,
          }}
        >
          {name}
        </Box>
      </Box>
    </ButtonBase>
  )
}

interface BadgeProps {
  readonly corner: 'start' | 'end'
  /**
   * Distance from the side in pixels. The check badge starts at 6 and is 28 wide, an 18 pixel icon
   * with 5 of padding on both sides, so it ends at 34. A score at 38 leaves a gap of 4.
   */
  readonly inset?: number
  readonly colour: string
  readonly children: React.ReactNode
}

/**
 * Positioned absolutely, so it needs a positioned parent, which ButtonBase is. The sides are
 * logical ones and swap in languages written from right to left.
 */
function Badge({ corner, inset = 6, colour, children }: BadgeProps) {
  return (
    <Box
      component="span"
      sx={{
        position: 'absolute',
        top: 6,
        [corner === 'start' ? 'insetInlineStart' : 'insetInlineEnd']: inset,
        display: 'grid',
        placeItems: 'center',
        minWidth: 24,
        height: 24,
        boxSizing: 'border-box',
        paddingInline: '5px',
        borderRadius: '12px',
        background: colour,
        fontSize: 11,
        fontWeight: 700,
      }}
    >
      {children}
    </Box>
  )
}
