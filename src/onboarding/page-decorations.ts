import { useEffect, useRef, useState } from 'react'
import { clamp } from '../basics/rounding'

const pictures = (...names: string[]) => names.map((name) => `assets/images/${name}.png`)

export const leafPictures = pictures('leaf_1')
export const cupPictures = pictures('cup_1', 'cup_2', 'cup_3')
const tubePictures = pictures(
  'tube_1',
  'tube_2',
  'tube_3',
  'tube_4',
  'tube_6',
  'tube_7',
  'tube_3',
  'tube_4',
  'tube_2',
  'tube_6',
)

interface Decorations {
  /** Increases while the leaf and the tubes slide in. */
  readonly counter: number
  readonly shownTubes: readonly string[]
}

interface Step {
  readonly delayMs: number
  readonly change: Partial<Decorations>
}

const tubesOf = (page: number) => tubePictures.slice(page + 1)

/** The steps for the first page: one decoration after the other. */
export function revealDecorations(page: number): readonly Step[] {
  const count = clamp(page + 3, 0, tubePictures.length)
  return Array.from({ length: count }, (_, index) => ({
    delayMs: index * 250,
    change: { counter: index + 1 },
  }))
}

/** The steps for another page: the tubes slide out, change, and slide in again. */
export function changeDecorations(page: number): readonly Step[] {
  return [
    { delayMs: 0, change: { counter: 1 } },
    { delayMs: 400, change: { shownTubes: tubesOf(page) } },
    { delayMs: 600, change: { counter: clamp(page + 1, 0, 3) } },
    { delayMs: 800, change: { counter: clamp(page + 3, 0, 3) } },
  ]
}

/** The number of visible cups. Values below 1 show none. */
export function cupCount(page: number): number {
  return page <= 4 ? clamp(page - 1, -2, 3) : clamp(7 - page, 0, 3)
}

export function usePageDecorations(page: number): Decorations {
  const [decorations, setDecorations] = useState<Decorations>({ counter: 0, shownTubes: tubesOf(page) })
  const revealed = useRef(false)

  useEffect(() => {
    const steps = revealed.current ? changeDecorations(page) : revealDecorations(page)
    revealed.current = true
    const timers = steps.map(({ delayMs, change }) =>
      setTimeout(() => setDecorations((now) => ({ ...now, ...change })), delayMs),
    )
    return () => timers.forEach(clearTimeout)
  }, [page])

  return decorations
}
