/*
 * Arranges its children in a CSS grid whose column rules come from the caller. These are spread
 * last, so they win over the grid's own properties, and `alignItems` keeps short cards from being
 * stretched to the row's height.
 */
import { Box } from '@mui/material'
import type { ReactNode } from 'react'
import type { tileGridColumns } from '../../ui/controls/tile-columns'
import styles from './cards.module.css'

interface CardGridProps {
  readonly columns: ReturnType<typeof tileGridColumns>
  readonly children: ReactNode
}

/** Cards of individual height, in as many columns as fit. */
export const CardGrid = ({ columns, children }: CardGridProps) => (
  <div className={styles.container}>
    <Box sx={{ display: 'grid', alignItems: 'start', gap: '12px', padding: '12px 16px 24px', ...columns }}>
      {children}
    </Box>
  </div>
)
