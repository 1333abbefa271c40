import type { SvgIconComponent } from '@mui/icons-material'
import type { ReactNode } from 'react'

/** One page of hints. */
export interface HintItem {
  readonly titleKey: string
  readonly descriptionKey: string
  readonly illustration?: ReactNode
  /** Shown in a tinted circle when there is no illustration. */
  readonly icon?: SvgIconComponent
  readonly iconColor?: string
}
