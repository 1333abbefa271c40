/*
 * Compares `safeFileName` with exact results, including the fallback for empty text and the cut at
 * 100 code points.
 */
import { expect, test } from 'vitest'
import { safeFileName } from './save-file'

test.each([
  ['Rose 2/3', 'Rose 2_3'],
  ['  ..\\secret\u0000 ', '__secret_'],
  ['گل رز 🌹', 'گل رز 🌹'],
  ['invoice\u202efdp.exe', 'invoice_fdp.exe'],
  ['', 'Orvane'],
  ['🌹'.repeat(200), '🌹'.repeat(100)],
])('%j becomes the file %j', (name, expected) => {
  expect(safeFileName(name)).toBe(expected)
})
