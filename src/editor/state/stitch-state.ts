import { type Argb, noBead } from '../../basics/argb'
import { createStore } from '../../basics/store'
import { defaultStaggerLayout, type StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'

export const stitchStyleProvider = createStore<StitchStyle>('loom')

/** The chosen layout, or null. Use `effectiveStaggerLayout` for drawing and editing. */
export const staggerLayoutProvider = createStore<StaggerLayout | null>(null)

/** When true, edits recolour existing beads but neither fill empty cells nor create them. */
export const emptyCellLockProvider = createStore<boolean>(false)

/** The colour of new and vacated cells. Not the colour that the user paints with. */
export const drawColorProvider = createStore<Argb>(noBead)

/** The stitch of the open design. */
export interface Stitch {
  readonly style: StitchStyle
  readonly layout: StaggerLayout | null
  readonly isLocked: boolean
}

/** Includes the lock that the layout requires. */
export function stitchOf(style: StitchStyle, layout: StaggerLayout | null): Stitch {
  return { style, layout, isLocked: layout?.requiresEmptyCellLock ?? false }
}

export function currentStitch(): Stitch {
  return {
    style: stitchStyleProvider.getState(),
    layout: staggerLayoutProvider.getState(),
    isLocked: emptyCellLockProvider.getState(),
  }
}

export function restoreStitch({ style, layout, isLocked }: Stitch): void {
  setEditorStitchStyle(style)
  staggerLayoutProvider.setState(layout, true)
  emptyCellLockProvider.setState(isLocked, true)
}

export function setEditorStitchStyle(style: StitchStyle): void {
  stitchStyleProvider.setState(style, true)
}

/** Sets or clears the layout, and updates the lock of empty cells. */
export function applyStaggerLayout(layout: StaggerLayout | null): void {
  staggerLayoutProvider.setState(layout, true)
  emptyCellLockProvider.setState(layout?.requiresEmptyCellLock ?? false, true)
}

export function effectiveStaggerLayout(): StaggerLayout {
  return staggerLayoutProvider.getState() ?? defaultStaggerLayout(stitchStyleProvider.getState())
}

/** True when the current layout has a fixed outline and the user has not unlocked it. */
export function isShapeLocked(): boolean {
  return (
    emptyCellLockProvider.getState() && (staggerLayoutProvider.getState()?.requiresEmptyCellLock ?? false)
  )
}
