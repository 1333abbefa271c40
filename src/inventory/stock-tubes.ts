const tubeGrams = 5

/** The number of full tubes, and the fill level of the last tube from 0 to 1. */
export function tubesOf(grams: number): { readonly full: number; readonly last: number } {
  const full = Math.floor(grams / tubeGrams)
  const rest = (grams % tubeGrams) / tubeGrams
  return { full, last: rest > 0 ? rest : full > 0 ? 1 : 0 }
}
