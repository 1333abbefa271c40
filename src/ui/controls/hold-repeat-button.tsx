/*
 * Draws one half of a two-part step bar and leaves the timing of taps and repeats to
 * `useHeldSteps`. The handlers from that hook are spread onto the button, and its `isHeld` tints
 * the background while a repeat is possible.
 */
import { ButtonBase } from '@mui/material'
import type { ReactNode } from 'react'
import { useHeldSteps } from './held-steps'

type StepNavDirection = 'backward' | 'forward'

interface HoldRepeatStepButtonProps {
  /** The half of the bar that the button fills. A thin line separates the halves. */
  readonly side: StepNavDirection
  readonly label: string
  /**
   * When false, the icon is dimmed and holding does nothing, but a tap still calls `onTap`. The
   * button itself is disabled only when both callbacks are missing.
   */
  readonly enabled: boolean
  readonly onTap?: () => void
  readonly onRepeat?: () => void
  readonly icon?: ReactNode
  /** Replaces the icon. */
  readonly text?: string
  readonly iconColor: string
  readonly disabledIconColor: string
  /**
   * Used only without an icon; it falls back to `iconColor`.
   */
  readonly textColor?: string
  readonly borderColor: string
  readonly cornerRadius: number
}

/** One half of a wide bar that steps through something. A tap takes one step, holding it repeats. */
export function HoldRepeatStepButton({
  side,
  label,
  enabled,
  onTap,
  onRepeat,
  icon,
  text,
  iconColor,
  disabledIconColor,
  textColor = iconColor,
  borderColor,
  cornerRadius,
}: HoldRepeatStepButtonProps) {
  const { isHeld, events } = useHeldSteps({ onTap, onRepeat: enabled ? onRepeat : undefined })
  // The outer side gets the rounded corners and the inner side a half-width border, so two
  // adjacent halves share a line of 1px. Start and End follow the reading direction, so the shape
  // mirrors in right-to-left pages.
  const outer = side === 'backward' ? 'Start' : 'End'
  const inner = side === 'backward' ? 'End' : 'Start'
  return (
    <ButtonBase
      aria-label={label}
      disabled={!onTap && !onRepeat}
      {...events}
      sx={{
        flex: 1,
        minHeight: 40,
        border: `1px solid ${borderColor}`,
        [`borderInline${inner}Width`]: '0.5px',
        [`borderStart${outer}Radius`]: cornerRadius,
        [`borderEnd${outer}Radius`]: cornerRadius,
        background: isHeld
          ? `color-mix(in srgb, ${iconColor} 10%, transparent)`
          : side === 'forward'
            ? 'var(--paper)'
            : 'transparent',
        transition: 'background-color 200ms',
        color: icon ? (enabled ? iconColor : disabledIconColor) : textColor,
        fontSize: 24,
        fontWeight: 700,
        touchAction: 'manipulation',
        userSelect: 'none',
        '& svg': { fontSize: 44 },
      }}
    >
      {icon ?? text}
    </ButtonBase>
  )
}
