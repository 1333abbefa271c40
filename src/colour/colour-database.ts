import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { argbHexToColor } from '../basics/colour-text'
import { perObject } from '../basics/per-object'
import { createStore } from '../basics/store'
import { log } from '../platform/log'
import {
  type BeadColorData,
  type CatalogColor,
  type DesignBead,
  finishFromName,
  type StockBead,
} from './bead-colour'

type Beads = readonly BeadColorData[]

/** All known beads. Immutable: an update replaces it. */
interface ColorDatabase {
  /** The makers' beads with the user's own colours applied, then beads that no maker lists. Searched in this order. */
  readonly brandCatalogs: { readonly [brand in BeadBrandName]: Beads }
  /** Beads that only the open design brings along. */
  readonly designColors: Beads
}

type MakerName = 'Miyuki' | 'Toho' | 'Preciosa' | 'Corvel'
type BeadBrandName = MakerName | 'Custom'

const noBeads: Beads = []

/** The makers' catalogues with their original colours. */
let makers: { readonly [maker in MakerName]: Beads } = {
  Miyuki: noBeads,
  Toho: noBeads,
  Preciosa: noBeads,
  Corvel: noBeads,
}
let ownColours: ReadonlyMap<string, CatalogColor> = new Map()

export const colorDatabase = createStore<ColorDatabase>({
  brandCatalogs: { ...makers, Custom: noBeads },
  designColors: noBeads,
})

let registered: Promise<void> | undefined

/** Loads the makers' catalogues once. From then on look-ups are synchronous. */
export function registerBuiltInBeadColours(): Promise<void> {
  registered ??= import('./catalogues/makers').then(
    (catalogues) => {
      makers = catalogues.makers
      rebuildMakers()
    },
    (error) => {
      registered = undefined
      throw error
    },
  )
  return registered
}

/** Applies the user's own bead colours, by code. Returns a map from the previous colours to the new ones. */
export function applyOwnColours(colours: ReadonlyMap<string, CatalogColor>): ReadonlyMap<Argb, Argb> {
  const before = ownColours
  const beadsBefore = beadsByColour(colorDatabase.getState())
  ownColours = colours
  rebuildMakers()

  const recoloured = new Map<Argb, Argb>()
  for (const code of new Set([...before.keys(), ...colours.keys()])) {
    const old = before.get(code)?.colour ?? originalColour(code)
    const now = colours.get(code)?.colour ?? originalColour(code)
    if (old !== undefined && now !== undefined && old !== now && beadsBefore.get(old)?.code === code) {
      recoloured.set(old, now)
    }
  }
  return recoloured
}

export const hasOwnColours = () => ownColours.size > 0

function rebuildMakers(): void {
  const withOwnColours = (beads: Beads): Beads =>
    ownColours.size === 0
      ? beads
      : beads.map((bead) => {
          const own = ownColours.get(bead.code)
          return own ? { ...bead, colour: own.colour } : bead
        })
  colorDatabase.setState(({ brandCatalogs }) => ({
    brandCatalogs: {
      Miyuki: withOwnColours(makers.Miyuki),
      Toho: withOwnColours(makers.Toho),
      Preciosa: withOwnColours(makers.Preciosa),
      Corvel: withOwnColours(makers.Corvel),
      Custom: brandCatalogs.Custom,
    },
  }))
}

/** When two beads share a colour, the first catalogue wins, and within a catalogue the later bead. */
const beadsByColour = perObject(({ brandCatalogs, designColors }: ColorDatabase) => {
  const catalogues = [...Object.values(brandCatalogs), designColors]
  return new Map(catalogues.reverse().flatMap((beads) => beads.map((bead) => [bead.colour, bead] as const)))
})

const beadsByCode = perObject(({ brandCatalogs, designColors }: ColorDatabase) => {
  const beads = [...Object.values(brandCatalogs), designColors].flat().reverse()
  return new Map(beads.map((bead) => [bead.code.toUpperCase(), bead]))
})

/** The bead of exactly this colour. */
export function exactBeadColor(colour: Argb): BeadColorData | undefined {
  return beadsByColour(colorDatabase.getState()).get(colour)
}

/** Finds a bead by its code, ignoring case. */
export function catalogueBeadByCode(code: string): BeadColorData | undefined {
  return beadsByCode(colorDatabase.getState()).get(code.toUpperCase())
}

/** The maker's own colour of a bead, without the user's change. */
export function originalColour(code: string): Argb | undefined {
  return Object.values(makers)
    .flat()
    .find((bead) => bead.code === code)?.colour
}

/**
 * Maps the original colours of recoloured beads to the user's colours, except for originals that another bead still
 * has.
 */
export function changedColours(): ReadonlyMap<Argb, Argb> {
  const changed = new Map<Argb, Argb>()
  for (const [code, { colour }] of ownColours) {
    const original = originalColour(code)
    if (original !== undefined && !exactBeadColor(original)) changed.set(original, colour)
  }
  return changed
}

/** The beads of a brand in catalogue order. Case is ignored. */
export function beadsOfBrand(brand: string): Beads {
  const catalogues = Object.entries(colorDatabase.getState().brandCatalogs)
  return catalogues.find(([name]) => name.toLowerCase() === brand.toLowerCase())?.[1] ?? noBeads
}

/** Miyuki Delica with the user's own colours, in the order of the codes. */
export function delicaColorList(): Beads {
  return colorDatabase.getState().brandCatalogs.Miyuki
}

const delicasByCode = perObject(
  (delicas: Beads) => new Map(delicas.map((bead) => [bead.code.toUpperCase(), bead.colour])),
)

/**
 * The current colour of a bead in a stored design: the user's own, else the catalogue's for a Delica. Undefined for
 * other codes, whose stored colour counts.
 */
export function currentColourOfCode(code: string): Argb | undefined {
  return ownColours.get(code)?.colour ?? delicasByCode(delicaColorList()).get(code.toUpperCase())
}

/** Registers a bead that no maker lists. It replaces an earlier one of the same colour. */
export function registerCustomBeadColor(bead: {
  colour: Argb
  name: string
  brand: string
  code?: string | null
}): BeadColorData {
  const custom: BeadColorData = { ...bead, code: bead.code || `CUSTOM-${Date.now()}`, finish: 'Opaque' }
  addCustomBeads([custom])
  return custom
}

/** Registers the user's stock, except for colours that are already known. */
export function registerInventoryColors(stock: readonly StockBead[]): void {
  const known = new Set(
    Object.values(colorDatabase.getState().brandCatalogs).flatMap((beads) =>
      beads.map((bead) => bead.colour),
    ),
  )
  const unknown = new Map<Argb, BeadColorData>()
  for (const { id, code, colorValue, name, brand } of stock) {
    if (known.has(colorValue) || unknown.has(colorValue) || isEmptyBeadColor(colorValue)) continue
    unknown.set(colorValue, {
      colour: colorValue,
      code: code || `CUSTOM-${id}`,
      name,
      brand,
      finish: 'Opaque',
    })
  }
  if (unknown.size > 0) addCustomBeads([...unknown.values()])
}

function addCustomBeads(beads: Beads): void {
  const colours = new Set(beads.map((bead) => bead.colour))
  colorDatabase.setState(({ brandCatalogs }) => ({
    brandCatalogs: {
      ...brandCatalogs,
      Custom: [...brandCatalogs.Custom.filter((bead) => !colours.has(bead.colour)), ...beads],
    },
  }))
}

/** A colour of a stored design, and the bead it stood for when the design was saved. */
export interface DesignColour extends DesignBead {
  readonly hex: string
}

/** Registers the beads that a newly opened design brings along, in place of those of the design before. */
export function loadColorDatabase(palette: readonly DesignColour[]): void {
  colorDatabase.setState({ designColors: noBeads })
  const beads = new Map<Argb, BeadColorData>()
  for (const { hex, code, name, brand } of palette) {
    if (!hex || !code) continue
    const colour = argbHexToColor(hex)
    if (isEmptyBeadColor(colour) || exactBeadColor(colour)) continue
    const finish = finishFromName(name ?? '')
    beads.set(colour, { colour, code, name: name ?? 'Custom Color', brand: brand ?? 'Custom', finish })
  }
  colorDatabase.setState({ designColors: [...beads.values()] })
  log(`ColorDatabase: Loaded ${beads.size} design colors`)
}
