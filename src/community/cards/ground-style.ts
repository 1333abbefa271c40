import type { CSSProperties } from 'react'
import { designerGround } from '../pictures/grounds'

/** Sets the designer's colours as the CSS variables `--ground` and `--ink`. */
export function groundStyle(designerId: string | null): CSSProperties {
  const { paper, ink } = designerGround(designerId)
  return { '--ground': paper, '--ink': ink } as CSSProperties
}
