/*
 * Reads a user's own bead sizes and default size from stored JSON and joins them to the built-in
 * Miyuki sizes. The stored text goes through parseBeadSizeCatalog, which hands each entry to
 * readBeadSizeEntry and drops those it cannot read. No state is kept here, so every query reads
 * and parses the store again. Missing or malformed text yields the initial catalogue, and an
 * unknown default id yields the standard size.
 */
import {
  isRecord,
  readFlag,
  readMember,
  readRecordText,
  readTime,
  trimmedOrNone,
} from '../../basics/record-readers'
import { signedInUser } from '../../platform/cloud/session'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import {
  type BeadBrand,
  type BeadProductLine,
  type BeadShape,
  type BeadSizeEntry,
  beadBrandNames,
  beadProductLineNames,
  beadSizeSources,
  miyukiBeadSizes,
  standardBeadSize,
} from './bead-sizes'
import { readBeadShape, readMillimetres } from './stored-bead-size'

/** The bead sizes that the user has added, and the default for new designs. */
interface BeadSizeCatalogState {
  readonly customEntries: readonly BeadSizeEntry[]
  /** May refer to an entry that has been deleted. */
  readonly defaultEntryId: string
}

const initialCatalog: BeadSizeCatalogState = { customEntries: [], defaultEntryId: standardBeadSize.id }

/** Reads the catalogue of the signed-in user. */
function beadSizeCatalog(): BeadSizeCatalogState {
  // The key contains the user's id, so a change of user changes the catalogue. Without a signed-in
  // user it is "bead_size_catalog:local".
  const stored = storeBox('settings').get(`bead_size_catalog:${signedInUser()?.uid ?? 'local'}`)
  if (typeof stored !== 'string' || stored === '') return initialCatalog
  try {
    return parseBeadSizeCatalog(stored)
  } catch (error) {
    logError('[BeadSizeCatalog] Error loading catalog: ', error)
    return initialCatalog
  }
}

export function allBeadSizeEntries(): readonly BeadSizeEntry[] {
  // The built-in sizes come first, so they win the search by id if a custom entry has the same id.
  return [...miyukiBeadSizes, ...beadSizeCatalog().customEntries]
}

function findBeadSizeEntry(id: string): BeadSizeEntry | null {
  return allBeadSizeEntries().find((entry) => entry.id === id) ?? null
}

/** The bead size of a new design for which none was chosen. */
export function defaultBeadSizeEntry(): BeadSizeEntry {
  return findBeadSizeEntry(beadSizeCatalog().defaultEntryId) ?? standardBeadSize
}

function parseBeadSizeCatalog(text: string): BeadSizeCatalogState {
  const stored: unknown = JSON.parse(text)
  if (!isRecord(stored)) return initialCatalog
  // A value that is not an array counts as no entries, while the default id beside it is still
  // read.
  const entries = Array.isArray(stored.customEntries) ? stored.customEntries : []
  return {
    customEntries: entries
      .map(readBeadSizeEntry)
      .flatMap((entry) => (entry?.source === 'custom' ? [entry] : [])),
    defaultEntryId: readRecordText(stored.defaultEntryId) || standardBeadSize.id,
  }
}

/** Parses a stored size; null when it does not describe a possible bead. */
export function readBeadSizeEntry(stored: unknown): BeadSizeEntry | null {
  if (!isRecord(stored)) return null
  const id = trimmedOrNone(stored.id)
  const label = trimmedOrNone(stored.label)
  const widthMm = readMillimetres(stored.widthMm)
  const heightMm = readMillimetres(stored.heightMm)
  // Only these four values are required. Everything below has a fallback or may be null.
  if (!id || !label || widthMm === null || heightMm === null) return null
  const brand = trimmedOrNone(stored.brand)
  // The shape is read before the product line, which falls back on it when neither a stored text
  // nor the label names a line.
  const shape = readBeadShape(stored.shape, 'delica')
  return {
    id,
    label,
    brand,
    brandId: brandOf(trimmedOrNone(stored.brandId), brandOf(brand, 'custom')),
    productLine: readProductLine(trimmedOrNone(stored.productLine), label, shape),
    customBrandName: trimmedOrNone(stored.customBrandName),
    customProductLineName: trimmedOrNone(stored.customProductLineName),
    variantLabel: trimmedOrNone(stored.variantLabel),
    widthMm,
    heightMm,
    shape,
    source: readMember(beadSizeSources, stored.source, 'custom'),
    isEditable: readFlag(stored.isEditable),
    updatedAt: readTime(stored.updatedAt, null),
  }
}

/**
 * Brand keys must consist of lower-case letters and digits, because brandOf compares them with
 * this result: "TOHO " becomes "toho".
 */
const lettersAndDigits = (text: string) => text.toLowerCase().replace(/[^a-z0-9]/g, '')

/** Finds the brand with this name. Ignores case, spaces and punctuation. */
function brandOf(text: string | null, fallback: BeadBrand): BeadBrand {
  const brands = Object.keys(beadBrandNames) as BeadBrand[]
  return readMember(brands, lettersAndDigits(text ?? ''), fallback)
}

/**
 * Without a text, the label decides and then the shape. With a text, an exact key or display name
 * comes before the word search, because "Custom" contains none of the words and would otherwise
 * end as roundSeed.
 */
function readProductLine(text: string | null, label: string, shape: BeadShape): BeadProductLine {
  if (!text) return productLineNamedIn(label) ?? (shape === 'delica' ? 'delica' : 'roundSeed')
  const lines = Object.entries(beadProductLineNames) as [BeadProductLine, string][]
  const exact = lines.find(([line, name]) => text === line || text === name)
  return exact?.[0] ?? productLineNamedIn(text) ?? 'roundSeed'
}

/**
 * The first word found wins, so the order matters: "Round Rocaille" is a rocaille. The words must
 * be lower case, since they are sought in normalised text.
 */
const productLineWords: readonly [string, BeadProductLine][] = [
  ['delica', 'delica'],
  ['treasure', 'treasure'],
  ['aiko', 'aiko'],
  ['rocaille', 'rocaille'],
  ['round', 'roundSeed'],
  ['seed', 'roundSeed'],
]

function productLineNamedIn(text: string): BeadProductLine | null {
  const words = lettersAndDigits(text)
  return productLineWords.find(([word]) => words.includes(word))?.[1] ?? null
}
