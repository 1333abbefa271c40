import type { CSSProperties } from 'react'
import { groundOf } from '../pictures/grounds'

/** The colours of a designer, for `--ground` and `--ink` of everything inside. */
export function onGroundOf(designerId: string | null): CSSProperties {
  const { paper, ink } = groundOf(designerId)
  return { '--ground': paper, '--ink': ink } as CSSProperties
}
