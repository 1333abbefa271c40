import { createStore, type Store } from '../../basics/store'
import { preference, setPreference } from '../../platform/storage/preferences'

/** On until the user turns it off, and then off for good. The preferences are open before the editor loads. */
const rememberedSwitch = (key: string) => createStore<boolean>(preference<boolean>(key) ?? true)

export const showLetterOnPalette = rememberedSwitch('showLetterOnPalette')
export const showColorCodeOnPalette = rememberedSwitch('showColorCodeOnPalette')

export const toggleLettersOnPalette = () => toggle(showLetterOnPalette, 'showLetterOnPalette')
export const toggleCodesOnPalette = () => toggle(showColorCodeOnPalette, 'showColorCodeOnPalette')

/** Beads that shine. Every visit begins with flat ones. */
export const realisticBeadStyleProvider = createStore<boolean>(false)

export const toggleRealisticBeads = () => toggle(realisticBeadStyleProvider, 'useRealisticBeads')

function toggle(store: Store<boolean>, key: string): void {
  const isOn = !store.getState()
  void setPreference(key, isOn)
  store.setState(isOn)
}

/** Letters on the beads of the grid. */
export const colorLettersProvider = createStore<boolean>(false)
/** A line after every fifth row and column. */
export const gridDividersShown = createStore<boolean>(false)
export const showMirrorLines = createStore<boolean>(true)
