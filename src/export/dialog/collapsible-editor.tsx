/*
 * Renders a header button with a number beside its title that shows or hides the children below
 * it.
 */
import ExpandMore from '@mui/icons-material/ExpandMore'
import { type ReactNode, useState } from 'react'
import { Press } from '../../ui/controls/press'
import styles from './pattern-document-dialog.module.css'

interface CollapsibleEditorProps {
  readonly title: string
  readonly subtitle: string
  readonly badge: number
  readonly children: ReactNode
}

/** A collapsible group of fields. Closed at first, because few people need them. */
export function CollapsibleEditor({ title, subtitle, badge, children }: CollapsibleEditorProps) {
  // The children are rendered only while this is true. Closing unmounts them, so state they hold
  // themselves is lost and must live further up if it should survive.
  const [isOpen, setOpen] = useState(false)
  return (
    <div>
      <Press className={styles.editorHead} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        <ExpandMore style={{ rotate: isOpen ? '180deg' : undefined }} />
        <span className={styles.words}>
          {title}
          <small>{subtitle}</small>
        </span>
        <span className={styles.badge}>{badge}</span>
      </Press>
      {isOpen && children}
    </div>
  )
}
