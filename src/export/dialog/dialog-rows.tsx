/*
 * Provides the layout and input rows from which the export dialog is built. The inputs are
 * controlled: they show the value passed in and report a click through a callback, so nothing
 * changes on screen until the parent passes a new value.
 */
import type { ReactNode } from 'react'
import { classes, Press } from '../../ui/controls/press'
import styles from './pattern-document-dialog.module.css'

interface SectionProps {
  readonly title: string
  readonly children: ReactNode
}

export function Section({ title, children }: SectionProps) {
  return (
    <section className={styles.section}>
      <h3>{title}</h3>
      {children}
    </section>
  )
}

interface ChoiceRowProps {
  readonly title: string
  readonly subtitle?: string
  readonly isOn: boolean
  /**
   * Blocks input only; `isOn` still decides whether the row is ticked.
   */
  readonly disabled?: boolean
  readonly onChange: (isOn: boolean) => void
  /** A small picture of what the option adds to the document. */
  readonly picture?: ReactNode
  /** The name of a radio group. Without it, the row is a checkbox. */
  readonly group?: string
}

/** A checkbox or radio button. The whole row is clickable. */
export function ChoiceRow({ title, subtitle, isOn, disabled, onChange, picture, group }: ChoiceRowProps) {
  // The label wraps the input, so a click on the text or picture reaches it without a handler of
  // its own. A radio button reports only its selection, so `onChange` gets true there; a checkbox
  // also reports false.
  return (
    <label className={styles.row}>
      <input
        type={group ? 'radio' : 'checkbox'}
        name={group}
        checked={isOn}
        disabled={disabled}
        onChange={(event) => onChange(event.target.checked)}
      />
      <span className={styles.words}>
        {title}
        {subtitle && <small>{subtitle}</small>}
      </span>
      {picture && <span className={classes(styles.picture, !isOn && styles.pale)}>{picture}</span>}
    </label>
  )
}

interface GroupProps {
  readonly title: string
  readonly subtitle: string
  readonly children: ReactNode
}

export function Group({ title, subtitle, children }: GroupProps) {
  return (
    <fieldset className={styles.group}>
      <legend>{title}</legend>
      <small>{subtitle}</small>
      {children}
    </fieldset>
  )
}

interface SegmentsProps {
  readonly label: string
  readonly options: readonly { readonly label: ReactNode; readonly disabled?: boolean }[]
  /**
   * An index into `options`, or null to mark none, as when another control has replaced the
   * choice.
   */
  readonly chosen: number | null
  readonly onChoose: (index: number) => void
}

/** A radio group with a few short options side by side. */
export function Segments({ label, options, chosen, onChoose }: SegmentsProps) {
  // Options are identified by position alone. Disable an option instead of leaving it out, or the
  // indexes after it shift and callers store the wrong value.
  return (
    <div role="radiogroup" aria-label={label} className={styles.segments}>
      {options.map((option, index) => (
        <Press
          key={index}
          role="radio"
          aria-checked={index === chosen}
          disabled={option.disabled}
          onClick={() => onChoose(index)}
        >
          {option.label}
        </Press>
      ))}
    </div>
  )
}
