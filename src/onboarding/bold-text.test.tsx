/*
 * Checks the rendered HTML of bold markup.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { parseBoldMarkup } from './bold-text'

// Four asterisks enclose an empty piece, which must leave no empty element; an unclosed marker
// stays bold to the end.
test.each([
  ['from **idea** to **bead**', 'from <strong>idea</strong> to <strong>bead</strong>'],
  ['two****words', 'twowords'],
  ['**to the end', '<strong>to the end</strong>'],
])('%s', async (text, expected) => {
  const { container } = await render(<p>{parseBoldMarkup(text)}</p>)
  expect(container.querySelector('p')?.innerHTML).toBe(expected)
})
