import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { colorOrderHolder } from '../../colour/colour-order'
import { recolouredBeads } from '../../colour/colour-overrides'
import { type PhotoColorSource, recolouringBeads } from '../../colour/colour-sources'
import {
  type ColourSnapshot,
  captureColorSnapshot,
  recolouredGrid,
  referenceHueOf,
} from '../../colour/palette/colour-snapshot'
import { type HarmonyStrategy, harmonisedBeads, harmonyPalettes } from '../../colour/palette/harmony-palettes'
import { hueShiftedBeads } from '../../colour/palette/hue-shift'
import { type PaletteState, paletteProvider } from '../../colour/palette/palette-state'
import { colorCounts, usedGridColours } from '../../colour/used-colours'
import { mergeColors, swapColors } from './colour-edits'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'
import { gridGenerationProvider } from './open-design'
import { beginStroke, endStroke, undoRedoCount } from './undo-steps'

type PaletteMode = 'hueShift' | 'harmonyGenerator'
type PaletteOperation = 'none' | 'swap' | 'merge'

/** The state of the palette editor, which replaces the colours of the whole design by other beads. */
interface PaletteEditState {
  readonly active: boolean
  readonly mode: PaletteMode
  readonly strategy: HarmonyStrategy
  readonly generatedPalettes: readonly (readonly Argb[])[]
  /** The starting point of all hue shifts. Null while the mode is only active for a single swap or merge. */
  readonly snapshot: ColourSnapshot | null
  readonly referenceHue: number
  readonly currentHue: number
  /** A swap or merge that waits for its second colour. */
  readonly pendingOperation: PaletteOperation
  readonly firstSelectedColor: Argb | null
}

const inactive = {
  active: false,
  snapshot: null,
  referenceHue: 0,
  currentHue: 0,
  pendingOperation: 'none',
  firstSelectedColor: null,
} as const

export const paletteEditProvider = createStore<PaletteEditState>({
  ...inactive,
  mode: 'hueShift',
  strategy: 'complementary',
  generatedPalettes: [],
})

/** The source of the new beads. */
export const paletteEditSource = createStore<PhotoColorSource>('miyuki')

const beads = () => recolouringBeads(paletteEditSource.getState())
const { getState, setState } = paletteEditProvider

export function togglePaletteEdit(): void {
  if (getState().active) {
    endPaletteEdit()
  } else {
    setState({ ...inactive, active: true })
    refreshPaletteSnapshot()
  }
}

export function endPaletteEdit(): void {
  if (!getState().active) return
  finishSlide()
  setState(inactive)
}

/** Takes the present colours as the starting point for later shifts. */
export function refreshPaletteSnapshot(): void {
  const snapshot = captureColorSnapshot(openGrid())
  const palette = paletteProvider.getState()
  beforeRecolouring = { palette, order: colorOrderHolder.getState().colorOrder }
  lastRecolouring = { ...palette, colorMapping: snapshot.colorMapping, selectedOriginal: palette.current }
  const referenceHue = referenceHueOf(snapshot)
  const isFitting = (palette: readonly Argb[]) => palette.length === snapshot.colorMapping.size
  setState(({ generatedPalettes }) => ({
    snapshot,
    referenceHue,
    currentHue: referenceHue,
    generatedPalettes: generatedPalettes.filter(isFitting),
  }))
}

/** The palette and colour order at the time of the snapshot. New beads take the positions of the old ones. */
let beforeRecolouring: { readonly palette: PaletteState; readonly order: readonly Argb[] } | null = null

/** The palette after the last recolouring. Any difference since then was made by the user. */
let lastRecolouring: PaletteState & {
  readonly colorMapping: ColourSnapshot['colorMapping']
  /** The snapshot colour that the selected bead replaces. Undefined if the user added the bead later. */
  readonly selectedOriginal: Argb | undefined
}

/** Replaces old beads by new ones in the palette and keeps what the user has added since the snapshot. */
function updatePalette(): void {
  const { snapshot } = getState()
  if (!snapshot || !beforeRecolouring) return
  const { colorMapping } = snapshot
  const replacement = (colour: Argb) => colorMapping.get(colour) ?? colour
  const { colours, current } = paletteProvider.getState()
  const added = colours.filter((colour) => !lastRecolouring.colours.includes(colour))
  const selectedOriginal =
    current === lastRecolouring.current ? lastRecolouring.selectedOriginal : originalOf(current)
  paletteProvider.setState({
    colours: [
      ...new Set([
        ...beforeRecolouring.palette.colours.map(replacement),
        ...added,
        ...usedGridColours(openGrid()),
      ]),
    ],
    current: selectedOriginal === undefined ? current : replacement(selectedOriginal),
  })
  lastRecolouring = { ...paletteProvider.getState(), colorMapping, selectedOriginal }
}

/** The snapshot colour that this bead replaced in the last recolouring. */
function originalOf(bead: Argb): Argb | undefined {
  const { colorMapping } = lastRecolouring
  const originals = [...(beforeRecolouring?.palette.colours ?? []), ...colorMapping.keys()]
  return originals.find((colour) => (colorMapping.get(colour) ?? colour) === bead)
}

/** The grid at the start of the slider movement. */
let slideStart: Grid | null = null

/**
 * Recolours the design while the slider moves, all in one undo step. At the slider's starting position, the original
 * colours return.
 */
export function setCurrentHue(currentHue: number): void {
  const { snapshot, referenceHue } = getState()
  setState({ currentHue })
  if (!snapshot) return
  if (!slideStart) {
    slideStart = openGrid()
    beginStroke()
  }
  // The slider only has whole degrees.
  if (Math.round(currentHue) === Math.round(referenceHue)) recolour(originalColours(snapshot))
  else recolour(hueShiftedBeads(snapshot.colorMapping.keys(), currentHue - referenceHue, beads()))
}

/** Called when the slider is released. */
export function applyHueShift(targetHue: number): void {
  setCurrentHue(targetHue)
  finishSlide()
}

function finishSlide(): void {
  if (!slideStart) return
  endStroke()
  if (openGrid() !== slideStart) updatePalette()
  slideStart = null
}

const originalColours = ({ colorMapping }: ColourSnapshot) =>
  new Map([...colorMapping.keys()].map((colour) => [colour, colour]))

export function switchPaletteEditMode(): void {
  const mode = getState().mode === 'hueShift' ? 'harmonyGenerator' : 'hueShift'
  setState({ mode })
  if (mode === 'harmonyGenerator') generateHarmonyPalettes()
}

export function setHarmonyStrategy(strategy: HarmonyStrategy): void {
  setState({ strategy })
  generateHarmonyPalettes()
}

export function generateHarmonyPalettes(): void {
  const { snapshot, strategy } = getState()
  if (!snapshot?.colorMapping.size) return
  setState({ generatedPalettes: harmonyPalettes(strategy, snapshot.colorMapping.size, beads()) })
}

export function applyHarmonyPalette(palette: readonly Argb[]): void {
  const { snapshot } = getState()
  if (!snapshot) return
  recolour(harmonisedBeads(snapshot.colorMapping.keys(), palette, beads()))
  updatePalette()
}

/** Restores the colours of the snapshot. */
export function resetPaletteEdit(): void {
  const { snapshot, referenceHue } = getState()
  if (!snapshot) return
  recolour(originalColours(snapshot))
  updatePalette()
  setState({ currentHue: referenceHue })
}

function recolour(newColours: ReadonlyMap<Argb, Argb>): void {
  const { snapshot } = getState()
  if (!snapshot || newColours.size === 0) return
  runEdit('replaceColours', (grid) => recolouredGrid(grid, snapshot, newColours))
  // A colour without beads in the grid keeps its palette entry, because undo would not remove a new one.
  const present = colorCounts(openGrid())
  const colorMapping = new Map(
    [...snapshot.colorMapping].map(([original, current]) => {
      const next = newColours.get(original) ?? current
      return [original, present.has(next) || next === original ? next : current]
    }),
  )
  setState({ snapshot: { ...snapshot, colorMapping } })
  // Letters stay with their beads through all intermediate colours.
  const order = beforeRecolouring?.order.map((colour) => colorMapping.get(colour) ?? colour)
  if (order && colorOrderHolder.getState().isSet) colorOrderHolder.setState({ colorOrder: order })
}

/** Starts a swap or merge with this colour and waits for the second one. */
export function startPaletteOperation(pendingOperation: PaletteOperation, colour: Argb): void {
  if (!isEmptyBeadColor(colour)) setState({ active: true, pendingOperation, firstSelectedColor: colour })
}

/**
 * Handles a touched colour. Returns true when a pending operation used it; touching the first colour again cancels the
 * operation.
 */
export function pickPaletteColour(colour: Argb): boolean {
  const { pendingOperation, firstSelectedColor: first } = getState()
  if (pendingOperation === 'none' || first === null) return false
  if (isEmptyBeadColor(colour)) return true
  if (colour !== first) {
    const run = pendingOperation === 'swap' ? swapColors : mergeColors
    run(first, colour)
    restartFromCurrentColours()
  }
  cancelPaletteOperation()
  return true
}

export function cancelPaletteOperation(): void {
  const active = getState().snapshot !== null
  setState({ active, pendingOperation: 'none', firstSelectedColor: null })
}

/** Called when colours were changed by a swap, a merge, undo or redo, or because the user redefined a bead's colour. */
function restartFromCurrentColours(): void {
  slideStart = null
  if (getState().snapshot) refreshPaletteSnapshot()
}

gridGenerationProvider.subscribe(endPaletteEdit)
undoRedoCount.subscribe(restartFromCurrentColours)
recolouredBeads.subscribe(restartFromCurrentColours)
