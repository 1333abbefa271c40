import { Box } from '@mui/material'
import type { ReactNode } from 'react'
import { classes, Press } from '../../../ui/controls/press'
import { ScrollStrip } from '../../../ui/controls/scroll-strip'
import styles from './panel-tool.module.css'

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
    <Press
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      className={classes(styles.tool, isFilled && styles.filled)}
    >
      {label}
      <span className={styles.icon}>{icon}</span>
    </Press>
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
