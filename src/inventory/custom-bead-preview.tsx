/*
 * Draws a small round badge in the bead's colour with its code inside, or a faint circle while
 * there is no code.
 */
import Circle from '@mui/icons-material/Circle'
import { Box } from '@mui/material'
import { type Argb, contrastColour, cssColour } from '../basics/argb'

interface CustomBeadPreviewProps {
  readonly colour: Argb
  readonly code: string
  readonly name: string
}

/** Shows the bead like the legends do. */
export function CustomBeadPreview({ colour, code, name }: CustomBeadPreviewProps) {
  // Up to 11 characters fit as they are. Longer codes keep their first 8, so "SKU-00012345"
  // becomes "SKU-0001…".
  const letters = code.length > 11 ? `${code.slice(0, 8)}…` : code
  // The tooltip carries the full code, but only once a name is entered.
  return (
    <Box
      title={name ? `${code} - ${name}` : 'Preview'}
      sx={{
        display: 'grid',
        flexShrink: 0,
        placeItems: 'center',
        overflow: 'hidden',
        boxSizing: 'border-box',
        width: 44,
        height: 44,
        border: '1.5px solid',
        borderColor: 'divider',
        borderRadius: '50%',
        fontSize: 9,
        fontWeight: 700,
      }}
      style={{
        background: cssColour(colour),
        boxShadow: `0 0 8px rgb(from ${cssColour(colour)} r g b / 0.31)`,
        color: cssColour(contrastColour(colour, 0.4)),
      }}
    >
      {letters || <Circle sx={{ fontSize: 14, opacity: 0.24 }} />}
    </Box>
  )
}
