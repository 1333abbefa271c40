/*
 * Draws runs of equal beads as small chips: the colour's letter, then the count in a box of that
 * colour. A group chip frames several of them in one border and puts commas between them. All
 * sizes that matter to the layout follow from the font size that is handed down, so a caller can
 * scale a whole line with one number.
 */
import { Box } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { type Argb, contrastColour, cssColour, opaqueBlack } from '../../basics/argb'

/** So many beads of one colour. */
interface ColourRun {
  readonly letter: string
  readonly count: number
  readonly color: Argb
}

interface ColorCountChipProps {
  readonly run: ColourRun
  /** Everything else is measured by it. */
  readonly fontSize: number
  /**
   * The chip cannot know whether another follows, so the group decides: three runs get two commas.
   */
  readonly showComma?: boolean
  readonly borderColor?: string
}

/** The letter of a colour, and how many of its beads follow each other. */
export function ColorCountChip({
  run: { letter, count, color },
  fontSize,
  showComma = false,
  borderColor = 'rgb(0 0 0 / 0.54)',
}: ColorCountChipProps) {
  // Shared by letter and comma. The count is set at three quarters of the font size but never
  // below 12 px: 20 gives 15, while 14 would give 10.5 and is raised to 12. The bead's colours go
  // through `style` and not `sx`, so a new colour needs no generated class of its own.
  const grey = { color: 'text.secondary', fontSize, lineHeight: 1 } as const
  return (
    <Box
      component="span"
      sx={{ display: 'inline-flex', alignItems: 'center', height: fontSize, whiteSpace: 'nowrap' }}
    >
      <Box component="b" sx={grey}>
        {letter}
      </Box>
      <Box
        component="b"
        sx={{
          boxSizing: 'border-box',
          display: 'inline-grid',
          placeItems: 'center',
          minWidth: fontSize,
          height: fontSize,
          marginInlineStart: `${0.15 * fontSize}px`,
          paddingInline: `${0.15 * fontSize}px`,
          overflow: 'hidden',
          border: `0.5px solid ${borderColor}`,
          borderRadius: '2px',
          fontSize: Math.max(0.75 * fontSize, 12),
          lineHeight: 1,
        }}
        style={{
          background: cssColour(color),
          color: contrastColour(color, 0.4) === opaqueBlack ? 'rgb(0 0 0 / 0.87)' : '#fff',
        }}
      >
        {count}
      </Box>
      {showComma && (
        <Box component="span" sx={grey}>
          ,
        </Box>
      )}
    </Box>
  )
}

interface PickupGroupChipProps {
  /**
   * In the order of picking up. The same letter may occur twice, which is why the position serves
   * as the key.
   */
  readonly runs: readonly ColourRun[]
  readonly fontSize: number
}

/** Beads that are picked up together. */
export function PickupGroupChip({ runs, fontSize }: PickupGroupChipProps) {
  // The frame scales its padding with the text, but border and corners stay fixed. The inner chips
  // get a darker border than their default.
  return (
    <Box
      component="span"
      sx={({ palette }) => ({
        display: 'inline-flex',
        alignItems: 'center',
        padding: `${0.12 * fontSize}px ${0.25 * fontSize}px`,
        border: `0.8px solid ${alpha(palette.primary.main, 90 / 255)}`,
        borderRadius: '4px',
        background: alpha(palette.primary.main, 14 / 255),
      })}
    >
      {runs.map((run, index) => (
        <ColorCountChip
          key={index}
          run={run}
          fontSize={fontSize}
          showComma={index < runs.length - 1}
          borderColor="rgb(0 0 0 / 0.7)"
        />
      ))}
    </Box>
  )
}
