/*
 * Holds the wording that `composeProductPrompt` produces for the image model. One test fixes the
 * whole default text by length and hash, a table checks single lines for special choices, and the
 * last two cover where optional parts go and the route on which the user's notes replace the
 * standard text. Each case spreads a few overrides over `defaultChoices`, so a change to those
 * defaults can break tests here too.
 */
import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { defaultChoices, type ProductChoices } from './product-choices'
import { composeProductPrompt } from './product-prompt'

/**
 * Returns the text after `- start: `. The 4 counts the dash, the colon and the two spaces: for
 * `Type` the slice begins at 8. Gives undefined when the prompt has no such line.
 */
const lineOf = (choices: Partial<ProductChoices>, start: string) =>
  composeProductPrompt({ ...defaultChoices, ...choices })
    .split('\n')
    .find((line) => line.startsWith(`- ${start}: `))
    ?.slice(start.length + 4)

test('the model is asked in the words that were tried out', () => {
  const prompt = composeProductPrompt(defaultChoices)
  // A single changed character in the default prompt fails here. After an intended change of
  // wording, both the length and the hash prefix must be renewed.
  expect(prompt).toHaveLength(1122)
  expect(createHash('sha256').update(prompt).digest('hex')).toMatch(/^241d68deefb687c1/)
})

const tooLarge = 'Scale it appropriately so it does not look unnaturally massive.'

// Each row holds a label, the expected text and the overrides. An expected undefined means that
// the line must be absent, as for hardware `none`. Overrides set to undefined clear the default
// skin tone and age group.
test.each<[string, string | undefined, Partial<ProductChoices>]>([
  ['Type', 'Collar', { productType: 'other', customType: '  Collar ' }],
  ['Type', 'Other', { productType: 'other', customType: ' ' }],
  ['Real-World Size', `Approximately 4.0 cm wide by 2.5 cm high. ${tooLarge}`, { widthCm: 4, heightCm: 2.5 }],
  [
    'Real-World Size',
    `Approximately 3.5 cm wide, with height inferred from the reference proportions. ${tooLarge}`,
    { widthCm: 3.5 },
  ],
  [
    'Real-World Size',
    `Approximately 3.5 cm high, with width inferred from the reference proportions. ${tooLarge}`,
    { heightCm: 3.5 },
  ],
  ['Hardware', 'Seamlessly attach hook earrings to the beadwork.', { hardware: 'earringHook' }],
  ['Hardware', undefined, { hardware: 'none' }],
  [
    'Context',
    'Boutique Display. Upscale display, shallow depth of field.',
    { scene: 'productShowcaseBoutique', gender: 'none', skinTone: undefined, ageGroup: undefined },
  ],
  [
    'Context',
    'Wedding. Worn perfectly by a male model (natural skin tone).',
    { scene: 'wedding', gender: 'male', skinTone: undefined, ageGroup: undefined },
  ],
])('%s: %s', (start, line, choices) => expect(lineOf(choices, start)).toBe(line))

test('the stitch and the notes stand where the model looks for them', () => {
  const prompt = composeProductPrompt({ ...defaultChoices, notes: ' On snow \n' }, 'peyote')
  // The missing hardware line must leave no gap: exactly one blank line separates the stitch from
  // the next heading.
  expect(prompt).toContain('oversized.\n- Stitch Technique: peyote stitch\n\nSCENE')
  expect(prompt).toMatch(/star\.\n\nUSER NOTES:\n- On snow\n$/)
})

test('whoever sends only the notes sends nothing else but a size of their own', () => {
  const own = { ...defaultChoices, notes: ' A fox wears it ', useOnlyMyPrompt: true }
  expect(composeProductPrompt(own)).toBe('A fox wears it')
  expect(composeProductPrompt({ ...own, sizeManual: true, widthCm: 4 })).toBe(
    'A fox wears it\n\nREAL-WORLD SCALE:\n- Real-World Size: Approximately 4.0 cm wide, with height inferred from ' +
      `the reference proportions. ${tooLarge}\n`,
  )
  // Blank notes cannot stand alone, so the full prompt is composed although the switch is on.
  expect(composeProductPrompt({ ...own, notes: ' ' })).toBe(composeProductPrompt(defaultChoices))
})
