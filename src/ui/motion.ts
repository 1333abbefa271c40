/** Calls `draw` once a frame with the seconds since the start, until it answers false. The answer ends it. */
export function eachFrame(draw: (seconds: number) => boolean): () => void {
  const start = performance.now()
  let frame = requestAnimationFrame(function next(now) {
    if (draw(Math.max(now - start, 0) / 1000)) frame = requestAnimationFrame(next)
  })
  return () => cancelAnimationFrame(frame)
}

/** Goes from one number to another, fast at first, and stops softly. The answer ends it where it is. */
export function glide(from: number, to: number, seconds: number, draw: (value: number) => void): () => void {
  return eachFrame((passed) => {
    const rest = 1 - Math.min(passed / seconds, 1)
    draw(to + (from - to) * rest ** 3)
    return rest > 0
  })
}
