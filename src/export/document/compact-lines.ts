const longestLine = 900

/** A long row in parts: between steps, else between colours, else anywhere. */
export function splitCompactLine(line: string): string[] {
  if (line.length <= longestLine) return [line]
  const prefix = /^(?:-->|<--)\s+(?:[^:]+:\s*)?/.exec(line)?.[0] ?? ''
  const [first, ...others] = splitBySteps(line.slice(prefix.length))
  return first === undefined ? [line] : [prefix + first, ...others]
}

/** Joins pieces again for as long as they fit into a line. */
function gathered(
  pieces: readonly string[],
  separator: string,
  splitLong: (piece: string) => string[],
): string[] {
  const chunks: string[] = []
  let chunk: string | null = null
  const finish = () => {
    if (chunk?.trim()) chunks.push(chunk)
    chunk = null
  }
  for (const piece of pieces) {
    const joined: string = chunk === null ? piece : chunk + separator + piece
    if (joined.length <= longestLine) {
      chunk = joined
      continue
    }
    finish()
    if (piece.length <= longestLine) chunk = piece
    else chunks.push(...splitLong(piece))
  }
  finish()
  return chunks
}

const splitBySteps = (text: string) => gathered(text.split(' | '), ' | ', splitByRuns)

function splitByRuns(step: string): string[] {
  const isMarked = step.length >= 4 && step.startsWith('**') && step.endsWith('**')
  const text = isMarked ? step.slice(2, -2) : step
  return gathered(text.split(', '), ', ', slices)
    .map((chunk) => chunk.trim())
    .filter(Boolean)
    .map((chunk) => (isMarked ? `**${chunk}**` : chunk))
}

const slices = (run: string) =>
  Array.from({ length: Math.ceil(run.length / longestLine) }, (_, index) =>
    run.slice(index * longestLine, (index + 1) * longestLine),
  )
