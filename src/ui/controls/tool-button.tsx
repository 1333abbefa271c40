import { Box, ButtonBase, Tooltip } from '@mui/material'
import type { ReactNode } from 'react'
import { FittedLabel } from './fitted-label'

interface ToolButtonProps {
  readonly icon: ReactNode
  /** Stands below the icon. */
  readonly label?: string
  /** Says more than the label, and names a button without one. */
  readonly tooltip?: string
  /** Fills the round behind the icon: how a tool shows its state. */
  readonly colour?: string
  /** Only for tools that are switched on and off. */
  readonly pressed?: boolean
  readonly disabled?: boolean
  readonly onClick?: () => void
}

/** A round tool with a short label below it. */
export function ToolButton({
  icon,
  label,
  tooltip,
  colour,
  pressed,
  disabled = false,
  onClick,
}: ToolButtonProps) {
  const button = (
    <ButtonBase
      aria-label={label ?? tooltip}
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      sx={(theme) => {
        const fill = colour ?? (pressed ? theme.palette.scheme.primaryContainer : 'transparent')
        return {
          flexDirection: 'column',
          flexShrink: 0,
          gap: '2px',
          minWidth: 48,
          paddingBlock: '2px',
          borderRadius: 2,
          color: theme.palette.text.primary,
          fontSize: 11,
          fontWeight: 600,
          lineHeight: 1.2,
          opacity: disabled ? 0.38 : 1,
          '& > .tool-icon': {
            display: 'grid',
            placeItems: 'center',
            width: 40,
            height: 40,
            borderRadius: '50%',
            background: fill,
            color: colour
              ? theme.palette.getContrastText(colour)
              : pressed
                ? theme.palette.scheme.onPrimaryContainer
                : 'inherit',
            boxShadow: colour ? theme.shadows[2] : 'none',
            transition: theme.transitions.create(['background-color', 'box-shadow'], { duration: 150 }),
          },
          '&:hover > .tool-icon': { filter: 'brightness(0.94)' },
          '&.Mui-focusVisible': { outline: `2px solid ${theme.palette.primary.main}` },
        }
      }}
    >
      <Box component="span" className="tool-icon">
        {icon}
      </Box>
      {label && <FittedLabel text={label} width={48} />}
    </ButtonBase>
  )
  // A disabled button sends no events, so that the hint needs something around it.
  return tooltip ? (
    <Tooltip title={tooltip} placement="left">
      <span style={{ display: 'inline-flex' }}>{button}</span>
    </Tooltip>
  ) : (
    button
  )
}
