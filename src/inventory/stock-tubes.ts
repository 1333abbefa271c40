/** In grams. */
const tube = 5

/** A stock as tubes on a shelf: those that are full, and how full the last one is, from 0 to 1. */
export function tubesOf(grams: number): { readonly full: number; readonly last: number } {
  const full = Math.floor(grams / tube)
  const rest = (grams % tube) / tube
  return { full, last: rest > 0 ? rest : full > 0 ? 1 : 0 }
}
