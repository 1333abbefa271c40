import type { CSSProperties } from 'react'
import { groundOf } from '../pictures/grounds'

/** Sets the designer's colours as `--ground` and `--ink` for all children. */
export function onGroundOf(designerId: string | null): CSSProperties {
  const { paper, ink } = groundOf(designerId)
  return { '--ground': paper, '--ink': ink } as CSSProperties
}
