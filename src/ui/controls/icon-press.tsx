import type { ReactNode } from 'react'
import styles from './icon-press.module.css'
import { classes, Press, type PressProps } from './press'

interface IconPressProps extends Omit<PressProps, 'aria-label' | 'children'> {
  readonly icon: ReactNode
  /** The accessible name. It is also the hint unless another one is given. */
  readonly label: string
}

/** A round button with only an icon, large enough for a finger. */
export function IconPress({ icon, label, hint = label, className, ...button }: IconPressProps) {
  return (
    <Press aria-label={label} hint={hint} className={classes(styles.icon, className)} {...button}>
      {icon}
    </Press>
  )
}
