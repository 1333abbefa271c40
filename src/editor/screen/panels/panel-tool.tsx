import type { ReactNode } from 'react'
import { classes, Press } from '../../../ui/controls/press'
import { ScrollStrip } from '../../../ui/controls/scroll-strip'
import styles from './panel-tool.module.css'

interface PanelToolProps {
  readonly icon: ReactNode
  readonly label: string
  /** Only for toggle buttons. */
  readonly pressed?: boolean
  /** Emphasizes the tool, but less than one that is pressed. */
  readonly isEmphasized?: boolean
  readonly disabled?: boolean
  readonly onClick: () => void
}

/** A tool of a panel, with its name above the icon. */
export function PanelTool({ icon, label, pressed, isEmphasized = false, disabled, onClick }: PanelToolProps) {
  return (
    <Press
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      className={classes(
        styles.tool,
        pressed && styles.filled,
        isEmphasized && !disabled && styles.emphasized,
      )}
    >
      {label}
      <span className={styles.icon}>{icon}</span>
    </Press>
  )
}

/** A centred row of tools. It scrolls if there is not enough space. */
export function ToolRow({ gap = 0, children }: { readonly gap?: number; readonly children: ReactNode }) {
  return (
    <div className={styles.row}>
      <ScrollStrip arrows="none" gap={gap} inset={2}>
        {children}
      </ScrollStrip>
    </div>
  )
}
