import { beadCountFromGrams, beadsPerGram, gramsFromBeadCount } from '../colour/beads-per-gram'
import { type WheelRange, wheelItemOf, wheelValueOf } from '../ui/controls/wheel-values'

/** An amount of beads in both measures, and where it was read off. */
export interface StockAmount {
  readonly beads: number
  readonly grams: number
  readonly container: string
}

type StockUnit = 'grams' | 'count'

/** What a wheel shows. */
export interface TypedAmount {
  readonly value: number
  readonly unit: StockUnit
}

export function wheelOf(unit: StockUnit, mostBeads: number): WheelRange {
  return unit === 'grams' ? { min: 0, max: 100, step: 0.1 } : { min: 0, max: mostBeads, step: 10 }
}

/** The other wheel comes to rest at the value that lies nearest. */
export function inUnit({ value }: TypedAmount, unit: StockUnit, mostBeads: number): TypedAmount {
  const wheel = wheelOf(unit, mostBeads)
  return { unit, value: wheelValueOf(wheel, wheelItemOf(wheel, value)) }
}

export function typedAmount({ value, unit }: TypedAmount, size: string): StockAmount {
  const container = 'Manual'
  if (unit === 'grams') return { beads: beadCountFromGrams(size, value), grams: value, container }
  const beads = Math.trunc(value)
  return { beads, grams: gramsFromBeadCount(beads, size), container }
}

/** What shops sell beads in, with its weight when full. */
export const beadContainers = { '5g': 5, '10g': 10, '25g': 25, '50g': 50 } as const
export type BeadContainer = keyof typeof beadContainers

/** How high the beads stand, from 0 to 1. */
export interface TubeLevel {
  readonly container: BeadContainer
  readonly fill: number
}

export const fullTube: TubeLevel = { container: '5g', fill: 1 }

export function amountAtLevel({ container, fill }: TubeLevel, size: string): StockAmount {
  const grams = beadContainers[container] * fill
  return { beads: Math.round(grams * beadsPerGram(size)), grams, container }
}
