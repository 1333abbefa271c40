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

/** How the picker is opened: for choosing beads, or for replacing a colour of the design. */
export type PickerOpening = {
  /** The index of the palette entry that the chosen colour replaces. */
  readonly paletteIndex?: number
  readonly initialColor?: Argb
  /** The initial tab. */
  readonly source?: PickerSource
} & (
  | { readonly replaceTarget?: undefined; readonly replaceInDesign?: undefined }
  | {
      /** The colour of the design to replace. */
      readonly replaceTarget: Argb
      /** Replaces the colour with the chosen bead, as one undo step. */
      readonly replaceInDesign: (target: Argb, bead: Argb) => void
    }
)

/** The brands that have a tab. */
export const pickerBrands: Readonly<Partial<Record<PickerSource, string>>> = {
  miyuki: 'Miyuki',
  corvel: 'Corvel',
  toho: 'Toho',
  preciosa: 'Preciosa',
}

interface PickerState {
  readonly source: PickerSource
  readonly filter: BeadFilter
  /** The keys of the ticked beads, in the order in which they were ticked. */
  readonly ticked: ReadonlySet<string>
  /** The colour that Save or Replace will apply. */
  readonly colour: Argb
  /** The colour of the design that it replaces. */
  readonly replaceTarget: Argb | undefined
}

const noFilter: BeadFilter = { text: '', families: new Set(), finishes: new Set() }
const grey = 0xff9e9e9e

/** Beads that were still ticked when the picker was closed. They are ticked again when it opens. */
let keptTicks: Pick<PickerState, 'source' | 'ticked'> | null = null

whenOwnerLeaves({ forget: () => (keptTicks = null) })

export function startPicker(opening: PickerOpening): PickerState {
  const { replaceTarget, source = 'miyuki' } = opening
  const colour = openingColour(replaceTarget, opening)
  const ticks = (replaceTarget === undefined && keptTicks) || { source, ticked: new Set() }
  return { ...ticks, filter: noFilter, colour, replaceTarget }
}

export function leavePicker({ source, ticked, replaceTarget }: PickerState): void {
  if (replaceTarget === undefined) keptTicks = ticked.size > 0 ? { source, ticked } : null
}

function openingColour(replaceTarget: Argb | undefined, { paletteIndex, initialColor }: PickerOpening): Argb {
  const inPalette = paletteIndex === undefined ? undefined : paletteProvider.getState().colours[paletteIndex]
  return replaceTarget ?? inPalette ?? initialColor ?? grey
}

/** Changes the tab and clears the search, the filters and the ticks. */
export function openTab(state: PickerState, source: PickerSource, opening: PickerOpening): PickerState {
  const { replaceTarget } = state
  const colour = source === 'custom' ? openingColour(replaceTarget, opening) : state.colour
  return { source, filter: noFilter, ticked: new Set(), colour, replaceTarget }
}

/** Keeps the same beads selected when the user has changed their colours. */
export function recolourPicker(state: PickerState, newColours: ReadonlyMap<Argb, Argb>): PickerState {
  const { colour, replaceTarget } = state
  return {
    ...state,
    colour: newColours.get(colour) ?? colour,
    replaceTarget: replaceTarget && (newColours.get(replaceTarget) ?? replaceTarget),
  }
}

/** A copy of the set with the member added, or removed if it was there. */
export function toggled<T>(members: ReadonlySet<T>, member: T): ReadonlySet<T> {
  const next = new Set(members)
  if (!next.delete(member)) next.add(member)
  return next
}

/** The ticked beads with their current colours, which may have changed since they were ticked. */
export function tickedBeads({ source, ticked }: PickerState): readonly PickerBead[] {
  const beads = new Map(pickerBeads(source).map((bead) => [bead.key, bead]))
  return [...ticked].flatMap((key) => beads.get(key) ?? [])
}

/** Adds the beads to the palette and selects the first one for painting. */
export function addBeadsToPalette(beads: readonly PickerBead[]): void {
  const [first] = beads.map((bead) => addColorToPalette(bead.colour))
  if (first !== undefined) setCurrentColour(first)
}

/** Replaces the colour for which the picker was opened, or adds the chosen one to the palette. */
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
