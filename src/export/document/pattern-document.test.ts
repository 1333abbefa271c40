/*
 * Builds whole documents from small grids and reads them back with pdf.js, so that the checks see
 * the text as a reader would. `make` fills in the sources around a grid and some changed settings,
 * and `read` returns one string per page. No picture is ever supplied, so pages consist of text
 * and drawn beads. The last two tests call the functions that cut and style instruction lines
 * directly.
 */
import { readFileSync } from 'node:fs'
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { expect, test } from 'vitest'
import { filledGrid, type Grid, mapCells } from '../../basics/grid'
import { letterTable } from '../../colour/bead-letters'
import { buildMaterials } from '../../instructions/word-chart/materials'
import { pieceOf } from '../../stitch/piece'
import type { PatternDocumentSettings } from '../settings/document-settings'
import { startingSettings } from '../settings/starting-settings'
import { splitCompactLine } from './compact-lines'
import { writeInstructions } from './document-instructions'
import { boldMarkedSpans, styledStepSpans } from './instruction-sections'
import { buildPatternDocument } from './pattern-document'

/**
 * The dot makes an address that starts with a slash relative to the working directory, so the
 * tests have to run from the project's folder.
 */
const loadFont = async (address: string) => new Uint8Array(readFileSync(`.${address}`))

/**
 * `grid` and `code` are not settings. `make` takes them out, and the rest replaces starting
 * settings.
 */
interface Given extends Partial<PatternDocumentSettings> {
  readonly grid?: Grid
  readonly code?: string
}

/**
 * By default the piece has a single colour and 17 × 28 = 476 beads, the count expected in the
 * list. A `code` applies to all materials, and an empty one counts as given, because `??` replaces
 * only a missing value.
 */
async function make(designName: string, { grid, code, ...changes }: Given = {}) {
  const piece = pieceOf(grid ?? filledGrid(17, 28, 0xffcc0000), { style: 'loom' })
  const start = startingSettings({ piece, designName, quarterTurns: 0, has3dImage: false })
  const settings = { ...start, ...changes }
  const letters = letterTable(piece.grid)
  return buildPatternDocument(
    {
      piece,
      letters,
      settings,
      ...writeInstructions({ piece, letters, settings }, null),
      materials: buildMaterials(piece, letters).map((material) => ({
        ...material,
        name: 'Вишня',
        code: code ?? material.code,
      })),
      language: 'en',
      beadImages: new Map(),
      thumbnail: null,
      preview3d: null,
      gridImage: null,
      appLogo: null,
      viewNames: {},
    },
    { loadFont, openPicture: async () => null },
  )
}

/** The text of each page, as an independent PDF reader extracts it. */
async function read(bytes: Uint8Array): Promise<string[]> {
  // pdf.js may take over the buffer it is given, so it gets a copy and the document's own bytes
  // stay usable.
  const document = await getDocument({ data: bytes.slice(), verbosity: 0 }).promise
  return Promise.all(
    Array.from({ length: document.numPages }, async (_, index) => {
      const { items } = await (await document.getPage(index + 1)).getTextContent()
      return items
        .map((item) => ('str' in item ? item.str : ''))
        .join(' ')
        .replace(/\s+/g, ' ')
    }),
  )
}

test('another program reads the words in their order, also after a name in Persian', async () => {
  const document = await make('باغ 🌸', { notes: 'Begin here.' })
  const pages = await read(document!.bytes)
  expect(pages).toHaveLength(document!.sheets)
  const sections = ['Materials List', 'Grid Pattern', 'BEADING INSTRUCTIONS', 'COMPACT']
  for (const [index, words] of sections.entries()) expect(pages[index]).toContain(words)
  expect(pages[0]).toMatch(/باغ/)
  expect(pages[0]).toContain('17 x 28')
  expect(pages[0]).toContain('Вишня')
  expect(pages[0]).toMatch(/476 ≈ ?2\.6g/)
  // With full steps in the document, the notes are in their section, the third page here, and not
  // in the overview.
  expect(pages[2]).toContain('✎ Notes Begin here.')
  for (const [index, page] of pages.entries()) expect(page).toContain(`Page ${index + 1}`)
})

test('a code that is too long for its place loses its end, not its beginning', async () => {
  // The code has 125 characters. The pattern below wants its beginning, some digits and then the
  // ellipsis, in the list and in the legend alike.
  const document = await make('Codes', { code: `MINE-${'0123456789'.repeat(12)}`, showGridSidebar: true })
  const [list, legend] = await read(document!.bytes)
  for (const page of [list, legend]) expect(page).toMatch(/MINE-0123[\d]+…/)
})

test('a bead without a code has its name in the place of it, once', async () => {
  const document = await make('Own', { code: '', showGridSidebar: true })
  const [list, legend] = await read(document!.bytes)
  expect(list).toContain('A - Вишня')
  for (const page of [list, legend]) expect(page.match(/Вишня/g)).toHaveLength(1)
})

test('a step that is longer than a line is never torn', async () => {
  // The colours alternate up to the diagonal, so later rows have ever more changes and their steps
  // outgrow one line.
  const grid = mapCells(filledGrid(120, 60), (_, row, column) =>
    column % 2 === 1 && column < row ? 0xffcc0000 : 0xff0000cc,
  )
  const document = await make('Long', { grid, includeGridImage: false, compactWordChart: false })
  // Skips the bead list and the first sheet of steps. On the other pages a step number must follow
  // directly after the page number, which fails if a page begins with the rest of a step.
  const [, , ...continued] = await read(document!.bytes)
  expect(continued.length).toBeGreaterThan(0)
  for (const page of continued) expect(page).toMatch(/Long Page \d+ \d+ <-- R\d+/)
})

test('nothing chosen makes no document; notes are never lost', async () => {
  const nothing = {
    includeBeadList: false,
    includeWordChart: false,
    compactWordChart: false,
    notes: 'Hold on',
  }
  // Notes alone do not count as contents. With a grid they get a section of their own at the end.
  expect(await make('Empty', { ...nothing, includeGridImage: false })).toBeNull()
  const pages = await read((await make('Picture', nothing))!.bytes)
  expect(pages.at(-1)).toContain('Hold on')
})

test('a long compact line is cut between steps, colours, and else anywhere', () => {
  const long = `**${'A'.repeat(2000)}**`
  // The 2000 letters are cut into 900, 900 and 200, and each chunk has its own four asterisks, so
  // bold text stays bold after a cut.
  expect(splitCompactLine(long).map((chunk) => chunk.length)).toEqual([904, 904, 204])
  const steps = Array.from({ length: 300 }, () => 'A3, B2').join(' | ')
  const [first, ...others] = splitCompactLine(`--> R1: ${steps}`)
  expect(first).toMatch(/^--> R1: A3/)
  expect(others.every((chunk) => chunk.length <= 900 && chunk.startsWith('A3'))).toBe(true)
})

test('names of rows stand back behind the beads', () => {
  // Shortens each span to `b` for bold and `g` for the grey of labels, followed by its text. The
  // grey has to be the same as `labelColour`.
  const looks = (spans: readonly { text: string; isBold?: boolean; colour?: string }[]) =>
    spans.map(({ text, isBold, colour }) => `${isBold ? 'b' : ''}${colour === '#757575' ? 'g' : ''}:${text}`)
  expect(looks(styledStepSpans('--> R1 | A3, B1'))).toEqual(['b:-->  ', 'g:R1   ', 'b:A3, B1'])
  expect(looks(styledStepSpans('A3'))).toEqual(['b:A3'])
  expect(looks(boldMarkedSpans('<-- C10 C1 | **A2** | B1, C2'))).toEqual([
    ':<-- ',
    'g:C10',
    ': C1 | ',
    'b:A2',
    ': | ',
    ':B1, C2',
  ])
})
