/*
 * Drives the shortcuts with real key presses in a browser and reads the result from the open grid,
 * where one painted cell is the single step to undo and redo.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid } from '../state/grid-store'
import { paintCell } from '../state/painting'
import { UndoRedoShortcuts } from './undo-redo-shortcuts'

const red = 0xffff0000

test('Control with Z and Y undoes and redoes, in every script, but not while text is written', async () => {
  const screen = await render(
    <>
      <UndoRedoShortcuts />
      <input aria-label="Name" />
    </>,
  )
  beginWithGrid({ grid: filledGrid(3, 3) })
  paintCell(1, 1, red)
  const isPainted = () => openGrid()[1][1] === red
  const press = (keys: string) => userEvent.keyboard(keys)

  // Neither press may undo: the first has Shift held, the second has no Control.
  await press('{Control>}{Shift>}z{/Shift}{/Control}z')
  expect(isPainted()).toBe(true)
  await press('{Control>}z{/Control}')
  expect(isPainted()).toBe(false)
  await press('{Control>}y{/Control}')
  expect(isPainted()).toBe(true)
  // Sent by hand to get a Cyrillic key on the physical Z key; the shortcut must fall back to the
  // code.
  document.body.dispatchEvent(
    new KeyboardEvent('keydown', { key: 'я', code: 'KeyZ', ctrlKey: true, bubbles: true }),
  )
  expect(isPainted()).toBe(false)
  // Paints the cell again, so that a wrongly accepted undo in the text field would show.
  await press('{Control>}y{/Control}')

  await screen.getByLabelText('Name').click()
  await press('{Control>}z{/Control}')
  expect(isPainted()).toBe(true)
})
