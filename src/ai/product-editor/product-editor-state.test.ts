/*
 * Checks the rules of the editor's state without rendering anything: what a choice resets, when a
 * picture can be made and which pages may be opened. Each case builds an editor, changes it
 * through the functions the wizard uses or sets a result directly, and reads the state back.
 */
import { expect, test } from 'vitest'
import type { ProductChoices } from './product-choices'
import {
  canGenerate,
  changeChoices,
  changeSourceImage,
  editorOfPicture,
  selectProductType,
  selectScene,
} from './product-editor-state'
import { canScrollToPage, reachablePage } from './wizard-navigation'

const picture = new Uint8Array([1])
const sizeCm = { width: 5.24, height: 2.62 }
const newEditor = (choices: Partial<ProductChoices> = {}) => {
  // The literal is a new object on each call, and editors are kept per source object, so the tests
  // do not share state even though the picture bytes are the same.
  const editor = editorOfPicture({ picture, sizeCm })
  changeChoices(editor, choices)
  return editor
}

test('nobody wears a piece in the boutique, and somebody does in the next scene', () => {
  const editor = newEditor({ gender: 'male', skinTone: 'deep', ageGroup: 'child' })
  selectScene(editor, 'productShowcaseBoutique')
  expect(editor.getState().choices).toMatchObject({
    gender: 'none',
    skinTone: undefined,
    ageGroup: undefined,
  })
  // Coming from the boutique there is no gender left, so the defaults are filled in; the earlier
  // male, deep and child are not restored.
  selectScene(editor, 'wedding')
  expect(editor.getState().choices).toMatchObject({ gender: 'female', skinTone: 'medium', ageGroup: 'adult' })
  changeChoices(editor, { gender: 'male', skinTone: 'deep' })
  // Here a person is already set, so changing the scene leaves gender and skin tone alone.
  selectScene(editor, 'party')
  expect(editor.getState().choices).toMatchObject({ gender: 'male', skinTone: 'deep' })
})

// A cable chain cannot hold earrings, so it must not survive the change of type.
test('another kind of piece begins without hardware', () => {
  const editor = newEditor({ productType: 'necklace', hardware: 'necklaceCableChain' })
  selectProductType(editor, 'earrings')
  expect(editor.getState().choices.hardware).toBe('none')
})

test('another picture makes the result and the size of the first one void', () => {
  const editor = newEditor({ widthCm: 12, sizeManual: true })
  // Any bytes will do as a result, since the state just stores them.
  editor.setState({ result: picture })
  // The new source comes without measurements, so even the width of 12 that was set by hand falls
  // back to 0, meaning unknown.
  changeSourceImage(editor, new Uint8Array([2]))
  const { result, choices } = editor.getState()
  expect([result, choices.widthCm, choices.heightCm, choices.sizeManual]).toEqual([null, 0, 0, false])
})

// Names and notes are trimmed before the check, so a single space counts as empty.
test.each<[string, Partial<ProductChoices>, boolean]>([
  ['something else without a name', { productType: 'other', customType: ' ' }, false],
  ['something else with a name', { productType: 'other', customType: 'Hair clip' }, true],
  ['only words, but none', { useOnlyMyPrompt: true, notes: ' ' }, false],
  ['only words', { useOnlyMyPrompt: true, notes: 'On a shell' }, true],
])('%s: can a picture be made?', (_, choices, can) => {
  expect(canGenerate(newEditor(choices).getState())).toBe(can)
})

// The columns are the choices, whether a result exists, the move and the answer. Page 2 is the
// result for a ring, which needs one, but the hardware page for earrings, which does not. A
// bracelet ends at page 2, so there is no page 3 to go to.
test.each<[string, Partial<ProductChoices>, boolean, [from: number, to: number], boolean]>([
  ['back always', { productType: 'other' }, false, [1, 0], true],
  ['on to the scenes', {}, false, [0, 1], true],
  ['not without a name', { productType: 'other' }, false, [0, 1], false],
  ['no result yet', { productType: 'ring' }, false, [1, 2], false],
  ['to the result', { productType: 'ring' }, true, [1, 2], true],
  ['earrings need hardware first', { productType: 'earrings' }, false, [1, 2], true],
  ['nothing beyond the result', {}, true, [2, 3], false],
])('between pages: %s', (_, choices, hasResult, [from, to], may) => {
  const editor = newEditor(choices)
  if (hasResult) editor.setState({ result: picture })
  expect(canScrollToPage(editor.getState(), from, to)).toBe(may)
})

// Without a picture the first step is incomplete, so the answer is 0. The default bracelet has a
// picture but no result and gets as far as the scenes, page 1.
test('an old address leads no further than the choices', () => {
  expect(reachablePage(editorOfPicture(null).getState(), 3)).toBe(0)
  expect(reachablePage(newEditor().getState(), 3)).toBe(1)
})
