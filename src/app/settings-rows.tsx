import type { SvgIconComponent } from '@mui/icons-material'
import { Box, Typography } from '@mui/material'
import { type ReactNode, useId } from 'react'
import { classes, Press } from '../ui/controls/press'
import styles from './settings-rows.module.css'

export interface SettingsRow {
  readonly title: string
  readonly text?: string
  /** At the end of the row: what a tap does. */
  readonly icon?: SvgIconComponent
  readonly onTap?: () => void
  /** Leads to something that cannot be taken back. */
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
  const id = useId()
  return (
    <Box
      component="section"
      aria-labelledby={id}
      sx={{ paddingBlock: 2, borderBottom: 1, borderColor: 'divider' }}
    >
      <Box
        sx={{
          display: 'flex',
          alignItems: 'center',
          gap: 1.5,
          paddingInline: 2,
          marginBottom: 1,
          color: 'primary.main',
        }}
      >
        <Icon />
        <Typography id={id} component="h2" sx={{ fontWeight: 700 }}>
          {title}
        </Typography>
      </Box>
      {children}
    </Box>
  )
}

export function SettingsRows({ rows }: { rows: readonly SettingsRow[] }) {
  return rows.map((row) => <Row key={row.title} {...row} />)
}

function Row({ title, text, icon: Icon, onTap, danger }: SettingsRow) {
  const words = (
    <span className={styles.words}>
      {title}
      {text && <span className={styles.text}>{text}</span>}
    </span>
  )
  if (!onTap) return <div className={styles.row}>{words}</div>
  return (
    <Press className={classes(styles.row, danger && styles.danger)} onClick={onTap}>
      {words}
      {Icon && <Icon className={styles.icon} />}
    </Press>
  )
}
