import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { perObject } from '../basics/per-object'
import { createStore } from '../basics/store'
import {
  type BeadColorData,
  type BeadFinish,
  type CatalogColor,
  finishFromName,
  type StockBead,
} from './bead-colour'
import { unlistedBead } from './bead-labels'
import { gramsFromBeadCount } from './beads-per-gram'
import { beadsOfBrand, delicaColorList, exactBeadColor } from './colour-database'
import { paletteProvider } from './palette/palette-state'

/** Sources of beads for converting photographs, for searches and for new palettes. */
export const photoColorSources = {
  miyuki: 'Miyuki',
  colorPalette: 'Palette',
  inventory: 'Inventory',
  corvel: 'Corvel',
  toho: 'Toho',
  preciosa: 'Preciosa',
} as const

export type PhotoColorSource = keyof typeof photoColorSources

/** The beads that the user owns. Empty until the inventory publishes them. */
export const publishedStock = createStore<readonly StockBead[]>([])

export function publishStock(beads: readonly StockBead[]): void {
  publishedStock.setState(beads, true)
}

/** The beads of a source without duplicate colours and without the eraser. */
export function sourceColours(source: PhotoColorSource): readonly BeadColorData[] {
  if (source === 'colorPalette') return distinctColours(paletteProvider.getState().colours.map(paletteBead))
  if (source === 'inventory') return distinctColours(publishedStock.getState().map(stockBead))
  return distinctColours(beadsOfBrand(source))
}

/** The beads for recolouring a design: those of the source, or every Delica if the source is empty. */
export function recolouringBeads(source: PhotoColorSource): readonly BeadColorData[] {
  const beads = sourceColours(source)
  return beads.length > 0 ? beads : delicaColorList()
}

const paletteBead = (colour: Argb) => exactBeadColor(colour) ?? unlistedBead(colour, 'Palette')

const stockBead = ({ id, code, name, brand, colorValue }: StockBead): BeadColorData =>
  exactBeadColor(colorValue) ?? {
    colour: colorValue,
    code: code || `INV-${id}`,
    name,
    brand,
    finish: 'Opaque',
  }

const distinctColours = perObject((beads: readonly BeadColorData[]): readonly BeadColorData[] => {
  const first = new Map<Argb, BeadColorData>()
  for (const bead of beads) {
    if (!isEmptyBeadColor(bead.colour) && !first.has(bead.colour)) first.set(bead.colour, bead)
  }
  return [...first.values()]
})

/** The tabs of the bead picker. */
export const pickerSources = ['personal', 'miyuki', 'corvel', 'toho', 'preciosa', 'custom'] as const
export type PickerSource = (typeof pickerSources)[number]

/** A bead to pick from. */
export interface PickerBead extends CatalogColor {
  /** Unique, also for beads without a code. */
  readonly key: string
  readonly finish: BeadFinish
  /** How much of it the user owns. */
  readonly grams?: number
}

export function pickerBeads(source: PickerSource): readonly PickerBead[] {
  if (source === 'custom') return []
  if (source === 'personal') return ownBeads(publishedStock.getState())
  return brandBeads(beadsOfBrand(source))
}

const brandBeads = perObject((beads: readonly BeadColorData[]): readonly PickerBead[] =>
  beads.map(({ colour, code, name, finish }) => ({ key: code, colour, code, name, finish })),
)

const ownBeads = perObject((stock: readonly StockBead[]): readonly PickerBead[] =>
  stock.map(({ id, code, name, colorValue, size, totalBeadCount }) => ({
    key: id,
    colour: colorValue,
    code: code || 'N/A',
    name,
    finish: finishFromName(name),
    grams: gramsFromBeadCount(totalBeadCount, size),
  })),
)
