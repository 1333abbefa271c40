import type { SvgIconComponent } from '@mui/icons-material'
import { Box, ListItem, ListItemButton, ListItemText, Typography } from '@mui/material'
import { type ReactNode, useId } from 'react'

export interface SettingsRow {
  readonly title: string
  readonly text?: string
  /** At the end of the row: what a tap does. */
  readonly icon?: SvgIconComponent
  readonly onTap?: () => void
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

function Row({ title, text, icon: Icon, onTap }: SettingsRow) {
  const words = <ListItemText primary={title} secondary={text} sx={{ overflowWrap: 'anywhere' }} />
  if (!onTap) {
    return (
      <ListItem component="div" sx={rowStyle}>
        {words}
      </ListItem>
    )
  }
  return (
    <ListItemButton component="button" onClick={onTap} sx={rowStyle}>
      {words}
      {Icon && (
        <Icon sx={{ fontSize: 20, color: 'text.secondary', scale: 'var(--reading-direction, 1) 1' }} />
      )}
    </ListItemButton>
  )
}

/** "left" is turned with the page. */
export const rowStyle = { width: '100%', minHeight: 56, textAlign: 'left' } as const
