import { roundAway } from '../basics/rounding'

const beadsInAGram = new Map([
  ['Delica 11/0', 200],
  ['Round 15/0', 250],
  ['Round 11/0', 110],
  ['Round 8/0', 40],
  ['Round 6/0', 12],
  ['Bugle 3mm', 60],
  ['Bugle 6mm', 30],
  ['Tila', 11],
  ['Half Tila', 20],
  ['11/0', 200],
  ['15/0', 250],
  ['8/0', 40],
  ['6/0', 12],
  ['Delica', 200],
])

/** `size` is a size name of the inventory or of a design. Unknown sizes count as 100 beads per gram. */
export function beadsPerGram(size: string): number {
  return beadsInAGram.get(size) ?? 100
}

export function gramsFromBeadCount(count: number, size: string): number {
  return count / beadsPerGram(size)
}

/** Ten percent more than the design needs: some beads break, some have no hole. */
export function gramsToBuy(count: number, size: string): number {
  return 1.1 * gramsFromBeadCount(count, size)
}

export function beadCountFromGrams(size: string, grams: number): number {
  return roundAway(grams * beadsPerGram(size))
}
