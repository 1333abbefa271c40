/*
 * Tests the language module against the real text tables. The only replaced parts are the asset
 * reader, which here reads from disk, and the Persian font. All tests share one store and one
 * saved preference, so each starts by switching back to English.
 */
import { readFile } from 'node:fs/promises'
import { beforeEach, expect, test, vi } from 'vitest'
import { preference, setPreference } from '../../platform/storage/preferences'
import {
  appLocale,
  deviceDefaultLanguage,
  fillPlaceholders,
  loadSavedLanguage,
  setAppLanguage,
  translateKey,
} from './language'

// The path "assets/lang/en.json" becomes "public/assets/lang/en.json", relative to the directory
// the tests run in.
vi.mock('../../platform/assets', () => ({
  readAssetText: (path: string) => readFile(`public/${path}`, 'utf8'),
}))
vi.mock('@fontsource-variable/vazirmatn', () => ({}))

beforeEach(() => setAppLanguage('en'))

test.each([
  ['a new device starts in English', undefined, 'en'],
  ['the language of the last visit comes back', 'fa', 'fa'],
  ['one that the product has not becomes English', 'it', 'en'],
])('%s', async (_, saved, expected) => {
  // Written directly, because setAppLanguage would refuse "it" and store nothing.
  if (saved) await setPreference('languageCode', saved)
  await loadSavedLanguage()
  expect(appLocale.getState().code).toBe(expected)
  expect(translateKey('app.cancel')).not.toBe('app.cancel')
})

test('a chosen language is remembered, an unknown one changes nothing', async () => {
  await setAppLanguage('ru')
  await setAppLanguage('xx')
  expect(preference('languageCode')).toBe('ru')
  expect(translateKey('app.cancel')).toBe('Отмена')
})

test('of two quick taps the second wins', async () => {
  // Both calls take their number before either table has loaded, so "de" finds a newer choice and
  // returns without showing or storing anything.
  await Promise.all([setAppLanguage('de'), setAppLanguage('fr')])
  expect(appLocale.getState().code).toBe('fr')
})

// Intl.Locale reduces "pt-BR" to "pt" and replaces the outdated "mo" with "ro". "it" is valid but
// not supported, hence English.
test.each([
  ['it-IT', 'en'],
  ['pt-BR', 'pt'],
  ['mo', 'ro'],
])('a device that speaks %s falls back to %s', (device, code) => {
  expect(deviceDefaultLanguage([device])).toBe(code)
})

test('values are put in as they are', () => {
  // The "{b}" that comes in as the value of a is not replaced again, and {c} stays because it has
  // no value.
  expect(fillPlaceholders('{a} and {b}, {a}, {c}', { a: '{b}', b: 2 })).toBe('{b} and 2, {b}, {c}')
})
