import type { ButtonHTMLAttributes, Ref } from 'react'
import styles from './press.module.css'

export interface PressProps extends ButtonHTMLAttributes<HTMLButtonElement> {
  /** Shown beside the control on hover, on a long press and on keyboard focus. */
  readonly hint?: string
  readonly ref?: Ref<HTMLButtonElement>
}

/** A button without styles of its own. Its pressed state is pure CSS, so it responds without any script. */
export function Press({ hint, className, ...button }: PressProps) {
  return <button type="button" data-hint={hint} className={classes(styles.press, className)} {...button} />
}

/** Joins the class names that apply. */
export const classes = (...names: readonly (string | false | null | undefined)[]) =>
  names.filter(Boolean).join(' ')
