import type { Argb } from '../basics/argb'
import { decodeBase64, encodeBase64 } from '../basics/base64'
import { hexKeyOfColor, normalizePatternHex } from '../basics/colour-text'
import { columnCount, filledGrid, type Grid, rowCount } from '../basics/grid'
import { perObject } from '../basics/per-object'
import { isRecord, readInt, readRecordText } from '../basics/record-readers'
import { currentColourOfCode, type DesignColour, exactBeadColor } from '../colour/colour-database'
import { log, logError } from '../platform/log'
import type { DesignDocument } from './design-document'
import { gridFromTexts, gridTexts, isStorableSize, olderGridTexts } from './grid-texts'

/*
 * A design stores its cells as a palette and runs of palette indices: four bytes for each run, the index and the
 * length, as big-endian 16-bit numbers. Designs also contain the older form with one text per cell, for versions that
 * know nothing else. Readers prefer the compact form.
 */

const longestRun = 0xffff
const maxColours = 0x10000

/** Merged into a design, these values remove its compact form. */
export const withoutCompactPattern = {
  patternFormatVersion: undefined,
  palette: undefined,
  indicesRle: undefined,
  indicesLength: undefined,
}

interface PatternData {
  readonly version: 1
  readonly rows: number
  readonly columns: number
  readonly palette: readonly DesignColour[]
  /**
   * The current colour of each palette entry. Beads are looked up by code, so that corrected catalogue colours apply.
   */
  readonly colors: Uint32Array
  readonly colorInfo: ReadonlyMap<Argb, DesignColour>
  /** A palette index for each cell, row by row. */
  readonly indices: Uint16Array
}

export function hasCompactPattern({ data }: DesignDocument): boolean {
  return readInt(data.patternFormatVersion, 0) === 1 && 'palette' in data && 'indicesRle' in data
}

/** The compact form of a design, or null when it is missing or damaged. */
export function readCompactPattern(design: DesignDocument): PatternData | null {
  const stored = storedPattern(design)
  if (!stored) return null
  const { palette, indices } = stored
  const colors = Uint32Array.from(palette, currentColour)
  const colorInfo = new Map(palette.map((entry, index) => [colors[index], entry]))
  return { version: 1, rows: design.rows, columns: design.columns, palette, colors, colorInfo, indices }
}

/** Decoded once per document. The colours of the beads may change later, so they are looked up separately. */
const storedPattern = perObject((design: DesignDocument) => {
  const { data, rows, columns } = design
  const runs = readRecordText(data.indicesRle)
  if (!hasCompactPattern(design) || !Array.isArray(data.palette) || !runs) return null
  try {
    const palette = data.palette.map(readPaletteEntry)
    return { palette, indices: readRuns(decodeBase64(runs), rows, columns, palette.length) }
  } catch (error) {
    logError(`The compact pattern of design ${design.id} is left aside: `, error)
    return null
  }
})

function readPaletteEntry(entry: unknown): DesignColour {
  const hex = isRecord(entry) && readRecordText(entry.hex)
  if (!hex) throw new Error('A palette entry has no colour')
  return {
    hex: normalizePatternHex(hex),
    code: readRecordText(entry.code),
    name: readRecordText(entry.name),
    brand: readRecordText(entry.brand),
  }
}

function currentColour({ hex, code }: DesignColour): Argb {
  return (code && currentColourOfCode(code)) || Number.parseInt(hex, 16)
}

/** Adds up the run lengths before anything is allocated. */
function readRuns(
  bytes: Uint8Array<ArrayBuffer>,
  rows: number,
  columns: number,
  colours: number,
): Uint16Array {
  const runs = new DataView(bytes.buffer, 0, bytes.length - (bytes.length % 4))
  let cells = 0
  for (let at = 0; at < runs.byteLength; at += 4) {
    if (runs.getUint16(at) >= colours) throw new Error('A run points beyond the palette')
    cells += runs.getUint16(at + 2)
  }
  if (cells !== rows * columns || !isStorableSize(rows, columns)) {
    throw new Error(`PatternData decode length mismatch: ${cells} != ${rows * columns}`)
  }
  const indices = new Uint16Array(cells)
  let cell = 0
  for (let at = 0; at < runs.byteLength; at += 4) {
    const index = runs.getUint16(at)
    for (let remaining = runs.getUint16(at + 2); remaining > 0; remaining -= 1) indices[cell++] = index
  }
  return indices
}

const unreadableGrey: Argb = 0xff9e9e9e

/**
 * The cells as colours. Unreadable cells become `unreadable`; a design without cells becomes a uniform grid of
 * `missing`. Both are grey by default.
 */
export function gridAsColors(
  design: DesignDocument,
  { unreadable = unreadableGrey, missing = unreadableGrey }: { unreadable?: Argb; missing?: Argb } = {},
): Grid {
  const pattern = readCompactPattern(design)
  if (pattern) return patternGrid(pattern)
  const grid = gridFromTexts(olderGridTexts(design.data), unreadable)
  if (grid.length > 0) return grid
  const { rows, columns } = design
  return isStorableSize(rows, columns) ? filledGrid(rows, columns, missing) : []
}

export function patternGrid({ rows, columns, indices, colors }: PatternData): Grid {
  const grid = filledGrid(rows, columns)
  let cell = 0
  for (const row of grid) {
    for (let column = 0; column < columns; column += 1) row[column] = colors[indices[cell++]]
  }
  return grid
}

/**
 * Returns null when there are more colours than the format can count. A given colour order comes first in the palette.
 */
export function encodeCompactPatternV1(grid: Grid, colourOrder: readonly Argb[] = []) {
  const paletteIndices = new Map<Argb, number>()
  const paletteIndexOf = (colour: Argb) => {
    const known = paletteIndices.get(colour)
    if (known !== undefined) return known
    paletteIndices.set(colour, paletteIndices.size)
    return paletteIndices.size - 1
  }
  colourOrder.forEach(paletteIndexOf)

  const cells = grid.reduce((sum, row) => sum + row.length, 0)
  const runs = new DataView(new ArrayBuffer(cells * 4))
  let end = 0
  let index = -1
  let length = 0
  const endRun = () => {
    if (length === 0) return
    runs.setUint16(end, index)
    runs.setUint16(end + 2, length)
    end += 4
  }
  for (const row of grid) {
    for (const colour of row) {
      const next = paletteIndexOf(colour)
      if (next !== index || length === longestRun) {
        endRun()
        index = next
        length = 0
      }
      length += 1
    }
  }
  endRun()
  if (paletteIndices.size > maxColours) return null

  return {
    patternFormatVersion: 1,
    palette: Array.from(paletteIndices.keys(), paletteEntry),
    indicesRle: encodeBase64(new Uint8Array(runs.buffer, 0, end)),
    indicesLength: cells,
  }
}

function paletteEntry(colour: Argb): DesignColour {
  const bead = exactBeadColor(colour)
  return {
    hex: hexKeyOfColor(colour),
    code: bead?.code ?? null,
    name: bead?.name ?? null,
    brand: bead?.brand ?? null,
  }
}

export function attachCompactPattern(
  design: DesignDocument,
  grid: Grid,
  colourOrder?: readonly Argb[],
): DesignDocument {
  return design.with(encodeCompactPatternV1(grid, colourOrder) ?? withoutCompactPattern)
}

/** Returns the design with these cells in both the compact and the older form. */
export function saveWithCompactPattern(
  design: DesignDocument,
  grid: Grid,
  colourOrder: readonly Argb[],
  logTag: string,
): DesignDocument {
  const cells = {
    rows: rowCount(grid),
    columns: columnCount(grid),
    gridColors: gridTexts(grid),
    // older readers would prefer it to "gridColors"
    gridColorsJson: undefined,
  }
  const saved = attachCompactPattern(design.with(cells), grid, colourOrder)
  logSizes(saved, logTag)
  return saved
}

function logSizes(design: DesignDocument, logTag: string): void {
  log(`${logTag}: Attached V1 pattern with color order. Has V1 format: ${hasCompactPattern(design)}`)
  if (!hasCompactPattern(design)) return
  const { gridColors, palette, indicesRle } = design.data
  const older = JSON.stringify(gridColors).length
  const colours = JSON.stringify(palette).length
  const runs = String(indicesRle).length
  const compact = colours + runs
  const share = older === 0 ? '0.00' : (((older - compact) / older) * 100).toFixed(2)
  log(`${logTag}: oldFormatSize: ${older} bytes`)
  log(`${logTag}: newPaletteSize: ${colours} bytes`)
  log(`${logTag}: newIndicesSize: ${runs} bytes`)
  log(
    `${logTag}: SIZE COMPARISON: Old format: ${older} bytes | New format: ${compact} bytes (Palette: ${colours}, Indices: ${runs})`,
  )
  log(`${logTag}: SAVINGS: Reduced by ${older - compact} bytes (${share}%)`)
}
