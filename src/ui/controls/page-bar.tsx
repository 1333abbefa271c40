import ArrowBack from '@mui/icons-material/ArrowBack'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { closePage } from '../navigation'
import { IconPress } from './icon-press'
import styles from './page-bar.module.css'

interface PageBarProps {
  readonly title: ReactNode
  readonly onBack?: () => void
  /** Actions of the page, at the end of the bar. */
  readonly children?: ReactNode
}

/** The top bar of a page with its title and a back button. */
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
