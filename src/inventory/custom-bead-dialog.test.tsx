import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { DialogHost } from '../ui/messages/dialog-host'
import { showCustomBeadDialog } from './custom-bead-dialog'
import { addItem } from './inventory-store'

vi.mock('./inventory-store')

test("a size of one's own is kept as it is typed, and counts the beads of a gram", async () => {
  const screen = await render(<DialogHost />)
  void showCustomBeadDialog()
  const type = async (label: string, text: string) => {
    await screen.getByRole('textbox', { name: label, exact: true }).click()
    await userEvent.keyboard(text)
  }
  await type('Brand', 'Czech')
  await type('Color Name', 'Moss')
  await screen.getByRole('button', { name: 'Custom', exact: true }).click()
  const size = screen.getByRole('textbox', { name: 'Size', exact: true })
  await type('Size', 'Tila wide')
  await expect.element(size).toHaveValue('Tila wide')
  await size.fill('')
  await type('Size', 'Bugle 6mm ')
  await screen.getByRole('switch', { name: 'Add initial stock' }).click()
  await screen.getByRole('button', { name: 'app.create' }).click()
  expect(vi.mocked(addItem).mock.lastCall).toMatchObject([{ size: 'Bugle 6mm', totalBeadCount: 150 }])
})
