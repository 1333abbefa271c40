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
import { beginStroke, endStroke, historyTravels } from './undo-steps'

type PaletteMode = 'hueShift' | 'harmonyGenerator'
type PaletteOperation = 'none' | 'swap' | 'merge'

/** Recolouring the whole design, every colour a bead. */
interface PaletteEditState {
  readonly active: boolean
  readonly mode: PaletteMode
  readonly strategy: HarmonyStrategy
  readonly generatedPalettes: readonly (readonly Argb[])[]
  /** What all shifts are measured from. Null while the mode is on for a single swap or merge. */
  readonly snapshot: ColourSnapshot | null
  readonly referenceHue: number
  readonly currentHue: number
  /** Waits for its second colour. */
  readonly pendingOperation: PaletteOperation
  readonly firstSelectedColor: Argb | null
}

const ended = {
  active: false,
  snapshot: null,
  referenceHue: 0,
  currentHue: 0,
  pendingOperation: 'none',
  firstSelectedColor: null,
} as const

export const paletteEditProvider = createStore<PaletteEditState>({
  ...ended,
  mode: 'hueShift',
  strategy: 'complementary',
  generatedPalettes: [],
})

/** Where the new beads come from. */
export const paletteEditSource = createStore<PhotoColorSource>('miyuki')

const beads = () => recolouringBeads(paletteEditSource.getState())
const { getState, setState } = paletteEditProvider

export function togglePaletteEdit(): void {
  if (getState().active) {
    endPaletteEdit()
  } else {
    setState({ ...ended, active: true })
    refreshPaletteSnapshot()
  }
}

export function endPaletteEdit(): void {
  if (!getState().active) return
  finishSlide()
  setState(ended)
}

/** Takes the present colours as those that later shifts begin with. */
export function refreshPaletteSnapshot(): void {
  const snapshot = captureColorSnapshot(openGrid())
  const strip = paletteProvider.getState()
  places = { strip, order: colorOrderHolder.getState().colorOrder }
  lastTrial = { ...strip, colorMapping: snapshot.colorMapping, inHand: strip.current }
  const referenceHue = referenceHueOf(snapshot)
  const isFitting = (palette: readonly Argb[]) => palette.length === snapshot.colorMapping.size
  setState(({ generatedPalettes }) => ({
    snapshot,
    referenceHue,
    currentHue: referenceHue,
    generatedPalettes: generatedPalettes.filter(isFitting),
  }))
}

/** Where the colours of the snapshot have their places. Beads that come for them take these: none is left behind. */
let places: { readonly strip: PaletteState; readonly order: readonly Argb[] } | null = null

/** The palette after the last recolouring. Any difference since then is the user's own change. */
let lastTrial: PaletteState & {
  readonly colorMapping: ColourSnapshot['colorMapping']
  /** The colour of the snapshot that the current bead replaces. Undefined if the user added the bead later. */
  readonly inHand: Argb | undefined
}

/** The strip has the new beads in place of the old, and whatever the user has put there since. */
function renewStrip(): void {
  const { snapshot } = getState()
  if (!snapshot || !places) return
  const { colorMapping } = snapshot
  const now = (colour: Argb) => colorMapping.get(colour) ?? colour
  const { colours, current } = paletteProvider.getState()
  const added = colours.filter((colour) => !lastTrial.colours.includes(colour))
  const inHand = current === lastTrial.current ? lastTrial.inHand : originalOf(current)
  paletteProvider.setState({
    colours: [...new Set([...places.strip.colours.map(now), ...added, ...usedGridColours(openGrid())])],
    current: inHand === undefined ? current : now(inHand),
  })
  lastTrial = { ...paletteProvider.getState(), colorMapping, inHand }
}

/** The colour of the snapshot that this bead replaced in the last recolouring. */
function originalOf(bead: Argb): Argb | undefined {
  const { colorMapping } = lastTrial
  const originals = [...(places?.strip.colours ?? []), ...colorMapping.keys()]
  return originals.find((colour) => (colorMapping.get(colour) ?? colour) === bead)
}

/** The grid when the slider began to move. */
let slideStart: Grid | null = null

/** The slider moves: the design follows. All of it is one undo step. Where it began, all beads are as before. */
export function setCurrentHue(currentHue: number): void {
  const { snapshot, referenceHue } = getState()
  setState({ currentHue })
  if (!snapshot) return
  if (!slideStart) {
    slideStart = openGrid()
    beginStroke()
  }
  // The slider stands at whole degrees only.
  if (Math.round(currentHue) === Math.round(referenceHue)) recolour(originalColours(snapshot))
  else recolour(hueShiftedBeads(snapshot.colorMapping.keys(), currentHue - referenceHue, beads()))
}

/** The slider was let go. */
export function applyHueShift(targetHue: number): void {
  setCurrentHue(targetHue)
  finishSlide()
}

function finishSlide(): void {
  if (!slideStart) return
  endStroke()
  if (openGrid() !== slideStart) renewStrip()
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
  renewStrip()
}

/** Gives the design the colours of the snapshot back. */
export function resetPaletteEdit(): void {
  const { snapshot, referenceHue } = getState()
  if (!snapshot) return
  recolour(originalColours(snapshot))
  renewStrip()
  setState({ currentHue: referenceHue })
}

function recolour(newColours: ReadonlyMap<Argb, Argb>): void {
  const { snapshot } = getState()
  if (!snapshot || newColours.size === 0) return
  runEdit('replaceColours', (grid) => recolouredGrid(grid, snapshot, newColours))
  // A colour without beads in the grid keeps its entry in the palette: undo would not remove a new one.
  const present = colorCounts(openGrid())
  const colorMapping = new Map(
    [...snapshot.colorMapping].map(([original, current]) => {
      const now = newColours.get(original) ?? current
      return [original, present.has(now) || now === original ? now : current]
    }),
  )
  setState({ snapshot: { ...snapshot, colorMapping } })
  // Letters stay with their beads, whatever they looked like on the way.
  const order = places?.order.map((colour) => colorMapping.get(colour) ?? colour)
  if (order && colorOrderHolder.getState().isSet) colorOrderHolder.setState({ colorOrder: order })
}

/** Asks for the colour that this one changes places with or becomes. */
export function startPaletteOperation(pendingOperation: PaletteOperation, colour: Argb): void {
  if (!isEmptyBeadColor(colour)) setState({ active: true, pendingOperation, firstSelectedColor: colour })
}

/** A colour was touched. Tells whether an operation had waited for it; the first colour again calls it off. */
export function pickPaletteColour(colour: Argb): boolean {
  const { pendingOperation, firstSelectedColor: first } = getState()
  if (pendingOperation === 'none' || first === null) return false
  if (isEmptyBeadColor(colour)) return true
  if (colour !== first) {
    const run = pendingOperation === 'swap' ? swapColors : mergeColors
    run(first, colour)
    beginAnew()
  }
  cancelPaletteOperation()
  return true
}

export function cancelPaletteOperation(): void {
  const active = getState().snapshot !== null
  setState({ active, pendingOperation: 'none', firstSelectedColor: null })
}

/** The colours changed by other hands. */
function beginAnew(): void {
  slideStart = null
  if (getState().snapshot) refreshPaletteSnapshot()
}

gridGenerationProvider.subscribe(endPaletteEdit)
historyTravels.subscribe(beginAnew)
recolouredBeads.subscribe(beginAnew)
