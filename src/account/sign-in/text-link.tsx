import { Link, type SxProps, type Theme } from '@mui/material'
import type { ReactNode } from 'react'

interface Props {
  readonly children: ReactNode
  readonly onClick: () => void
  readonly sx?: SxProps<Theme>
}

/** A button that looks like a link and is large enough to tap. */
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
