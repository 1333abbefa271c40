import { Stack, Typography } from '@mui/material'
import type { ReactNode } from 'react'

/** A page with a single message and the buttons to continue. */
export function CenteredPage({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Stack
      component="main"
      spacing={3}
      sx={{ minHeight: '100dvh', alignItems: 'center', justifyContent: 'center', padding: 4 }}
    >
      <Typography variant="h6" component="h1" sx={{ textAlign: 'center' }}>
        {title}
      </Typography>
      {children}
    </Stack>
  )
}
