/** Calls `step` repeatedly. Returns the function that stops it. */
export function startAutoAdvance(seconds: number, step: () => void): () => void {
  const timer = setInterval(step, seconds * 1000)
  return () => clearInterval(timer)
}
