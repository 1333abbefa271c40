/**
 * Breaks overlong instruction lines at the best place available. Steps are packed greedily into
 * chunks; a step that is too long by itself is packed by its runs, and a run that is still too
 * long is cut by length.
 */
const maxLineLength = 900

/** Splits a long row between steps, or else between colours, or else anywhere. */
export function splitCompactLine(line: string): string[] {
  if (line.length <= maxLineLength) return [line]
  // The arrow and an optional label up to the colon, such as "--> Row 5: ", are set aside before
  // splitting and put back on the first line only.
  const prefix = /^(?:-->|<--)\s+(?:[^:]+:\s*)?/.exec(line)?.[0] ?? ''
  const [first, ...others] = splitBySteps(line.slice(prefix.length))
  // If nothing but blanks follows the prefix, there are no chunks and the line is returned whole.
  return first === undefined ? [line] : [prefix + first, ...others]
}

/** Joins pieces into chunks that are as long as a line allows. */
function joinPieces(
  pieces: readonly string[],
  separator: string,
  splitLong: (piece: string) => string[],
): string[] {
  const chunks: string[] = []
  let chunk: string | null = null
  const finish = () => {
    // Blank chunks are dropped. Null, unlike an empty string, means that no chunk has been
    // started, so no separator is put in front of the first piece.
    if (chunk?.trim()) chunks.push(chunk)
    chunk = null
  }
  for (const piece of pieces) {
    const joined: string = chunk === null ? piece : chunk + separator + piece
    if (joined.length <= maxLineLength) {
      chunk = joined
      continue
    }
    // The open chunk must be closed before a long piece is split, or the pieces would come out of
    // order.
    finish()
    if (piece.length <= maxLineLength) chunk = piece
    else chunks.push(...splitLong(piece))
  }
  finish()
  return chunks
}

const splitBySteps = (text: string) => joinPieces(text.split(' | '), ' | ', splitByRuns)

function splitByRuns(step: string): string[] {
  // The bold marks are taken off before the split and put around every part, since a pair torn
  // apart would leave both lines with a lone mark. The length check rejects "***", where the two
  // marks would overlap.
  const isMarked = step.length >= 4 && step.startsWith('**') && step.endsWith('**')
  const text = isMarked ? step.slice(2, -2) : step
  return joinPieces(text.split(', '), ', ', splitAnywhere)
    .map((chunk) => chunk.trim())
    .filter(Boolean)
    .map((chunk) => (isMarked ? `**${chunk}**` : chunk))
}

/**
 * A run of 2000 characters gives three parts of 900, 900 and 200.
 */
const splitAnywhere = (run: string) =>
  Array.from({ length: Math.ceil(run.length / maxLineLength) }, (_, index) =>
    run.slice(index * maxLineLength, (index + 1) * maxLineLength),
  )
