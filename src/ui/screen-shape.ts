import { createStore } from '../basics/store'

const landscapePhone = globalThis.matchMedia?.('(orientation: landscape) and (max-height: 500px)')

/** True on a phone in landscape, where there is very little height. */
export const isPhoneInLandscape = createStore<boolean>(landscapePhone?.matches ?? false)

landscapePhone?.addEventListener('change', () => isPhoneInLandscape.setState(landscapePhone.matches, true))
