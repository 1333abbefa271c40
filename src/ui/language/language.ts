import { createStore } from '../../basics/store'
import { deviceLanguages } from '../../platform/device/languages'
import { log, logError } from '../../platform/log'
import { preference, setPreference } from '../../platform/storage/preferences'
import { loadTranslationTable, type TranslationTable } from './translation-table'

/** In the order of the language selector. */
export const supportedLanguageCodes = ['en', 'ru', 'fr', 'es', 'el', 'de', 'ro', 'tr', 'fa', 'pt'] as const
export type LanguageCode = (typeof supportedLanguageCodes)[number]

export const languageNativeNames: Readonly<Record<LanguageCode, string>> = {
  en: 'English',
  ru: 'Русский',
  fr: 'Français',
  es: 'Español',
  el: 'Ελληνικά',
  de: 'Deutsch',
  ro: 'Română',
  tr: 'Türkçe',
  fa: 'فارسی',
  pt: 'Português',
}

interface LanguageNotifier {
  readonly code: LanguageCode
  readonly texts: TranslationTable
}

export const appLocale = createStore<LanguageNotifier>({ code: 'en', texts: {} })

const preferenceKey = 'languageCode'
let choices = 0

/** The text of a key in the current language. Falls back to `fallback`, or to the key itself. */
export function translateKey(key: string, fallback = key): string {
  return appLocale.getState().texts[key] ?? fallback
}

/** Replaces "{name}" placeholders in one pass, so that braces within a value are kept. */
export function fillPlaceholders(text: string, values: Readonly<Record<string, string | number>>): string {
  return text.replace(/\{(\w+)\}/g, (place, name) => (name in values ? String(values[name]) : place))
}

/** Isolates a name of unknown writing direction, so that it does not change the direction of the sentence. */
export const isolatedName = (name: string) => `\u2068${name}\u2069`

export function isRightToLeft(code: LanguageCode): boolean {
  return code === 'fa'
}

/** Changes the language of the whole page and stores the choice. Does nothing for a language without texts. */
export async function setAppLanguage(code: string): Promise<void> {
  const language = supportedLanguage(code)
  choices += 1
  const choice = choices
  const texts = language && (await loadTranslationTable(language))
  if (!language || !texts) {
    log(`Language file not available for ${code}`)
    return
  }
  // After two quick choices the later one wins, whichever table loads first.
  if (choice !== choices) return
  showLanguage(language, texts)
  try {
    await setPreference(preferenceKey, language)
  } catch (error) {
    logError('Error setting locale: ', error)
  }
}

/** Restores the language of the last visit. New devices start in English. */
export async function loadSavedLanguage(): Promise<void> {
  let wanted: string
  try {
    wanted = preference<string>(preferenceKey) ?? 'en'
  } catch (error) {
    logError('Error loading locale: ', error)
    wanted = deviceDefaultLanguage()
  }
  const code = supportedLanguage(wanted) ?? 'en'
  const texts =
    (await loadTranslationTable(code)) ?? (code === 'en' ? null : await loadTranslationTable('en'))
  showLanguage(texts ? code : 'en', texts ?? {})
}

function showLanguage(code: LanguageCode, texts: TranslationTable): void {
  // The only supported script that the default font lacks.
  if (code === 'fa') {
    import('@fontsource-variable/vazirmatn').catch((error) =>
      logError('The Persian face is missing: ', error),
    )
  }
  appLocale.setState({ code, texts })
}

/** The first supported language among the device's preferences, else English. */
export function deviceDefaultLanguage(preferred: readonly string[] = deviceLanguages()): LanguageCode {
  return supportedLanguage(preferred[0] ?? '') ?? 'en'
}

function supportedLanguage(code: string): LanguageCode | null {
  const canonical = canonicalLanguage(code)
  return supportedLanguageCodes.find((known) => known === canonical) ?? null
}

function canonicalLanguage(code: string): string {
  try {
    return new Intl.Locale(code).language
  } catch {
    return code
  }
}
