import type { ReactNode } from 'react'
import { Press } from '../../../ui/controls/press'
import { translateKey } from '../../../ui/language/language'
import styles from './instruction-bar.module.css'

interface InstructionBarProps {
  readonly icon?: ReactNode
  readonly text: string
  readonly onCancel: () => void
}

/** Tells the user what to tap next. Visible until they have done so or cancelled. */
export function InstructionBar({ icon, text, onCancel }: InstructionBarProps) {
  return (
    <div data-instruction className={styles.bar}>
      {icon}
      <span role="status">{text}</span>
      <Press onClick={onCancel} className={styles.cancel}>
        {translateKey('app.cancel')}
      </Press>
    </div>
  )
}
