/** The answer, or 'late' when it takes longer. An offline write settles only when the connection returns. */
export async function withDeadline<T>(promise: Promise<T>, seconds: number): Promise<T | 'late'> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>((resolve) => {
    timer = setTimeout(() => resolve('late'), seconds * 1000)
  })
  try {
    return await Promise.race([promise, late])
  } finally {
    clearTimeout(timer)
    promise.catch(() => {}) // a failure after the deadline is nobody's to handle
  }
}
