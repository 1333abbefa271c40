import { createStore, type Store } from '../../basics/store'
import { preference, setPreference } from '../../platform/storage/preferences'

/** A switch that is on by default and restored from the preferences. These are loaded before the editor's code. */
const rememberedSwitch = (key: string) => createStore<boolean>(preference<boolean>(key) ?? true)

export const showLetterOnPalette = rememberedSwitch('showLetterOnPalette')
export const showColorCodeOnPalette = rememberedSwitch('showColorCodeOnPalette')

export const toggleLettersOnPalette = () => toggle(showLetterOnPalette, 'showLetterOnPalette')
export const toggleCodesOnPalette = () => toggle(showColorCodeOnPalette, 'showColorCodeOnPalette')

/** Draws beads with highlights and shadows. Always off at the start. */
export const realisticBeadStyleProvider = createStore<boolean>(false)

export const toggleRealisticBeads = () => toggle(realisticBeadStyleProvider, 'useRealisticBeads')

function toggle(store: Store<boolean>, key: string): void {
  const isOn = !store.getState()
  void setPreference(key, isOn)
  store.setState(isOn)
}

/** Shows letters on the beads of the grid. */
export const colorLettersProvider = createStore<boolean>(false)
/** Shows a line after every fifth row and column. */
export const gridDividersShown = createStore<boolean>(false)
export const showMirrorLines = createStore<boolean>(true)
