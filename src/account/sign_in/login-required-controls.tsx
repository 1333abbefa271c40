/*
 * Wraps two kinds of button so that a press asks `passLoginGate` first and runs the action only if
 * it agrees. Neither button is disabled for signed-out users, because the press has to reach the
 * gate.
 */
import { Fab, IconButton, type SxProps, type Theme, Tooltip } from '@mui/material'
import type { ReactNode } from 'react'
import { passLoginGate } from './login-gate'

interface IconButtonProps {
  readonly icon: ReactNode
  readonly tooltip: string
  readonly onPress: () => void
  readonly sx?: SxProps<Theme>
}

/** Runs its action for signed-in users; tells others why not. */
export function LoginRequiredIconButton({ icon, tooltip, onPress, sx }: IconButtonProps) {
  return (
    <Tooltip title={tooltip}>
      <IconButton aria-label={tooltip} sx={sx} onClick={() => passLoginGate() && onPress()}>
        {icon}
      </IconButton>
    </Tooltip>
  )
}

interface ToggleButtonProps {
  /**
   * The parent owns this state: a press only calls `onToggle`, and the look changes when a new
   * value comes in.
   */
  readonly active: boolean
  readonly activeIcon: ReactNode
  readonly inactiveIcon: ReactNode
  readonly activeBackground: string
  readonly inactiveBackground: string
  readonly tooltip: string
  readonly onToggle: () => void
}

/** The same for a mode that is switched on and off. */
export function LoginRequiredToggleButton(props: ToggleButtonProps) {
  const { active, tooltip, onToggle } = props
  // Set for hovering too, as the Fab's own hover colour would otherwise cover the one that tells
  // the mode.
  const background = active ? props.activeBackground : props.inactiveBackground
  return (
    <Tooltip title={tooltip}>
      <Fab
        size="small"
        aria-label={tooltip}
        aria-pressed={active}
        sx={{ background, '&:hover': { background } }}
        onClick={() => passLoginGate() && onToggle()}
      >
        {active ? props.activeIcon : props.inactiveIcon}
      </Fab>
    </Tooltip>
  )
}
