import Close from '@mui/icons-material/Close'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { classes, Press } from './press'
import styles from './round-buttons.module.css'

interface FadingRoundButtonProps {
  readonly icon: ReactNode
  readonly label: string
  /** When false, the button fades out and cannot be tapped. */
  readonly visible: boolean
  readonly onClick: () => void
}

/** A small round button that floats above the content that it controls. */
export function FadingRoundButton({ icon, label, visible, onClick }: FadingRoundButtonProps) {
  return (
    <Press
      aria-label={label}
      disabled={!visible}
      onClick={onClick}
      className={classes(styles.round, styles.fading)}
    >
      {icon}
    </Press>
  )
}

interface RaisedRoundButtonProps {
  readonly icon: ReactNode
  readonly label: string
  readonly size: number
  /** When false, the button is dimmed and cannot be tapped. */
  readonly enabled: boolean
  readonly onClick: () => void
}

/** A large round button on top of the content that it controls. */
export function RaisedRoundButton({ icon, label, size, enabled, onClick }: RaisedRoundButtonProps) {
  return (
    <Press
      aria-label={label}
      disabled={!enabled}
      onClick={onClick}
      className={classes(styles.round, styles.raised)}
      style={{ width: size, height: size }}
    >
      {icon}
    </Press>
  )
}

export function RoundCloseButton({ onClick }: { onClick: () => void }) {
  return (
    <Press
      aria-label={translateKey('app.close')}
      onClick={onClick}
      className={classes(styles.round, styles.close)}
    >
      <Close />
    </Press>
  )
}
