/*
 * Pins down how country names are listed, searched and mapped to codes and flags, with the German
 * list as the localised example.
 */
import { expect, test } from 'vitest'
import { countriesIn, countryCodeOf, countryFlag, findCountries } from './countries'

test("the list is in the user's language, with frequent countries first", () => {
  const labels = countriesIn('de').map(({ label }) => label)
  expect(labels.slice(0, 7)).toEqual([
    'Vereinigte Staaten',
    'Vereinigtes Königreich',
    'Deutschland',
    'Frankreich',
    'Kanada',
    'Australien',
    'Afghanistan',
  ])
  expect(labels).not.toContain('Antarktis')
})

test.each([
  ['griech', ['GR']],
  ['Greece ', ['GR']],
  ['osterreich', ['AT']],
  ['atlantis', []],
])('%o finds %o in German', (search, expected) => {
  // The labels are German, yet 'Greece ' still finds GR despite its trailing space, and
  // 'osterreich' finds AT without the umlaut.
  expect(findCountries(countriesIn('de'), search).map(({ code }) => code)).toEqual(expected)
})

test('a stored name finds its flag in any letter case', () => {
  expect(countryCodeOf('gerMANY')).toBe('DE')
  expect(countryFlag('DE')).toBe('🇩🇪')
  expect(countryCodeOf('Atlantis')).toBeNull()
})
