import type { ButtonHTMLAttributes, Ref } from 'react'
import styles from './press.module.css'

export interface PressProps extends ButtonHTMLAttributes<HTMLButtonElement> {
  /** Shown beside the control when a mouse rests on it, a finger holds it or the Tab key reaches it. */
  readonly hint?: string
  readonly ref?: Ref<HTMLButtonElement>
}

/** Whatever can be pressed. It answers the finger without any script, and looks as its class says. */
export function Press({ hint, className, ...button }: PressProps) {
  return <button type="button" data-hint={hint} className={classes(styles.press, className)} {...button} />
}

/** The class names that apply. */
export const classes = (...names: readonly (string | false | null | undefined)[]) =>
  names.filter(Boolean).join(' ')
