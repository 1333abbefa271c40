/*
 * Checks that typed text and stored names meet in one comparable form, and that a field yields a
 * whole number or null.
 */
import { expect, test } from 'vitest'
import { comparable, typedNumber } from './typed-text'

test.each([
  ['inci', 'İnci'],
  ['ırak', 'Irak'],
  ['aland', 'Åland'],
  ['ايران', 'ایران'],
  ['كرواسی', 'کرواسی'],
  ['db ۰۰۱۰ ', 'DB 0010'],
])('"%s" is meant for "%s"', (typed, name) => {
  expect(comparable(typed)).toBe(comparable(name))
})

test.each([
  ['۳۲', 32],
  ['٣٢ ', 32],
  ['-4', -4],
  ['३२', 32],
  ['', null],
  ['3 rows', null],
  ['1.5', null],
])('a field with "%s" holds %s', (typed, number) => {
  expect(typedNumber(typed)).toBe(number)
})
