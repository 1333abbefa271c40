import type { SocialProvider } from '../../platform/cloud/cloud'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'

export const providerNames: Readonly<Record<SocialProvider, string>> = { google: 'Google', apple: 'Apple' }

/** Asks for another tap after the browser has blocked a sign-in window. */
export const askForTap = (provider: SocialProvider) =>
  confirm({
    title: fillPlaceholders(translateKey('login.local_provider_title'), {
      provider: providerNames[provider],
    }),
    text: translateKey('login.window_text'),
    action: translateKey('login.signIn'),
  })
