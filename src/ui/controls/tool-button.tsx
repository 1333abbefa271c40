import type { ReactNode } from 'react'
import { FittedLabel } from './fitted-label'
import { Press } from './press'
import styles from './tool-button.module.css'

interface ToolButtonProps {
  readonly icon: ReactNode
  /** Stands below the icon. */
  readonly label?: string
  /** Says more than the label, and names a button without one. */
  readonly tooltip?: string
  /** Only for tools that are switched on and off. */
  readonly pressed?: boolean
  readonly disabled?: boolean
  readonly onClick?: () => void
}

/** A round tool with a short label below it. */
export function ToolButton({ icon, label, tooltip, pressed, disabled, onClick }: ToolButtonProps) {
  return (
    <Press
      hint={tooltip}
      aria-label={label ?? tooltip}
      aria-pressed={pressed}
      disabled={disabled}
      onClick={onClick}
      className={styles.tool}
    >
      <span className={styles.icon}>{icon}</span>
      {label && <FittedLabel text={label} width={48} />}
    </Press>
  )
}
