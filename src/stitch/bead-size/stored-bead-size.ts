/*
 * Converts a design's bead size to and from the flat fields of its stored record. Reading fails
 * only when a measurement is unusable; other fields fall back on the built-in size with the stored
 * id, then on fixed defaults. The shape and millimetre readers also serve the catalogue of custom
 * sizes.
 */
import { readInt, readMember, type StoredRecord, trimmedOrNone } from '../../basics/record-readers'
import {
  type BeadShape,
  beadShapes,
  beadSizeSources,
  type DesignBeadSize,
  findBuiltInBeadSize,
} from './bead-sizes'

/**
 * Both limits are themselves allowed.
 */
const smallestBeadMm = 0.1
const largestBeadMm = 10

/** Parses the bead size of a stored design; null when it does not describe a possible bead. */
export function readDesignBeadSize(stored: StoredRecord): DesignBeadSize | null {
  const widthMm = readMillimetres(stored.beadWidthMm)
  const heightMm = readMillimetres(stored.beadHeightMm)
  if (widthMm === null || heightMm === null) return null

  const entryId = trimmedOrNone(stored.beadSizeEntryId)
  // Only built-in sizes are searched. Another id is kept as it is, but supplies no fallbacks.
  const known = findBuiltInBeadSize(entryId)
  return {
    entryId,
    label: trimmedOrNone(stored.beadSizeLabel) ?? known?.label ?? 'Custom',
    brand: trimmedOrNone(stored.beadSizeBrand) ?? known?.brand ?? null,
    widthMm,
    heightMm,
    shape: readBeadShape(stored.beadShape, known?.shape ?? 'delica'),
    source: readMember(beadSizeSources, stored.beadSizeSource, known?.source ?? 'imported'),
    version: readInt(stored.beadSizeVersion, 2),
  }
}

/**
 * The field names must match those in readDesignBeadSize, or a saved value would be replaced by
 * its fallback on reading.
 */
export function storedBeadSize(size: DesignBeadSize) {
  return {
    beadSizeEntryId: size.entryId,
    beadSizeLabel: size.label,
    beadSizeBrand: size.brand,
    beadWidthMm: size.widthMm,
    beadHeightMm: size.heightMm,
    beadShape: size.shape,
    beadSizeSource: size.source,
    beadSizeVersion: size.version,
  }
}

/** Names that older versions stored. */
const renamedShapes = new Map<unknown, string>([
  ['roundedSeed', 'round'],
  ['rectangle', 'delica'],
])

export function readBeadShape(value: unknown, fallback: BeadShape): BeadShape {
  return readMember(beadShapes, renamedShapes.get(value) ?? value, fallback)
}

/**
 * Accepts numbers and numeric strings: "1.6" gives 1.6, while 12 is out of range. "abc" becomes
 * NaN, which fails both comparisons and so gives null.
 */
export function readMillimetres(value: unknown): number | null {
  const length = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  return typeof length === 'number' && length >= smallestBeadMm && length <= largestBeadMm ? length : null
}
