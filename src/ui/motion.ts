/**
 * Calls `draw` once per frame with the seconds since the start, until it returns false. Returns the function that stops
 * it.
 */
export function eachFrame(draw: (seconds: number) => boolean): () => void {
  const start = performance.now()
  let frame = requestAnimationFrame(function next(now) {
    if (draw(Math.max(now - start, 0) / 1000)) frame = requestAnimationFrame(next)
  })
  return () => cancelAnimationFrame(frame)
}

/** Animates a number with an ease-out curve. Returns the function that stops it at the current value. */
export function glide(from: number, to: number, seconds: number, draw: (value: number) => void): () => void {
  return eachFrame((passed) => {
    const rest = 1 - Math.min(passed / seconds, 1)
    draw(to + (from - to) * rest ** 3)
    return rest > 0
  })
}
