/*
 * Checks the label and link split from each description. The second row shows that an https link
 * is preferred even when an http link stands before it.
 */
import { expect, test } from 'vitest'
import { parseDescriptionLink } from './description-link'

test.each([
  ['To the kit_https://a.example/b_c', 'To the kit', 'https://a.example/b_c'],
  ['_http://a.example_https://b.example', '_http://a.example', 'https://b.example'],
  ['_http://a.example', null, 'http://a.example'],
  ['https://a.example', 'https://a.example', null],
  [null, null, null],
])('%j', (description, label, url) => {
  expect(parseDescriptionLink(description)).toEqual({ label, url })
})
