import { type Argb, noBead } from '../../basics/argb'
import { createStore } from '../../basics/store'
import { defaultStaggerLayout, type StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'

export const stitchStyleProvider = createStore<StitchStyle>('loom')

/** The layout that was chosen, or none. Draw and edit with `effectiveStaggerLayout`. */
export const staggerLayoutProvider = createStore<StaggerLayout | null>(null)

/** While it is on, edits recolour the shape but neither fill its surroundings nor make holes. */
export const emptyCellLockProvider = createStore<boolean>(false)

/** What new and vacated cells hold. Not the colour that the user paints with. */
export const drawColorProvider = createStore<Argb>(noBead)

/** How the open design is sewn. */
export interface Stitch {
  readonly style: StitchStyle
  readonly layout: StaggerLayout | null
  readonly isLocked: boolean
}

/** With the lock that the layout asks for. */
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

/** Chooses a layout, or none. The lock of empty cells follows it. */
export function applyStaggerLayout(layout: StaggerLayout | null): void {
  staggerLayoutProvider.setState(layout, true)
  emptyCellLockProvider.setState(layout?.requiresEmptyCellLock ?? false, true)
}

export function effectiveStaggerLayout(): StaggerLayout {
  return staggerLayoutProvider.getState() ?? defaultStaggerLayout(stitchStyleProvider.getState())
}

/** The layout in force keeps its outline and the user has not unlocked it. */
export function isShapeLocked(): boolean {
  return (
    emptyCellLockProvider.getState() && (staggerLayoutProvider.getState()?.requiresEmptyCellLock ?? false)
  )
}
