import { beadCountFromGrams, beadsPerGram, gramsFromBeadCount } from '../colour/beads-per-gram'
import { type WheelRange, wheelItemOf, wheelValueOf } from '../ui/controls/wheel-values'

/** An amount of beads by number and weight, and the container in which it was measured. */
export interface StockAmount {
  readonly beads: number
  readonly grams: number
  readonly container: string
}

type StockUnit = 'grams' | 'count'

/** The value that a wheel shows. */
export interface TypedAmount {
  readonly value: number
  readonly unit: StockUnit
}

export function wheelOf(unit: StockUnit, maxBeads: number): WheelRange {
  return unit === 'grams' ? { min: 0, max: 100, step: 0.1 } : { min: 0, max: maxBeads, step: 10 }
}

/** Changes the unit. Keeps the number, rounded to the nearest value of the other wheel: the amount is not converted. */
export function switchUnit({ value }: TypedAmount, unit: StockUnit, maxBeads: number): TypedAmount {
  const wheel = wheelOf(unit, maxBeads)
  return { unit, value: wheelValueOf(wheel, wheelItemOf(wheel, value)) }
}

export function typedAmount({ value, unit }: TypedAmount, size: string): StockAmount {
  const container = 'Manual'
  if (unit === 'grams') return { beads: beadCountFromGrams(size, value), grams: value, container }
  const beads = Math.trunc(value)
  return { beads, grams: gramsFromBeadCount(beads, size), container }
}

/** The tubes and bags that shops sell, with their weight in grams when full. */
export const beadContainers = { '5g': 5, '10g': 10, '25g': 25, '50g': 50 } as const
export type BeadContainer = keyof typeof beadContainers

/** How full a container is, from 0 to 1. */
export interface TubeLevel {
  readonly container: BeadContainer
  readonly fill: number
}

export const fullTube: TubeLevel = { container: '5g', fill: 1 }

export function amountAtLevel({ container, fill }: TubeLevel, size: string): StockAmount {
  const grams = beadContainers[container] * fill
  return { beads: Math.round(grams * beadsPerGram(size)), grams, container }
}
