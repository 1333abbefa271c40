/*
 * Fixes where the bead list lands in a prompt and how beads are named in it.
 */
import { expect, test } from 'vitest'
import { gridFrom } from '../basics/grid'
import { beadsForAi, composeFinalPrompt } from './free-prompt'

const black = { name: 'Matte Black', colour: '#1a1a1a' }
/**
 * The name has brackets of its own. The first pair is taken, so the list shows "lined" and not the
 * hex colour.
 */
const lined = { name: 'Rose (lined)', colour: '#c0c0c0' }
const specification = `**Miyuki Delica Bead Specifications:**
- Matte Black, base color (#1a1a1a)
- Rose, base color (lined)
`

test.each([
  ['one line', ' On a hand ', `${specification}\n\nOn a hand`],
  ['two lines', 'On a hand\nat night', `${specification}\n\nOn a hand\nat night`],
  ['three lines', 'On a hand\nat night\nin rain', `On a hand\nat night\n${specification}\nin rain`],
])('the beads among %s', (_, typed, prompt) => {
  // Black is passed twice but listed once.
  expect(composeFinalPrompt(typed, [black, lined, black])).toBe(prompt)
})

test('without beads the words stay alone', () =>
  expect(composeFinalPrompt(' On a hand\n', [])).toBe('On a hand'))

test('each colour of a design is named once', () => {
  // The cell with 0 adds no bead, and #0a0b0c keeps its leading zeros.
  const beads = beadsForAi(gridFrom([[0xff0a0b0c, 0, 0xff0a0b0c, 0xffffffff]]))
  expect(beads.map(({ colour }) => colour)).toEqual(['#0a0b0c', '#ffffff'])
})
