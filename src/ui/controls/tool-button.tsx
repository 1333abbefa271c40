import type { ReactNode } from 'react'
import { FittedLabel } from './fitted-label'
import { Press } from './press'
import styles from './tool-button.module.css'

interface ToolButtonProps {
  readonly icon: ReactNode
  /** Shown below the icon. */
  readonly label?: string
  /** A longer description. It names a button without a label. */
  readonly tooltip?: string
  /** Only for toggle buttons. */
  readonly pressed?: boolean
  readonly disabled?: boolean
  readonly onClick?: () => void
}

/** A round tool button with a short label below it. */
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
