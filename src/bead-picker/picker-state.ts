import type { Argb } from '../basics/argb'
import type { BeadFilter } from '../colour/colour-families'
import { type PickerBead, type PickerSource, pickerBeads } from '../colour/colour-sources'
import {
  addColorToPalette,
  paletteProvider,
  replacePaletteEntryAt,
  setCurrentColour,
} from '../colour/palette/palette-state'
import { whenOwnerLeaves } from '../platform/storage/own-entries'
import { preference, setPreference } from '../platform/storage/preferences'

/** What the picker is opened for: to choose beads, or to replace one. */
export type PickerOpening = {
  /** The place of the palette that the chosen colour takes. */
  readonly paletteIndex?: number
  readonly initialColor?: Argb
  /** The tab to begin with. */
  readonly source?: PickerSource
} & (
  | { readonly replaceTarget?: undefined; readonly replaceInDesign?: undefined }
  | {
      /** A colour of the design that gives way to the chosen one. */
      readonly replaceTarget: Argb
      /** Puts the chosen bead in its place, as one step to undo. */
      readonly replaceInDesign: (target: Argb, bead: Argb) => void
    }
)

/** The makers whose beads have a tab. */
export const pickerBrands: Readonly<Partial<Record<PickerSource, string>>> = {
  miyuki: 'Miyuki',
  corvel: 'Corvel',
  toho: 'Toho',
  preciosa: 'Preciosa',
}

interface PickerState {
  readonly source: PickerSource
  readonly filter: BeadFilter
  /** The keys of the beads that the user ticked, in this order. */
  readonly ticked: ReadonlySet<string>
  /** What Save or Replace will put in place. */
  readonly colour: Argb
  /** The colour of the design that gives way to it. */
  readonly replaceTarget: Argb | undefined
}

const noFilter: BeadFilter = { text: '', families: new Set(), finishes: new Set() }
const grey = 0xff9e9e9e

/** Ticked beads that were not taken. They are still ticked when the picker opens again. */
let leftTicks: Pick<PickerState, 'source' | 'ticked'> | null = null

whenOwnerLeaves({ letGo: () => (leftTicks = null) })

export function startPicker(opening: PickerOpening): PickerState {
  const { replaceTarget, source = 'miyuki' } = opening
  const colour = openingColour(replaceTarget, opening)
  const ticks = (replaceTarget === undefined && leftTicks) || { source, ticked: new Set() }
  return { ...ticks, filter: noFilter, colour, replaceTarget }
}

export function leavePicker({ source, ticked, replaceTarget }: PickerState): void {
  if (replaceTarget === undefined) leftTicks = ticked.size > 0 ? { source, ticked } : null
}

function openingColour(replaceTarget: Argb | undefined, { paletteIndex, initialColor }: PickerOpening): Argb {
  const inPalette = paletteIndex === undefined ? undefined : paletteProvider.getState().colours[paletteIndex]
  return replaceTarget ?? inPalette ?? initialColor ?? grey
}

/** Another tab begins without search, filters and ticks. */
export function openTab(state: PickerState, source: PickerSource, opening: PickerOpening): PickerState {
  const { replaceTarget } = state
  const colour = source === 'custom' ? openingColour(replaceTarget, opening) : state.colour
  return { source, filter: noFilter, ticked: new Set(), colour, replaceTarget }
}

/** Beads stay chosen when their colour changes. */
export function recolourPicker(state: PickerState, newColours: ReadonlyMap<Argb, Argb>): PickerState {
  const { colour, replaceTarget } = state
  return {
    ...state,
    colour: newColours.get(colour) ?? colour,
    replaceTarget: replaceTarget && (newColours.get(replaceTarget) ?? replaceTarget),
  }
}

/** The set with one member more or less. */
export function toggled<T>(members: ReadonlySet<T>, member: T): ReadonlySet<T> {
  const next = new Set(members)
  if (!next.delete(member)) next.add(member)
  return next
}

/** As they are now: the user may have given one another colour after ticking it. */
export function tickedBeads({ source, ticked }: PickerState): readonly PickerBead[] {
  const beads = new Map(pickerBeads(source).map((bead) => [bead.key, bead]))
  return [...ticked].flatMap((key) => beads.get(key) ?? [])
}

/** Puts the beads at hand. The first of them is the one to paint with. */
export function addBeadsToPalette(beads: readonly PickerBead[]): void {
  const [first] = beads.map((bead) => addColorToPalette(bead.colour))
  if (first !== undefined) setCurrentColour(first)
}

/** Puts the chosen colour where the picker was opened for. */
export function applyPickedColour({ colour, replaceTarget }: PickerState, opening: PickerOpening): void {
  if (replaceTarget === undefined && opening.paletteIndex !== undefined) {
    replacePaletteEntryAt(opening.paletteIndex, colour)
    return
  }
  const bead = addColorToPalette(colour)
  if (replaceTarget !== undefined) opening.replaceInDesign?.(replaceTarget, bead)
  setCurrentColour(bead)
}

export type BeadDisplayMode = 'grid' | 'list'

const displayModeKey = 'beadDisplayMode'

export function beadDisplayMode(): BeadDisplayMode {
  return preference(displayModeKey) === 'list' ? 'list' : 'grid'
}

export function setBeadDisplayMode(mode: BeadDisplayMode): Promise<void> {
  return setPreference(displayModeKey, mode)
}
