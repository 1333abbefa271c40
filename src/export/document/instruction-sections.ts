/*
 * Lays out the bead instructions on a sheet flow, either in full, with one numbered step and tick
 * box per paragraph, or compact, in one to four columns. Both forms begin a section, add a blue
 * box that explains the notation, then the notes and then the rows. Each text first becomes styled
 * spans, the writer breaks these into lines, and the flow places the lines and calls `paint` with
 * the box they take up. The compact form also simulates the paging beforehand, because the number
 * of columns and the gap between rows depend on how many sheets result.
 */
import type { PatternDocumentSettings } from '../settings/document-settings'
import { splitCompactLine } from './compact-lines'
import { lineHeight, type SheetFlow } from './sheet-flow'
import type { Span } from './text-layout'

const labelColour = '#757575'

/** All steps, each with a number and a checkbox. */
export function fullInstructionsSection(
  flow: SheetFlow,
  stepTexts: readonly string[],
  settings: PatternDocumentSettings,
  warnings: readonly string[],
): void {
  flow.beginSection('Beading instructions')
  const format = [
    'Format: LetterCount | Example: A3, B2 = 3 beads of color A, then 2 beads of color B',
    '--> start left | <-- start right',
    ...(settings.pickupGrouping ? ['(...) = beads picked up together'] : []),
  ]
  addInfoBox(flow, 'BEADING INSTRUCTIONS', format, warnings)
  addNotes(flow, settings.notes)
  flow.addSpace(12)
  for (const [index, text] of stepTexts.entries()) addStep(flow, text, index + 1)
}

const badgeSide = 24
const tickSide = 12

function addStep(flow: SheetFlow, text: string, number: number): void {
  const { writer, left, width } = flow
  const isEven = number % 2 === 0
  const indent = badgeSide + 6
  // The text gets 50 points less than the full width: 30 for the badge and its gap on the left, 20
  // on the right. The tick box begins 14 points before the right edge, so 6 points stay free
  // between it and the text.
  const lines = writer.text.lines(styledStepSpans(text), width - indent - tickSide - 8)
  flow.addLines(lines, {
    above: 3,
    below: 4,
    minHeight: badgeSide,
    indent,
    // Badge and tick box belong to the first box of a step only. A further box of the same step
    // gets just the background and the rule, so that nobody counts the step twice.
    paint(box, isFirst) {
      if (isEven) writer.box(box, { fill: '#fafafa' })
      if (number > 1 || !isFirst) writer.rule(left, left + width, box.top, '#e0e0e0', 0.5)
      if (!isFirst) return
      const badge = flow.boxAt(box.top, badgeSide, badgeSide)
      writer.box(badge, { fill: isEven ? '#1e88e5' : '#1976d2', radius: 3 })
      // From 1000 on, the number is set smaller, because four digits have to fit into the same 24
      // points.
      const size = number > 999 ? 8.5 : 10
      const middle = left + badgeSide / 2
      writer.writeText(
        { text: `${number}`, size, isBold: true, colour: '#ffffff' },
        middle,
        box.top + 15.5,
        'middle',
      )
      const tick = flow.boxAt(box.top + 5, tickSide, tickSide, left + width - tickSide - 2)
      writer.box(tick, { stroke: '#757575', strokeWidth: 1, radius: 2 })
    },
  })
}

/** The arrow is coloured, the name of the row grey, and the beads are bold. */
export function styledStepSpans(text: string): Span[] {
  // The slice also drops the one character after the arrow, which has to be a space. `--> R1 | A3,
  // B1` gives the arrow, the name `R1` and the beads `A3, B1`. Without a bar there is no name, and
  // the whole rest counts as beads.
  const arrow = /^(?:-->|<--)/.exec(text)?.[0]
  const rest = arrow ? text.slice(arrow.length + 1) : text
  const bar = rest.indexOf('|')
  const name = bar < 0 ? '' : rest.slice(0, bar).trim()
  const beads = bar < 0 ? rest : rest.slice(bar + 1).trim()
  return [
    ...(arrow
      ? [{ text: `${arrow}  `, size: 12, isBold: true, colour: arrow === '-->' ? '#388e3c' : '#f57c00' }]
      : []),
    ...(name ? [{ text: `${name}   `, size: 9, colour: labelColour }] : []),
    { text: beads, size: 12, isBold: true },
  ]
}

const compactSize = 10.5
const compactIndent = 18
const compactSpacing = 2.5
/**
 * The estimates below rely on this height. It has to agree with the font size of the spans and
 * with the `spacing` given to `addLines`, or the predicted number of sheets is wrong.
 */
const compactLine = lineHeight * compactSize + compactSpacing
/** The smallest gap between two rows, in points. */
const minGap = 3

/** The compact instructions, with one line per row. */
export function compactInstructionsSection(
  flow: SheetFlow,
  compactLines: readonly string[],
  settings: PatternDocumentSettings,
  hasNotes: boolean,
): void {
  flow.beginSection('Beading instructions, compact')
  const format = [
    'One line per row | steps separated by "|" | Format: LetterCount (A3, B2 = 3 beads of color A, then 2 beads of color B)',
    '--> start left | <-- start right',
    'Bold underlined beads should be picked up together',
    ...(settings.pickupGrouping ? ['(...) = beads picked up together'] : []),
  ]
  addInfoBox(flow, 'BEADING INSTRUCTIONS — COMPACT', format)
  // The caller passes false when the full instructions have already printed the notes.
  if (hasNotes) addNotes(flow, settings.notes)
  flow.addSpace(12)
  // Later chunks of a cut row begin with four spaces, to set them apart from a new row. They are
  // added before measuring, so the widths include them.
  const chunks = compactLines
    .flatMap((line) => splitCompactLine(line).map((chunk, index) => (index > 0 ? `    ${chunk}` : chunk)))
    .map(boldMarkedSpans)
  const columns = columnsFor(
    flow,
    chunks.map((spans) => flow.writer.text.line(spans).width),
  )
  flow.beginColumns(columns)
  // Lines are broken only after `beginColumns`, because `flow.width` has to be that of a column
  // here.
  const paragraphs = chunks.map((spans) => flow.writer.text.lines(spans, flow.width, compactIndent))
  const heights = paragraphs.map((lines) => lines.length * compactLine)
  // Uses the widest gap that needs no additional sheet.
  const fewest = sheetCount(flow, heights, columns, minGap)
  // `minGap` is the last candidate and was used to compute `fewest`, so a gap is always found. If
  // gap 5 needs 4 sheets but gaps 4 and 3 need 3, the result is 4.
  const below = [5, 4, minGap].find((gap) => sheetCount(flow, heights, columns, gap) === fewest)
  for (const lines of paragraphs) {
    flow.addLines(lines, { below, spacing: compactSpacing, hangingIndent: compactIndent })
  }
}

/**
 * The smallest number of columns that needs at most 10 % more sheets than the best one. More columns save paper, but
 * break long rows more often.
 */
function columnsFor(flow: SheetFlow, widths: readonly number[]): number {
  // An estimate from the unbroken widths. The indent is taken off for each line, even the first,
  // and space lost at line breaks is not counted.
  const sheets = [1, 2, 3, 4].map((columns) => {
    const room = flow.widthOfColumns(columns) - compactIndent
    const heights = widths.map((width) => Math.ceil(width / room) * compactLine)
    return sheetCount(flow, heights, columns, minGap)
  })
  // Rounding down means that the tolerance takes effect from 10 sheets. Counts of 21, 11, 10 and
  // 10 allow 11 sheets and give two columns, whereas 12, 7, 5 and 5 allow only 5 and give three.
  const enough = Math.floor(1.1 * Math.min(...sheets))
  return sheets.findIndex((count) => count <= enough) + 1
}

/**
 * Goes through the paragraphs as if placing them, each kept whole. Columns are numbered across all
 * sheets: with three per sheet, column 3 is the first on the second sheet. Columns of the first
 * sheet start at `flow.top`, those of later sheets at `flow.continuedTop`.
 */
function sheetCount(flow: SheetFlow, heights: readonly number[], columns: number, gap: number): number {
  let column = 0
  let top = flow.top
  for (const height of heights) {
    if (top + height + gap > flow.bottom) {
      column++
      top = column < columns ? flow.top : flow.continuedTop
    }
    top += height + gap
  }
  return Math.floor(column / columns) + 1
}

/** Text between pairs of "**" is bold and underlined. The names of rows and columns are grey. */
export function boldMarkedSpans(chunk: string): Span[] {
  // Pieces with an odd index stood between two marks. The split after ` | ` leaves the separator
  // at the end of its step, so that each piece starts with its own arrow or name.
  return chunk.split('**').flatMap((text, index): Span[] => {
    if (text === '') return []
    if (index % 2 === 1) return [{ text, size: compactSize, isBold: true, isUnderlined: true }]
    return text.split(/(?<= \| )/).flatMap(spansOfCompactStep)
  })
}

/** Matches the name before the first beads of a step. */
const nameBefore = String.raw`[^,(:|]*?[^,(:|\s](?=\s+(?:\(|[A-Z]+\d*×?\d+(?:,|\s*\||\s*$)))`
/**
 * Group 1 is the arrow with its spaces, group 2 the name. A name ends with a colon, or it is the
 * shortest text followed by a bracket or by beads. In `<-- C10 C1 | ` the name is thus `C10`,
 * although it looks like beads itself, while `B1, C2` has no name.
 */
const nameOfStep = new RegExp(String.raw`^((?:-->|<--)?\s*)([^,(:|]+:(?:${nameBefore})?|${nameBefore})`)

/**
 * The three spans together always give the whole step, so nothing is lost when the pattern does
 * not match: the step is then one plain span.
 */
function spansOfCompactStep(step: string): Span[] {
  const [, arrow = '', name = ''] = nameOfStep.exec(step) ?? []
  const spans = [
    { text: arrow, size: compactSize },
    { text: name, size: compactSize, colour: labelColour },
    { text: step.slice(arrow.length + name.length), size: compactSize },
  ]
  return spans.filter(({ text }) => text !== '')
}

const padding = 8

function addInfoBox(
  flow: SheetFlow,
  title: string,
  format: readonly string[],
  warnings: readonly string[] = [],
): void {
  const spans: Span[] = [
    { text: title, size: 16, isBold: true, colour: '#0d47a1' },
    ...format.map((text) => ({ text, size: 9, colour: '#616161' })),
    ...warnings.flatMap((text) => [
      { text: '', size: 4 },
      { text, size: 9, isBold: true, colour: '#d32f2f' },
    ]),
  ]
  // Each span is laid out on its own, which makes each entry start on a new line.
  const lines = spans.flatMap((span) => flow.writer.text.lines([span], flow.width - 2 * padding))
  flow.addLines(lines, {
    above: padding,
    below: padding,
    indent: padding,
    paint: (box) => flow.writer.box(box, { fill: '#e3f2fd', stroke: '#64b5f6', strokeWidth: 1, radius: 4 }),
  })
}

/** Adds the maker's notes for the person who weaves the piece. */
export function addNotes(flow: SheetFlow, notes: string | null): void {
  if (!notes) return
  flow.addSpace(10)
  const width = flow.width - 2 * padding
  const title = [
    { text: '✎ ', size: 12, colour: '#ff8f00' },
    { text: 'Notes', size: 12, isBold: true, colour: '#ff6f00' },
  ]
  // The notes are split first, so the line breaks that the maker typed are kept, and each of their
  // lines wraps separately.
  const lines = [
    ...flow.writer.text.lines(title, width),
    ...notes
      .split(/\r?\n/)
      .flatMap((text) => flow.writer.text.lines([{ text, size: 10, colour: '#424242' }], width)),
  ]
  flow.addLines(lines, {
    above: padding,
    below: padding,
    indent: padding,
    paint: (box) => flow.writer.box(box, { fill: '#fff8e1', stroke: '#ffe082', strokeWidth: 0.5, radius: 5 }),
  })
}
