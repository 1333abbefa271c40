import { Link, type SxProps, type Theme } from '@mui/material'
import type { ReactNode } from 'react'

interface Props {
  readonly children: ReactNode
  readonly onClick: () => void
  readonly sx?: SxProps<Theme>
}

/** Looks like a link, acts on this page; large enough for a finger. */
export function TextLink({ children, onClick, sx }: Props) {
  return (
    <Link
      component="button"
      type="button"
      onClick={onClick}
      sx={
        [
          { paddingBlock: 1, fontSize: 'inherit', fontWeight: 500, verticalAlign: 'baseline' },
          sx,
        ] as SxProps<Theme>
      }
    >
      {children}
    </Link>
  )
}
