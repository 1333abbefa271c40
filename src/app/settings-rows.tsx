/*
 * Renders the building blocks of a settings page: titled sections, rows and switches. A section
 * labels its content with its heading, and the caller describes rows as plain data. Whether a row
 * has a tap handler decides if it becomes a button or mere text.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import { CircularProgress } from '@mui/material'
import { type ReactNode, useId } from 'react'
import { classes, Press } from '../ui/controls/press'
import { whileBusy } from '../ui/controls/while-busy'
import styles from './settings-rows.module.css'

export interface SettingsRow {
  readonly title: string
  readonly text?: string
  /** At the end of the row. It shows what a tap does. */
  readonly icon?: SvgIconComponent
  /**
   * Without it the row is plain text, and icon, isBusy and danger have no effect.
   */
  readonly onTap?: () => void
  /** True while the action of the last tap is running. */
  readonly isBusy?: boolean
  /** Marks something that cannot be undone. */
  readonly danger?: boolean
}

export function SettingsSection({
  icon: Icon,
  title,
  children,
}: {
  icon: SvgIconComponent
  title: string
  children: ReactNode
}) {
  // Connects the section with its heading, so that screen readers name the region by it. useId
  // keeps the ids of several sections on a page distinct.
  const id = useId()
  return (
    <section aria-labelledby={id} className={styles.section}>
      <h2 id={id} className={styles.heading}>
        <Icon />
        {title}
      </h2>
      {children}
    </section>
  )
}

interface SettingsSwitchProps {
  readonly title: string
  readonly text: string
  readonly isOn: boolean
  readonly onChange: () => void
}

/** A tap anywhere in the row toggles the switch. */
export function SettingsSwitch({ title, text, isOn, onChange }: SettingsSwitchProps) {
  // The label holds the title and the text, and would name the switch by both. aria-label limits
  // the name to the title, and this id makes the text its description.
  const id = useId()
  return (
    <label className={styles.row}>
      <span className={styles.words}>
        {title}
        <span id={id} className={styles.text}>
          {text}
        </span>
      </span>
      <input
        type="checkbox"
        role="switch"
        className={styles.switch}
        aria-label={title}
        aria-describedby={id}
        aria-checked={isOn}
        checked={isOn}
        onChange={onChange}
      />
    </label>
  )
}

/**
 * Titles serve as React keys, so they must be unique within one list.
 */
export function SettingsRows({ rows }: { rows: readonly SettingsRow[] }) {
  return rows.map((row) => <Row key={row.title} {...row} />)
}

function Row({ title, text, icon: Icon, onTap, isBusy = false, danger }: SettingsRow) {
  const words = (
    <span className={styles.words}>
      {title}
      {text && <span className={styles.text}>{text}</span>}
    </span>
  )
  if (!onTap) return <div className={styles.row}>{words}</div>
  // While the row is busy, the progress circle takes the place of the icon.
  return (
    <Press className={classes(styles.row, danger && styles.danger)} onClick={onTap} {...whileBusy(isBusy)}>
      {words}
      {isBusy ? <CircularProgress size={20} /> : Icon && <Icon className={styles.icon} />}
    </Press>
  )
}
