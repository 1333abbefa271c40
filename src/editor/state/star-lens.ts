import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import { isStarVariant } from '../../stitch/stagger-layout'
import type { StarFace } from '../../stitch/star-layout'
import { gridGenerationProvider } from './open-design'
import { staggerLayoutProvider } from './stitch-state'
import { tutorialModeProvider } from './tutorial-mode'

/** The part of a star that the editor shows: one of its faces, or a single warped square lying flat. */
export interface StarLens {
  readonly shows: StarFace | 'warpedSquare'
  /** The index of the square. */
  readonly square: number
}

const front: StarLens = { shows: 'front', square: 0 }

export const starLensProvider = createStore<StarLens>(front)
export const starToolbarVisibleProvider = createStore<boolean>(false)

const openVariant = () => staggerLayoutProvider.getState()?.variant ?? 'standard'

/** The number of squares that the open star stores. */
export function starSectorCount(variant = openVariant()): number {
  return { warpedSquareStar5Pin: 5, warpedSquareStar6Pin: 6 }[variant as string] ?? 1
}

/** During guided weaving the square of the current step stays visible, so the face cannot be chosen. */
export function selectStarFace(face: StarFace): void {
  if (!showWovenSquare()) starLensProvider.setState({ shows: face, square: 0 })
}

export function selectStarSquare(square: number): void {
  const exists = square >= 0 && square < starSectorCount()
  if (!showWovenSquare() && exists) starLensProvider.setState({ shows: 'warpedSquare', square })
}

function showWovenSquare(): boolean {
  if (!tutorialModeProvider.getState().isActive || !isWarpedSquare()) return false
  starLensProvider.setState({ shows: 'warpedSquare', square: wovenSquare() })
  starToolbarVisibleProvider.setState(true)
  return true
}

/** The square of the current step. For a heading without beads, the nearest step with beads is used. */
function wovenSquare(): number {
  const { steps, currentStepIndex } = tutorialModeProvider.getState()
  for (let distance = 0; distance < steps.length; distance++) {
    for (const step of [steps[currentStepIndex + distance], steps[currentStepIndex - distance]]) {
      const cell = step?.positions[0]
      if (cell) return clamp(Math.floor(cell.row / 4), 0, starSectorCount() - 1)
    }
  }
  return 0
}

const isWarpedSquare = () => openVariant() === 'warpedSquare' || isStarVariant(openVariant())

function closeStar(): void {
  starToolbarVisibleProvider.setState(false)
  starLensProvider.setState(front)
}

function followLayout(): void {
  if (!isWarpedSquare()) closeStar()
  else if (starLensProvider.getState().square >= starSectorCount()) starLensProvider.setState(front)
  showWovenSquare()
}

gridGenerationProvider.subscribe(closeStar)
staggerLayoutProvider.subscribe(followLayout)
tutorialModeProvider.subscribe(showWovenSquare)
