import ArrowBack from '@mui/icons-material/ArrowBack'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { closePage } from '../navigation'
import { IconPress } from './icon-press'
import styles from './page-bar.module.css'

interface PageBarProps {
  readonly title: ReactNode
  readonly onBack?: () => void
  /** At the end of the bar: what can be done with the page. */
  readonly children?: ReactNode
}

/** The top of a page that lies over another: its title, and the way back. */
export function PageBar({ title, onBack = closePage, children }: PageBarProps) {
  return (
    <header className={styles.bar}>
      <IconPress
        icon={<ArrowBack className={styles.arrow} />}
        label={translateKey('app.back')}
        onClick={onBack}
      />
      <h1 className={styles.title}>{title}</h1>
      {children && <div className={styles.actions}>{children}</div>}
    </header>
  )
}
