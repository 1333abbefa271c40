import type { BeadBrand, BeadShape, BeadSizeEntry, DesignBeadSize } from './bead-sizes'

/** A selected bead size with the alternatives that the picker offers beside it. */
interface BeadSizeSelection {
  readonly entry: BeadSizeEntry
  readonly brand: BeadBrand
  readonly shape: BeadShape
  /** The brands that make beads of this shape. */
  readonly brands: readonly BeadBrand[]
  /** The sizes that the selected brand makes in this shape. */
  readonly sizes: readonly BeadSizeEntry[]
}

/** If the size is not offered, the closest offered one is selected. */
export function beadSizeSelection(
  entries: readonly BeadSizeEntry[],
  bead: DesignBeadSize,
): BeadSizeSelection {
  const { shape } = bead
  const ofShape = entries.filter((entry) => entry.shape === shape)
  const brands = [...new Set((ofShape.length > 0 ? ofShape : entries).map(({ brandId }) => brandId))]
  const sameEntry = entries.find(({ id }) => id === bead.entryId)
  const sameName = ofShape.find(({ label, brand }) => label === bead.label && brand === bead.brand)
  const brand = [sameEntry, sameName].find((entry) => entry && brands.includes(entry.brandId))?.brandId
  const shownBrand = brand ?? brands[0]
  const ofBrand = ofShape.filter(({ brandId }) => brandId === shownBrand)
  const sizes = ofBrand.length > 0 ? ofBrand : entries
  const entry =
    sizes.find(({ id }) => id === bead.entryId) ?? sizes.find(({ label }) => label === bead.label) ?? sizes[0]
  return { entry, brand: shownBrand, shape, brands, sizes }
}

/** The same size in another shape, of the same brand if it makes one. */
export function pickEntryForShape(
  entries: readonly BeadSizeEntry[],
  { entry, brand }: BeadSizeSelection,
  shape: BeadShape,
): BeadSizeEntry {
  const ofShape = entries.filter((other) => other.shape === shape)
  const ofLabel = ofShape.filter(({ label }) => label === entry.label)
  return ofLabel.find(({ brandId }) => brandId === brand) ?? ofLabel[0] ?? ofShape[0] ?? entry
}

/** The same size of another brand, else the first that it makes in this shape. */
export function pickEntryForBrand(
  entries: readonly BeadSizeEntry[],
  { entry }: BeadSizeSelection,
  brand: BeadBrand,
): BeadSizeEntry {
  const ofBrand = entries.filter((other) => other.shape === entry.shape && other.brandId === brand)
  return ofBrand.find(({ label }) => label === entry.label) ?? ofBrand[0] ?? entry
}
