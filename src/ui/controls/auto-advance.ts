/** Takes a step again and again. The answer stops it. */
export function startAutoAdvance(seconds: number, step: () => void): () => void {
  const timer = setInterval(step, seconds * 1000)
  return () => clearInterval(timer)
}
