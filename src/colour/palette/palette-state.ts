import { type Argb, isEmptyBeadColor, noBead } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { closestBeadColor } from '../nearest-bead'
import { usedGridColours } from '../used-colours'

/** The palette for painting. */
export interface PaletteState {
  /** The transparent colour is the eraser. */
  readonly colours: readonly Argb[]
  /** The colour that the next touch paints. */
  readonly current: Argb
}

export const paletteProvider = createStore<PaletteState>({
  colours: [noBead, 0xff9c9a9b],
  current: noBead,
})

/** The slots for colours that the user mixed. */
export const customColorsProvider = createStore<readonly Argb[]>([
  0xff9e9e9e, 0xfff44336, 0xff2196f3, 0xff4caf50, 0xff9c27b0,
])

export function setCurrentColour(colour: Argb): void {
  paletteProvider.setState({ current: colour })
}

/** Replaces the palette. The current colour stays selected if it is still in the list, else the first one is. */
export function setPaletteColours(colours: readonly Argb[]): void {
  paletteProvider.setState(({ current }) => ({
    colours,
    current: colours.includes(current) ? current : (colours[0] ?? noBead),
  }))
}

/** Adds the bead for this colour to the palette, unless it is there already. Returns the bead's colour. */
export function addColorToPalette(colour: Argb): Argb {
  const bead = beadColourFor(colour)
  const { colours } = paletteProvider.getState()
  if (!colours.includes(bead)) paletteProvider.setState({ colours: [...colours, bead] })
  return bead
}

/** Replaces a palette entry. The eraser keeps its place: the bead is added beside it. */
export function replacePaletteEntryAt(index: number, colour: Argb): void {
  const { colours, current } = paletteProvider.getState()
  const old = colours[index]
  if (old === undefined) return
  const bead = beadColourFor(colour)
  const others = (part: readonly Argb[]) => part.filter((other) => other !== bead)
  const before = colours.slice(0, isEmptyBeadColor(old) ? index + 1 : index)
  paletteProvider.setState({
    colours: [...others(before), bead, ...others(colours.slice(index + 1))],
    current: current === old ? bead : current,
  })
}

const beadColourFor = (colour: Argb) => (isEmptyBeadColor(colour) ? noBead : closestBeadColor(colour).colour)

/**
 * When the selected colour is removed, the nearest bead is selected instead. The eraser is selected only if no bead is
 * left, because the next touch would delete beads.
 */
export function removePaletteColor(colour: Argb): void {
  const { colours, current } = paletteProvider.getState()
  const others = colours.filter((other) => other !== colour)
  const index = colours.indexOf(colour)
  const neighbours = [...others.slice(index), ...others.slice(0, index).reverse()]
  paletteProvider.setState({
    colours: others.length > 0 ? others : [noBead],
    current: current === colour ? (neighbours.find((other) => !isEmptyBeadColor(other)) ?? noBead) : current,
  })
}

/** Removes everything but the eraser. */
export function clearPalette(): void {
  paletteProvider.setState({ colours: [noBead], current: noBead })
}

/** Adds all colours of the grid that the palette lacks. */
export function syncPaletteWithGrid(grid: Grid): void {
  const { colours } = paletteProvider.getState()
  setPaletteColours([...new Set([...colours, ...usedGridColours(grid)])])
}

/** Restores the palette from before a recolouring, and keeps the beads that the user has added since. */
export function restorePalette(earlier: PaletteState, isFromRecolouring: (colour: Argb) => boolean): void {
  const { colours, current } = paletteProvider.getState()
  const added = colours.filter((colour) => !earlier.colours.includes(colour) && !isFromRecolouring(colour))
  paletteProvider.setState({
    colours: [...earlier.colours, ...added],
    current: added.includes(current) ? current : earlier.current,
  })
}

/** Replaces the colours of recoloured beads, and keeps their places. */
export function recolourPalette(newColours: ReadonlyMap<Argb, Argb>): void {
  paletteProvider.setState((palette) => recolouredPalette(palette, newColours))
}

export function recolouredPalette(
  { colours, current }: PaletteState,
  newColours: ReadonlyMap<Argb, Argb>,
): PaletteState {
  const newColourOf = (colour: Argb) => newColours.get(colour) ?? colour
  return { colours: [...new Set(colours.map(newColourOf))], current: newColourOf(current) }
}
