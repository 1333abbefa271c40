import { createStore } from '../basics/store'

const landscapePhone = globalThis.matchMedia?.('(orientation: landscape) and (max-height: 500px)')

/** True on a phone in landscape, where there is very little height. */
export const isPhoneLying = createStore<boolean>(landscapePhone?.matches ?? false)

landscapePhone?.addEventListener('change', () => isPhoneLying.setState(landscapePhone.matches, true))
