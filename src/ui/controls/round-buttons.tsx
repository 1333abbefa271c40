import Close from '@mui/icons-material/Close'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { classes, Press } from './press'
import styles from './round-buttons.module.css'

interface FadingRoundButtonProps {
  readonly icon: ReactNode
  readonly label: string
  /** Fades out and takes no taps while there is nothing to do. */
  readonly visible: boolean
  readonly onClick: () => void
}

/** A small round button that floats over what it moves. */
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
  /** Pales and takes no taps while there is nothing to do. */
  readonly enabled: boolean
  readonly onClick: () => void
}

/** A large round button that lies on what it moves. */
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
