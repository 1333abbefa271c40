import ArrowBack from '@mui/icons-material/ArrowBack'
import { AppBar, IconButton, Toolbar, Typography } from '@mui/material'
import type { ReactNode } from 'react'
import { translateKey } from '../language/language'
import { closePage } from '../navigation'

interface PageBarProps {
  readonly title: ReactNode
  readonly onBack?: () => void
}

/** The top of a page that lies over another: its title, and the way back. */
export function PageBar({ title, onBack = closePage }: PageBarProps) {
  return (
    <AppBar sx={{ backgroundColor: 'background.default', paddingTop: 'env(safe-area-inset-top)' }}>
      <Toolbar sx={{ gap: 1 }}>
        <IconButton edge="start" color="inherit" aria-label={translateKey('app.back')} onClick={onBack}>
          <ArrowBack sx={{ scale: 'var(--reading-direction, 1) 1' }} />
        </IconButton>
        <Typography component="h1" noWrap sx={{ fontSize: 20, fontWeight: 600 }}>
          {title}
        </Typography>
      </Toolbar>
    </AppBar>
  )
}
