import { createStore } from '../basics/store'

const lying = globalThis.matchMedia?.('(orientation: landscape) and (max-height: 500px)')

/** A phone on its side has width to spare and hardly any height. */
export const isPhoneLying = createStore<boolean>(lying?.matches ?? false)

lying?.addEventListener('change', () => isPhoneLying.setState(lying.matches, true))
