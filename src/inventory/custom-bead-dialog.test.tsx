/*
 * Runs the custom bead dialog in a real browser page, from typing a size to the item handed to the
 * store.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { DialogHost } from '../ui/messages/dialog-host'
import { showCustomBeadDialog } from './custom-bead-dialog'
import { addItem } from './inventory-store'

// Replaces the store's functions with mocks, so nothing is saved and the call can be inspected.
vi.mock('./inventory-store')

test("a size of one's own is kept as it is typed, and counts the beads of a gram", async () => {
  const screen = await render(<DialogHost />)
  // Not awaited, since the promise only settles when the dialog closes.
  void showCustomBeadDialog()
  const field = (name: string) => screen.getByRole('textbox', { name, exact: true })
  await field('Brand').fill('Czech')
  await field('Color Name').fill('Moss')
  await screen.getByRole('button', { name: 'Custom', exact: true }).click()
  // Typing key by key shows that the space inside the size survives each render.
  await field('Size').click()
  await userEvent.keyboard('Tila wide')
  await expect.element(field('Size')).toHaveValue('Tila wide')

  await field('Size').fill('Bugle 6mm ')
  await screen.getByRole('switch', { name: 'Add initial stock' }).click()
  await screen.getByRole('button', { name: 'app.create' }).click()
  expect(vi.mocked(addItem).mock.lastCall).toMatchObject([{ size: 'Bugle 6mm', totalBeadCount: 150 }])
})
