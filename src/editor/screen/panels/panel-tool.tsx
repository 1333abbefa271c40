import type { ReactNode } from 'react'
import { classes, Press } from '../../../ui/controls/press'
import { ScrollStrip } from '../../../ui/controls/scroll-strip'
import styles from './panel-tool.module.css'

interface PanelToolProps {
  readonly icon: ReactNode
  readonly label: string
  /** Only for tools that are switched on and off. */
  readonly pressed?: boolean
  /** What the others lead to. It stands out, but not like one that is switched on. */
  readonly isGoal?: boolean
  readonly disabled?: boolean
  readonly onClick: () => void
}

/** A tool of a panel, with its name above it. */
export function PanelTool({ icon, label, pressed, isGoal = false, disabled, onClick }: PanelToolProps) {
  return (
    <Press
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      className={classes(styles.tool, pressed && styles.filled, isGoal && !disabled && styles.goal)}
    >
      {label}
      <span className={styles.icon}>{icon}</span>
    </Press>
  )
}

/** Tools beside each other: in the middle, or scrolling where there is no room for all. */
export function ToolRow({ gap = 0, children }: { readonly gap?: number; readonly children: ReactNode }) {
  return (
    <div className={styles.row}>
      <ScrollStrip arrows="none" gap={gap} inset={2}>
        {children}
      </ScrollStrip>
    </div>
  )
}
