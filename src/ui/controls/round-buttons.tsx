import Close from '@mui/icons-material/Close'
import { Box, ButtonBase, IconButton } from '@mui/material'
import { alpha } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { swatches } from '../swatches'

/** Makes a small button as large as a finger without changing its look. */
const fingerRoom = (size: number) => ({
  '&::before': { content: '""', position: 'absolute', inset: `${Math.min((size - 40) / 2, 0)}px` },
})

interface FadingRoundButtonProps {
  readonly icon: ReactNode
  readonly label: string
  /** Fades out and takes no taps while there is nothing to do. */
  readonly visible: boolean
  readonly onClick: () => void
}

/** A small round button that floats over what it moves. */
export function FadingRoundButton({ icon, label, visible, onClick }: FadingRoundButtonProps) {
  return (
    <Box
      inert={!visible}
      sx={(theme) => ({
        borderRadius: '50%',
        border: `1px solid ${alpha(theme.palette.scheme.outline, 0.31)}`,
        background: alpha(theme.palette.background.paper, 0.92),
        boxShadow: '0 2px 8px rgb(0 0 0 / 0.09)',
        opacity: visible ? 1 : 0,
        transition: 'opacity 150ms linear',
      })}
    >
      <IconButton
        color="primary"
        aria-label={label}
        onClick={onClick}
        sx={{
          minWidth: 32,
          minHeight: 32,
          padding: 0,
          fontSize: 20,
          ...fingerRoom(32),
        }}
      >
        {icon}
      </IconButton>
    </Box>
  )
}

interface RaisedRoundButtonProps {
  readonly icon: ReactNode
  readonly label: string
  readonly size: number
  /** Pales and takes no taps while there is nothing to do. */
  readonly enabled: boolean
  readonly onClick: () => void
}

/** A large round button that lies on what it moves. */
export function RaisedRoundButton({ icon, label, size, enabled, onClick }: RaisedRoundButtonProps) {
  return (
    <ButtonBase
      aria-label={label}
      disabled={!enabled}
      onClick={onClick}
      sx={(theme) => ({
        width: size,
        height: size,
        borderRadius: '50%',
        background: theme.palette.background.paper,
        color: theme.palette.primary.main,
        fontSize: size > 40 ? 26 : 24,
        boxShadow: enabled ? theme.shadows[4] : `0 0 0 1px ${theme.palette.text.secondary}`,
        opacity: enabled ? 1 : 0.48,
        transition: 'opacity 140ms, box-shadow 200ms',
        ...fingerRoom(size),
      })}
    >
      {icon}
    </ButtonBase>
  )
}

export function RoundCloseButton({ onClick }: { onClick: () => void }) {
  return (
    <ButtonBase
      aria-label={translateKey('app.close')}
      onClick={onClick}
      sx={{
        width: 24,
        height: 24,
        borderRadius: '50%',
        background: swatches.grey[200],
        color: swatches.grey[700],
        boxShadow: '0 0 4px rgb(0 0 0 / 0.12)',
        ...fingerRoom(24),
      }}
    >
      <Close sx={{ fontSize: 14 }} />
    </ButtonBase>
  )
}
