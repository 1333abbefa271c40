import AutoFixNormal from '@mui/icons-material/AutoFixNormal'
import { Box, ButtonBase, Tooltip } from '@mui/material'
import { alpha, type Theme } from '@mui/material/styles'
import { useEffect, useState } from 'react'
import { type Argb, contrastColour, cssColour, isEmptyBeadColor } from '../../basics/argb'
import type { CodeBadge } from '../../colour/bead-labels'
import { FittedLabel } from '../../ui/controls/fitted-label'
import { SwatchPressListener } from '../../ui/controls/swatch-press-listener'

interface PaletteChipProps {
  readonly colour: Argb
  /** The whole name of the bead, shown for a moment when it is touched. */
  readonly label: string
  /** What stands on the bead: its letter, its code, or nothing. */
  readonly mark: string | CodeBadge | null
  readonly isCurrent: boolean
  /** It waits for the colour that it changes places with or becomes. */
  readonly isPending: boolean
  readonly onTap: () => void
  readonly onLongPress: () => void
}

/** A colour at hand. */
export function PaletteChip(props: PaletteChipProps) {
  const { colour, label, mark, isCurrent, isPending, onTap, onLongPress } = props
  const [isNamed, setNamed] = useState(false)
  useEffect(() => {
    if (!isNamed) return
    const timer = setTimeout(() => setNamed(false), 2000)
    return () => clearTimeout(timer)
  }, [isNamed])
  const tap = () => {
    onTap()
    setNamed(true)
  }

  const isEraser = isEmptyBeadColor(colour)
  return (
    <SwatchPressListener onTap={tap} onLongPress={onLongPress}>
      <Tooltip
        title={label}
        open={isNamed}
        onOpen={() => setNamed(true)}
        onClose={() => setNamed(false)}
        disableTouchListener
      >
        <ButtonBase
          aria-label={label}
          aria-pressed={isCurrent}
          data-mark={isPending ? 'pending' : isCurrent ? 'current' : undefined}
          sx={chipStyles}
        >
          <span
            className="bead"
            style={{
              background: isEraser ? '#fff' : cssColour(colour),
              color: isEraser ? '#757575' : cssColour(contrastColour(colour, 0.4)),
            }}
          >
            {isEraser ? <AutoFixNormal sx={{ fontSize: 18 }} /> : <BeadMark mark={mark} />}
          </span>
        </ButtonBase>
      </Tooltip>
    </SwatchPressListener>
  )
}

const chipStyles = (theme: Theme) => {
  const ring = (colour: string) => ({
    border: `3px solid ${theme.palette.background.paper}`,
    boxShadow: `0 0 0 2px ${colour}, 0 2px 8px ${alpha(colour, 0.5)}`,
  })
  return {
    width: 42,
    height: 40,
    '& > .bead': {
      display: 'grid',
      placeItems: 'center',
      width: 34,
      height: 34,
      borderRadius: '50%',
      border: `1px solid ${alpha(theme.palette.scheme.outline, 0.6)}`,
      transition: '100ms',
    },
    '&[data-mark=current] > .bead': ring(theme.palette.primary.main),
    '&[data-mark=pending] > .bead': ring(theme.palette.warning.main),
    '&.Mui-focusVisible > .bead': { outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: 3 },
  }
}

function BeadMark({ mark }: { mark: PaletteChipProps['mark'] }) {
  if (mark === null) return null
  if (typeof mark === 'string') {
    return (
      <Box component="span" sx={{ fontSize: 13, fontWeight: 700 }}>
        <FittedLabel text={mark} width={26} />
      </Box>
    )
  }
  return (
    <Box component="span" dir="ltr" sx={{ display: 'grid', justifyItems: 'center', lineHeight: 1 }}>
      {mark.prefix && (
        <Box component="span" sx={{ fontSize: 8, fontWeight: 800 }}>
          {mark.prefix}
        </Box>
      )}
      <Box component="span" sx={{ fontSize: 11, fontWeight: 700 }}>
        <FittedLabel text={mark.text} width={27} />
      </Box>
    </Box>
  )
}
