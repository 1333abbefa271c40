import bidiFactory from 'bidi-js'
import { firstCharacters } from '../../basics/characters'
import type { GlyphRun, PdfFonts } from './pdf-fonts'

const bidi = bidiFactory()

/** Text in one style. */
export interface Span {
  readonly text: string
  readonly size: number
  readonly isBold?: boolean
  readonly isUnderlined?: boolean
  readonly colour?: string
}

/** A line of text that is ready to be written. */
export interface TextLine {
  readonly runs: readonly TextRun[]
  readonly width: number
  /** The largest font size in the line. */
  readonly size: number
  readonly isRightToLeft: boolean
}

interface TextRun {
  readonly span: Span
  readonly glyphs: readonly GlyphRun[]
  /** In points. */
  readonly width: number
}

type Levels = ReturnType<typeof bidi.getEmbeddingLevels>

interface Paragraph {
  readonly spans: readonly Span[]
  readonly text: string
  /** The end index of each span. */
  readonly ends: readonly number[]
  /** The levels of nested text directions. Null when everything runs from left to right. */
  readonly levels: Levels | null
}

const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/

/** The library treats emoji as Latin letters. They are replaced, because they have no direction of their own. */
const levelsOf = (text: string) =>
  bidi.getEmbeddingLevels(
    text.replace(/\p{Extended_Pictographic}/gu, (picture) => '*'.repeat(picture.length)),
  )

function paragraphOf(spans: readonly Span[]): Paragraph {
  const text = spans.map((span) => span.text).join('')
  let end = 0
  const ends = spans.map((span) => (end += span.text.length))
  return { spans, text, ends, levels: rightToLeft.test(text) ? levelsOf(text) : null }
}

/** The parts between which a line may break. Beads that are picked up together are in brackets and stay on one line. */
const unbreakableParts = /\([^()]*\)[^\s(]*\s*|\S+\s*|\s+/g
const words = /\S+\s*|\s+/g

/** The smallest font size, relative to the requested one. */
const minSizeRatio = 0.8

/** Lays out text in lines. Supports right-to-left text; each paragraph has its own direction. */
export class TextLayout {
  constructor(private readonly fonts: PdfFonts) {}

  line(spans: readonly Span[]): TextLine {
    const paragraph = paragraphOf(spans)
    return this.layOutLine(paragraph, 0, paragraph.text.length)
  }

  /** Shrinks a text that is too wide, and cuts off its end if that is not enough. */
  fitted(span: Span, width: number): TextLine {
    const whole = this.line([span])
    if (whole.width <= width) return whole
    const size = span.size * Math.max(minSizeRatio, width / whole.width)
    let line = this.line([{ ...span, size }])
    for (let length = span.text.length; length > 0 && line.width > width; length--) {
      line = this.line([{ ...span, size, text: `${firstCharacters(span.text, length).trimEnd()}…` }])
    }
    return line
  }

  /** Breaks a text into lines. All lines but the first are narrower by the hanging indent. */
  lines(spans: readonly Span[], width: number, hangingIndent = 0): TextLine[] {
    const paragraph = paragraphOf(spans)
    const { text } = paragraph
    const lines: TextLine[] = []
    let start = 0
    let end = 0
    let taken = 0
    const endLine = () => {
      lines.push(this.layOutLine(paragraph, start, end))
      start = end
      taken = 0
    }
    const room = () => width - (lines.length > 0 ? hangingIndent : 0)
    const place = (from: number, to: number, smaller: readonly RegExp[]) => {
      const seen = this.widthOf(paragraph, from, from + text.slice(from, to).trimEnd().length)
      if (taken + seen > room() && taken > 0) endLine()
      if (seen > room() && to - from > 1) {
        const [pattern = /./gsu, ...rest] = smaller
        for (const piece of text.slice(from, to).matchAll(new RegExp(pattern))) {
          const at = from + piece.index
          place(at, at + piece[0].length, rest)
        }
        return
      }
      end = to
      taken += this.widthOf(paragraph, from, to)
    }
    for (const { index, 0: piece } of text.matchAll(unbreakableParts))
      place(index, index + piece.length, [words])
    if (end > start || lines.length === 0) endLine()
    return lines
  }

  private widthOf(paragraph: Paragraph, start: number, end: number): number {
    return this.runsOf(paragraph, start, end).reduce((sum, run) => sum + run.width, 0)
  }

  private layOutLine(paragraph: Paragraph, start: number, end: number): TextLine {
    const { text, levels, spans } = paragraph
    const last = start + text.slice(start, end).trimEnd().length
    const runs = this.runsOf(paragraph, start, last)
    return {
      runs: levels ? inVisualOrder(runs) : runs,
      width: runs.reduce((sum, run) => sum + run.width, 0),
      size: Math.max(
        ...(runs.length > 0 ? runs.map((run) => run.span.size) : spans.map((span) => span.size)),
      ),
      isRightToLeft: (levels?.paragraphs[0]?.level ?? 0) % 2 === 1,
    }
  }

  /** Splits a part of the text into runs of one style and one direction, in the order of the text. */
  private runsOf({ spans, text, ends, levels }: Paragraph, start: number, end: number): LeveledRun[] {
    const runs: LeveledRun[] = []
    let span = ends.findIndex((spanEnd) => spanEnd > start)
    for (let from = start; from < end; ) {
      const level = levels?.levels[from] ?? 0
      let to = Math.min(end, ends[span])
      if (levels) {
        const change = levels.levels.subarray(from, to).findIndex((other) => other !== level)
        if (change > 0) to = from + change
      }
      const isReversed = level % 2 === 1
      const written = isReversed ? mirrored(text.slice(from, to)) : text.slice(from, to)
      const look = spans[span]
      const glyphs = this.fonts.shape(written, look.isBold ?? false, isReversed)
      const width = look.size * glyphs.reduce((sum, run) => sum + run.width, 0)
      runs.push({ span: look, glyphs, width, level })
      from = to
      if (to === ends[span]) span++
    }
    return runs
  }
}

interface LeveledRun extends TextRun {
  readonly level: number
}

/** Brackets are mirrored in right-to-left text. */
const mirrored = (text: string) =>
  [...text].map((character) => bidi.getMirroredCharacter(character) ?? character).join('')

/**
 * Reorders runs for display: for each level, starting with the deepest, neighbours of at least that level are reversed.
 */
function inVisualOrder(runs: readonly LeveledRun[]): LeveledRun[] {
  const ordered = [...runs]
  const deepest = Math.max(0, ...runs.map(({ level }) => level))
  for (let level = deepest; level > 0; level--) {
    for (let start = 0; start < ordered.length; start++) {
      if (ordered[start].level < level) continue
      let end = start
      while (end < ordered.length && ordered[end].level >= level) end++
      ordered.splice(start, end - start, ...ordered.slice(start, end).reverse())
      start = end
    }
  }
  return ordered
}
