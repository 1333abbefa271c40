/*
 * Checks how codes and sharing IDs are formatted while typing, recognised as complete, and found
 * in pasted messages.
 */
import { expect, test } from 'vitest'
import {
  cleanTypedCode,
  formatPastedCode,
  formatPastedSharingId,
  formatSharingId,
  normalizeCodeText,
  parseSharingId,
} from './sharing-codes'

// Text that starts with "OS" is regrouped completely. Other text keeps its own hyphens, and only
// runs of them shrink to one.
test.each([
  ['os 7k2m9qxb', 'OS-7K2M-9QXB'],
  ['os7k', 'OS-7K'],
  ['OS7K2M9QXB44', 'OS-7K2M-9QXB-44'],
  ['ab--c d', 'AB-CD'],
  ['OS-۷K۲M-۹QXB', 'OS-7K2M-9QXB'],
])('typed "%s" becomes %s', (typed, shown) => {
  expect(cleanTypedCode(typed)).toBe(shown)
})

test('the code is extracted from a pasted message', () => {
  expect(formatPastedCode(' os-7k2m 9qxb ')).toBe('OS-7K2M-9QXB')
  expect(formatPastedCode('Ann sent you Roses. Code: OS-7K2M-9QXB, open it in Orvane!')).toBe('OS-7K2M-9QXB')
})

// The rejected texts have eight characters after "OV", and nine without it, where ten are needed.
test.each([
  ['7k2m-9qxb 4t', 'OV-7K2M-9QXB-4T'],
  ['OV7K2M9QXB4T', 'OV-7K2M-9QXB-4T'],
  ['OV-7K2M-9QXB', null],
  ['123456789', null],
])('"%s" as a sharing ID is %s', (text, id) => {
  expect(parseSharingId(text)).toBe(id)
})

test.each([
  ['abcdefghijklm', 'ABCD-EFGH-IJ'],
  ['ovabcdefghijklm', 'OV-ABCD-EFGH-IJ'],
  ['ov', 'OV'],
])('typed "%s" becomes %s', (typed, shown) => {
  expect(formatSharingId(normalizeCodeText(typed))).toBe(shown)
})

test('the ID is extracted from a pasted ID card text', () => {
  const card = 'Send me a design! My Orvane ID is OV-7K2M-9QXB-4T. Orvane: https://orvane.example'
  expect(formatPastedSharingId(card)).toBe('OV-7K2M-9QXB-4T')
  expect(formatPastedSharingId('7k2m 9qxb 4t')).toBe('7K2M-9QXB-4T')
  // "OV" inside a longer word is no ID, so the whole text is grouped and cut to ten characters.
  expect(formatPastedSharingId('XOV7K2M9QXB4T')).toBe('XOV7-K2M9-QX')
})
