/*
 * Imports small files built in memory and checks the editor's global state afterwards: grid,
 * stitch, document, palette and undo history. One test follows a successful import, the others
 * make sure that a failed one changes neither grid, stitch nor document. The stores are shared
 * between the tests, so the failure cases compare with a snapshot taken just before.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { legendColors } from '../colour/colour-order'
import { paletteProvider } from '../colour/palette/palette-state'
import { gridProvider, openGrid } from '../editor/state/grid-store'
import { beforeLeavingDesign, currentDesignProvider } from '../editor/state/open-design'
import { currentStitch } from '../editor/state/stitch-state'
import { importDesignFile } from './import-design-file'

const [red, bronze] = [0xff8b0000, 0xffcd7f32]
/**
 * Text is encoded as it stands, which allows broken JSON; an object is serialized first.
 */
const file = (content: object | string, name = 'rose.json') => ({
  name,
  bytes: new TextEncoder().encode(typeof content === 'string' ? content : JSON.stringify(content)),
})

beforeAll(registerBuiltInBeadColours)

test('a file becomes the open design, after the one before has come to its end', async () => {
  const showMessage = vi.fn()
  const before = openGrid()
  // The check runs inside the callback, at the moment of leaving: the old grid must still be the
  // open one then.
  const farewell = vi.fn(() => expect(openGrid()).toBe(before))
  const stop = beforeLeavingDesign(farewell)
  const grid = [['ff8b0000', 'ffcd7f32']]
  await importDesignFile(file({ name: 'Rose', rows: 1, columns: 2, stitchStyle: 'brick', grid }), {
    showMessage,
  })
  stop()
  expect(farewell).toHaveBeenCalledOnce()
  expect(openGrid().map((cells) => [...cells])).toEqual([[red, bronze]])
  expect(currentStitch()).toEqual({ style: 'brick', layout: null, isLocked: false })
  expect(currentDesignProvider.getState()).toMatchObject({
    name: 'Rose',
    rows: 1,
    columns: 2,
    patternId: 'brick_1drop',
  })
  // The empty undo list shows that an import starts a new history and is no step that can be
  // undone.
  expect([legendColors(openGrid()), gridProvider.getState().history.undo]).toEqual([[red, bronze], []])
  expect(paletteProvider.getState().colours).toEqual(expect.arrayContaining([red, bronze]))
  expect(showMessage).toHaveBeenCalledWith('Design loaded successfully', { tone: 'green' })
})

test.each([
  ['text that is no JSON', file('{"rows":'), 'Error loading design: '],
  ['a size that no page could hold', file({ rows: 1e6, columns: 1e6 }), 'Error loading design: '],
  ['a pattern of Fennick that is none', file('<plist/>', 'rose.FENNICK'), 'Error importing .fennick file: '],
])('%s leaves the open design as it is', async (_, broken, text) => {
  const showMessage = vi.fn()
  // Taken before the import and compared by value after it.
  const before = [openGrid(), currentStitch(), currentDesignProvider.getState()]
  await importDesignFile(broken, { showMessage })
  expect([openGrid(), currentStitch(), currentDesignProvider.getState()]).toEqual(before)
  expect(showMessage).toHaveBeenCalledWith(expect.stringContaining(text), { tone: 'red' })
})
