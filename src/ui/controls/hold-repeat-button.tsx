import { ButtonBase } from '@mui/material'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { holdToRepeat } from './press-gestures'

export type StepNavDirection = 'backward' | 'forward'

interface HoldRepeatStepButtonProps {
  /** Which half of the bar this is: the halves share a thin line in the middle. */
  readonly side: StepNavDirection
  readonly label: string
  readonly enabled: boolean
  readonly onTap?: () => void
  readonly onRepeat?: () => void
  readonly icon?: ReactNode
  /** In place of an icon. */
  readonly text?: string
  readonly iconColor: string
  readonly disabledIconColor: string
  readonly textColor?: string
  readonly borderColor: string
  readonly cornerRadius: number
}

/** One half of a wide bar that steps through something: a tap takes one step, holding it many. */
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
  const [pressed, setPressed] = useState(false)
  const repeated = useRef(false)
  const latestRepeat = useRef(onRepeat)
  useEffect(() => {
    latestRepeat.current = onRepeat
  })
  const holds = pressed && enabled && onRepeat !== undefined
  useEffect(() => {
    if (!holds) return
    return holdToRepeat(() => {
      repeated.current = true
      latestRepeat.current?.()
    })
  }, [holds])

  const release = () => setPressed(false)
  const outer = side === 'backward' ? 'Start' : 'End'
  const inner = side === 'backward' ? 'End' : 'Start'
  return (
    <ButtonBase
      aria-label={label}
      disabled={!onTap && !onRepeat}
      onPointerDown={(event) => {
        if (event.button !== 0) return
        repeated.current = false
        setPressed(true)
      }}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onContextMenu={(event) => event.preventDefault()}
      onClick={() => {
        // Letting go after a run of repeats is not one more step.
        if (!repeated.current) onTap?.()
        repeated.current = false
      }}
      sx={{
        flex: 1,
        minHeight: 40,
        border: `1px solid ${borderColor}`,
        [`borderInline${inner}Width`]: '0.5px',
        [`borderStart${outer}Radius`]: cornerRadius,
        [`borderEnd${outer}Radius`]: cornerRadius,
        background: holds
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
