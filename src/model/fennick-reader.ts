/*
 * Turns the bytes of a Fennick file into a name, a size, a stitch style and a grid of colours. The
 * XML list yields the embedded data, which is parsed as a binary property list, and a small
 * archive class then follows the references between its objects. A broken structure throws. Absent
 * or unknown details get a default instead: 11 for a side, loom for the stitch, an empty cell for
 * a missing code and white for an unknown one.
 */
import { type Argb, noBead, opaqueWhite } from '../basics/argb'
import { type Grid, isOpenableGridSize } from '../basics/grid'
import { currentColourOfCode } from '../colour/colour-database'
import { log } from '../platform/log'
import type { StitchStyle } from '../stitch/stitch-style'
import { decodeBase64Lenient } from './lenient-base64'
import {
  nullMarker,
  type PlistMap,
  type PlistValue,
  parseBinaryPlist,
  parseXmlPlist,
  Uid,
} from './property-list'

interface FennickPattern {
  readonly name: string
  readonly width: number
  readonly height: number
  readonly stitchStyle: StitchStyle
  readonly grid: Grid
}

const defaultSide = 11
/**
 * The position is the file's pattern type: 0 is loom, 1 brick and 2 peyote.
 */
const stylesByPatternType: readonly StitchStyle[] = ['loom', 'brick', 'peyote']

/** Reads a pattern of Fennick: an XML property list around an archive that names each bead by its code. */
export function parseFennickFile(file: Uint8Array): FennickPattern {
  const archive = new Archive(parseBinaryPlist(patternData(file)))
  // A missing width, or one that is not a number, gives null and so 11. A fraction is cut off: 7.9
  // becomes 7.
  const width = Math.trunc(archive.number('width') ?? defaultSide)
  const height = Math.trunc(archive.number('height') ?? defaultSide)
  // This check must stay ahead of the grid, because the file alone decides how many cells would be
  // allocated.
  if (!isOpenableGridSize(height, width)) {
    throw formatError(`a pattern of ${width} × ${height} beads cannot be opened`)
  }
  const name = archive.text('patternName') ?? 'Imported Fennick Design'
  const patternType = archive.number('patternType') ?? 0
  const stitchStyle = stylesByPatternType[patternType] ?? 'loom'
  // `in` asks whether the array has this index: 2 passes, while 3 and 1.5 do not and are logged.
  if (!(patternType in stylesByPatternType)) {
    log(`FennickImport: Unknown patternType ${patternType}, defaulting to loom`)
  }
  log(
    `FennickImport: name=${shorten(name)}, width=${width}, height=${height}, patternType=${patternType} -> ${stitchStyle}`,
  )

  const codes = archive.layerCodes()
  const expected = width * height
  // A short list is accepted, and codes beyond the expected number are not read.
  if (codes.length < expected) {
    log(
      `FennickImport: Warning – layerCodes has ${codes.length} items but expected ${expected} (${width} × ${height}). Missing cells will be treated as empty.`,
    )
  }
  // Each distinct code is resolved once, so an unknown code is logged for its first cell only.
  const colours = new Map<string, Argb>()
  const cellColour = (row: number, column: number): Argb => {
    // Cells lie row by row: with a width of 2, row 1, column 0 reads code 2. A null member and a
    // place past the end both count as empty.
    const code = codes[row * width + column] ?? 'empty'
    const colour = colours.get(code) ?? beadColour(code, row, column)
    colours.set(code, colour)
    return colour
  }
  const grid = Array.from({ length: height }, (_, row) =>
    Uint32Array.from({ length: width }, (_, column) => cellColour(row, column)),
  )
  log(`FennickImport: Successfully parsed ${height} rows × ${width} cols`)
  return { name, width, height, stitchStyle, grid }
}

/**
 * A data entry arrives already decoded by the XML reader; a string entry still holds base64 and is
 * decoded here.
 */
function patternData(file: Uint8Array): Uint8Array {
  const data = parseXmlPlist(file).get('PatternData')
  if (data === undefined) throw formatError('missing PatternData key')
  if (typeof data === 'number') throw formatError('PatternData is not bytes or base64 string')
  return typeof data === 'string' ? decodeBase64Lenient(data) : data
}

/** "DB1", "DB01" and "DB0001" are the same bead. Unknown codes become white. */
function beadColour(code: string, row: number, column: number): Argb {
  if (code === 'empty') return noBead
  // Only "DB" followed by nothing but digits is padded. Longer numbers stay whole, because
  // `padStart` never cuts.
  const normalized = code.replace(/^DB(\d+)$/, (_, digits: string) => `DB${digits.padStart(4, '0')}`)
  const colour = currentColourOfCode(normalized)
  if (colour !== undefined) return colour
  const names = `"${shorten(code)}" (normalized: "${shorten(normalized)}")`
  log(`FennickImport: Unknown bead code ${names} at row ${row}, col ${column}`)
  return opaqueWhite
}

/** A table of objects that refer to each other; the root is the pattern. */
class Archive {
  private readonly objects: readonly PlistValue[]
  private readonly root: PlistMap

  constructor(archive: PlistMap) {
    const objects = archive.get('$objects')
    if (!Array.isArray(objects)) throw formatError('$objects is not a List')
    // Must be set before the logging loop below, which resolves references through it.
    this.objects = objects

    const index = rootIndex(archive.get('$top'))
    const root = objects[index]
    log(
      `FennickImport: rootIndex=${index}, objects.length=${objects.length}, objects[${index}] type=${typeName(root)}`,
    )
    // An index that is too large, negative or fractional finds nothing in the array and ends here.
    if (root === undefined) throw formatError(`root index ${index} out of bounds (${objects.length} objects)`)
    if (!(root instanceof Map)) {
      throw formatError(
        `root object at index ${index} is ${typeName(root)} ("${describeValue(root)}"), expected Map`,
      )
    }
    this.root = root
    // At most 40 entries are logged, so the size of the root does not decide the length of the
    // log.
    for (const [key, value] of [...root].slice(0, 40)) {
      const target = this.resolve(value)
      const arrow = value instanceof Uid ? `${value} → ` : ''
      log(`  ${shorten(key)} = ${arrow}${typeName(target)}: ${describeValue(target)}`)
    }
  }

  /**
   * Null stands for an absent key as well as for a value of another type, so callers can add a
   * default with `??`.
   */
  number(key: string): number | null {
    const value = this.resolve(this.root.get(key))
    return typeof value === 'number' ? value : null
  }

  text(key: string): string | null {
    return this.textOf(this.root.get(key))
  }

  /** The code of each cell, row by row. */
  layerCodes(): (string | null)[] {
    if (!this.root.has('layerCodes')) throw formatError('missing layerCodes')
    const layer = this.resolve(this.root.get('layerCodes'))
    if (!(layer instanceof Map)) throw formatError('layerCodes is not a Map/array')
    if (!layer.has('NS.objects')) throw formatError('layerCodes has no NS.objects')
    // The list itself must be stored directly in the map; only its members may be references.
    // Members that are no text become null.
    const codes = layer.get('NS.objects')
    if (!Array.isArray(codes)) throw formatError('NS.objects is not a List')
    return codes.map((code) => this.textOf(code))
  }

  private textOf(value: PlistValue | undefined): string | null {
    const text = this.resolve(value)
    // The null marker is itself a text. Without this test, a name that refers to it would be read
    // as "$null".
    return typeof text === 'string' && text !== nullMarker ? text : null
  }

  /**
   * Follows one reference, not a chain. An index outside the table gives undefined.
   */
  private resolve(value: PlistValue | undefined): PlistValue | undefined {
    return value instanceof Uid ? this.objects[value.index] : value
  }
}

/**
 * The root may be given as a reference or as a plain number. Anything else, a missing `$top`
 * included, means index 1.
 */
function rootIndex(top: PlistValue | undefined): number {
  const root = top instanceof Map ? top.get('root') : undefined
  if (root instanceof Uid) return root.index
  return typeof root === 'number' ? root : 1
}

function formatError(problem: string): Error {
  return new Error(`Invalid .fennick file: ${problem}`)
}

function typeName(value: PlistValue | undefined): string {
  if (value === undefined) return 'OOB'
  // `typeof` says "object" for null, maps and byte arrays alike, so these tests must come before
  // it.
  if (value === null) return 'null'
  if (value instanceof Uid) return 'UID'
  if (value instanceof Map) return 'Map'
  if (value instanceof Uint8Array) return 'bytes'
  return Array.isArray(value) ? 'List' : typeof value
}

/** Shortened for the log: a crafted file could contain megabytes. */
function describeValue(value: PlistValue | undefined): string {
  if (value instanceof Map) return `${value.size} entries`
  // `String` would join all members into one text before it could be shortened.
  if (Array.isArray(value) || value instanceof Uint8Array) return `${value.length} items`
  return shorten(String(value))
}

function shorten(text: string): string {
  return text.length > 60 ? `${text.slice(0, 60)}…` : text
}
