import { Box, ButtonBase } from '@mui/material'
import type { ReactNode } from 'react'
import { ScrollStrip } from '../../../ui/controls/scroll-strip'

interface PanelToolProps {
  readonly icon: ReactNode
  readonly label: string
  /** Only for tools that are switched on and off. */
  readonly pressed?: boolean
  /** Stands out like a pressed one: what the others lead to. */
  readonly isGoal?: boolean
  readonly disabled?: boolean
  readonly onClick: () => void
}

/** A tool of a panel, with its name above it. */
export function PanelTool({ icon, label, pressed, isGoal = false, disabled, onClick }: PanelToolProps) {
  const isFilled = pressed || (isGoal && !disabled)
  return (
    <ButtonBase
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      sx={({ palette, transitions }) => ({
        flexDirection: 'column',
        gap: '3px',
        // Eight of them fit on the smallest phone.
        minWidth: 'clamp(40px, 11vw, 48px)',
        padding: '4px 2px',
        borderRadius: 2,
        color: isFilled ? palette.primary.main : palette.text.secondary,
        fontSize: 11,
        fontWeight: 600,
        lineHeight: '14px',
        whiteSpace: 'nowrap',
        opacity: disabled ? 0.38 : 1,
        '& > .icon': {
          display: 'grid',
          placeItems: 'center',
          width: 36,
          height: 36,
          borderRadius: '10px',
          background: isFilled ? palette.primary.main : palette.scheme.surfaceContainerHigh,
          color: isFilled ? palette.primary.contrastText : palette.text.primary,
          transition: transitions.create('background-color', { duration: 150 }),
        },
        '& svg': { fontSize: 20 },
        '&.Mui-focusVisible': { outline: `2px solid ${palette.primary.main}`, outlineOffset: -2 },
      })}
    >
      {label}
      <span className="icon">{icon}</span>
    </ButtonBase>
  )
}

/** Tools beside each other: in the middle, or scrolling where there is no room for all. */
export function ToolRow({ gap = 0, children }: { readonly gap?: number; readonly children: ReactNode }) {
  return (
    <Box sx={{ width: 'fit-content', maxWidth: '100%', marginInline: 'auto' }}>
      <ScrollStrip arrows="none" gap={gap} inset={2}>
        {children}
      </ScrollStrip>
    </Box>
  )
}
