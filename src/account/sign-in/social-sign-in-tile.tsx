/*
 * Draws an icon in a square with its label below as one button; while busy, a spinner replaces the
 * icon and the button takes no presses.
 */
import { ButtonBase, CircularProgress, styled } from '@mui/material'
import type { ReactNode } from 'react'

interface Props {
  readonly icon: ReactNode
  readonly label: string
  readonly busy: boolean
  readonly onPress: () => void
}

export function SocialSignInTile({ icon, label, busy, onPress }: Props) {
  return (
    <ButtonBase
      disabled={busy}
      onClick={onPress}
      sx={{
        font: 'inherit',
        flexDirection: 'column',
        gap: '6px',
        fontSize: 12,
        color: 'rgb(255 255 255 / 0.7)',
        borderRadius: '16px',
      }}
    >
      <Square>{busy ? <CircularProgress size={22} color="inherit" /> : icon}</Square>
      {label}
    </ButtonBase>
  )
}

/**
 * The fixed size keeps the layout still when the 22-pixel spinner replaces the icon.
 */
const Square = styled('span')({
  width: 56,
  height: 56,
  display: 'grid',
  placeItems: 'center',
  borderRadius: 16,
  color: 'white',
  background: 'rgb(255 255 255 / 0.12)',
  border: '1px solid rgb(255 255 255 / 0.2)',
})
