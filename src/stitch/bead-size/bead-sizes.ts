/**
 * Defines the vocabulary of bead sizes and the table of built-in ones. The constant lists serve
 * twice: types are derived from them, and the readers of stored data check values against them.
 * builtIn makes the table's entries, and designBeadSizeFromEntry copies the physical part of an
 * entry into a design. Lookup by id covers more sizes than the picker offers, so that older
 * designs still resolve.
 */
export const beadShapes = ['delica', 'round'] as const
export type BeadShape = (typeof beadShapes)[number]

export const beadSizeSources = ['builtin', 'custom', 'imported', 'legacy'] as const
type BeadSizeSource = (typeof beadSizeSources)[number]

/**
 * The keys are stored as brandId and matched against text reduced to lower-case letters and
 * digits, so a key with a capital would never be found.
 */
export const beadBrandNames = {
  miyuki: 'Miyuki',
  corvel: 'Corvel',
  toho: 'Toho',
  preciosa: 'Preciosa',
  czech: 'Czech',
  chinese: 'Chinese',
  matsuno: 'Matsuno',
  orvane: 'Orvane',
  custom: 'Custom',
}
export type BeadBrand = keyof typeof beadBrandNames

export const beadProductLineNames = {
  delica: 'Delica',
  roundSeed: 'Round',
  treasure: 'Treasure',
  aiko: 'Aiko',
  rocaille: 'Rocaille',
  custom: 'Custom',
}
export type BeadProductLine = keyof typeof beadProductLineNames

/** A selectable bead size: built in or added by the user. */
export interface BeadSizeEntry {
  /** Designs store this id. */
  readonly id: string
  /** The size as makers write it, "11/0". */
  readonly label: string
  /**
   * The brand as text, whereas brandId is the key that the picker groups by.
   */
  readonly brand: string | null
  readonly brandId: BeadBrand
  readonly productLine: BeadProductLine
  readonly customBrandName: string | null
  readonly customProductLineName: string | null
  readonly variantLabel: string | null
  readonly widthMm: number
  readonly heightMm: number
  readonly shape: BeadShape
  readonly source: BeadSizeSource
  readonly isEditable: boolean
  readonly updatedAt: Date | null
}

/** The physical bead size of a design. */
export interface DesignBeadSize {
  /**
   * Null when the design names no entry. The id may also be one that no built-in size has.
   */
  readonly entryId: string | null
  readonly label: string
  readonly brand: string | null
  /**
   * Copied from the entry, so the design keeps its measurements if the entry is changed or deleted
   * later.
   */
  readonly widthMm: number
  readonly heightMm: number
  readonly shape: BeadShape
  readonly source: BeadSizeSource
  readonly version: number
}

/** For designs without a readable bead size. New designs store 1.27 mm from the catalogue instead. */
export const defaultDesignBeadSize: DesignBeadSize = {
  entryId: 'builtin_miyuki_delica_11_0',
  label: '11/0',
  brand: 'Miyuki',
  widthMm: 1.24,
  heightMm: 1.6,
  shape: 'delica',
  source: 'builtin',
  version: 2,
}

function builtIn(
  id: string,
  label: string,
  brand: string,
  brandId: BeadBrand,
  productLine: BeadProductLine,
  widthMm: number,
  heightMm: number,
  source: BeadSizeSource = 'builtin',
): BeadSizeEntry {
  // The id gets its prefix here, and the shape follows from the product line: only roundSeed is
  // round, so 'miyuki_round_11_0' becomes 'builtin_miyuki_round_11_0' with shape round.
  return {
    id: `builtin_${id}`,
    label,
    brand,
    brandId,
    productLine,
    customBrandName: null,
    customProductLineName: null,
    variantLabel: null,
    widthMm,
    heightMm,
    shape: productLine === 'roundSeed' ? 'round' : 'delica',
    source,
    isEditable: false,
    updatedAt: null,
  }
}

/** The bead size that new designs start with. */
export const standardBeadSize = builtIn('miyuki_delica_11_0', '11/0', 'Miyuki', 'miyuki', 'delica', 1.27, 1.6)

/**
 * The picker keeps this order and falls back on the first match, so a delica-shaped bead with
 * unknown id, label and brand selects 15/0.
 */
export const miyukiBeadSizes: readonly BeadSizeEntry[] = [
  builtIn('miyuki_delica_15_0', '15/0', 'Miyuki', 'miyuki', 'delica', 1.13, 1.3),
  standardBeadSize,
  builtIn('miyuki_round_11_0', '11/0', 'Miyuki', 'miyuki', 'roundSeed', 1.44, 2),
  builtIn('miyuki_delica_10_0', '10/0', 'Miyuki', 'miyuki', 'delica', 1.7, 2.2),
  builtIn('miyuki_delica_8_0', '8/0', 'Miyuki', 'miyuki', 'delica', 2.7, 3),
]

/**
 * Has the label and measurements of the standard size; only id and brand tell them apart.
 */
const partnerBeadSize = builtIn('corvel_delica_11_0', '11/0', 'Corvel', 'corvel', 'delica', 1.27, 1.6)

/** Not offered any more, but older designs refer to it. */
const legacyBeadSize = builtIn(
  'orvane_11_0_legacy',
  '11/0',
  'Orvane',
  'orvane',
  'delica',
  1.24,
  1.6,
  'legacy',
)

/**
 * Ids must be unique, because the lookup returns the first match.
 */
export const builtInBeadSizes: readonly BeadSizeEntry[] = [
  ...miyukiBeadSizes,
  partnerBeadSize,
  legacyBeadSize,
]

export function findBuiltInBeadSize(id: string | null): BeadSizeEntry | null {
  return builtInBeadSizes.find((entry) => entry.id === id) ?? null
}

/** The built-in sizes that the picker offers. */
export function offeredBuiltInBeadSizes(partnerBrandShown: boolean): readonly BeadSizeEntry[] {
  // The partner comes last, so Miyuki stays the first brand and thus the fallback.
  return partnerBrandShown ? [...miyukiBeadSizes, partnerBeadSize] : miyukiBeadSizes
}

export function designBeadSizeFromEntry(entry: BeadSizeEntry): DesignBeadSize {
  const { id, label, brand, widthMm, heightMm, shape, source } = entry
  // The brand key and product line are not carried over; the picker finds the brand again by id,
  // or by label and brand text.
  return { entryId: id, label, brand, widthMm, heightMm, shape, source, version: 2 }
}
