/*
 * Runs the reorder dialog in a real browser and checks both what its rows show and what reaches
 * the shared colour order. Each test resets that order, opens the dialog on the same small grid,
 * and closes it with a button before awaiting the result.
 */
import { ThemeProvider } from '@mui/material'
import { beforeAll, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { gridFrom } from '../basics/grid'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { colorOrderHolder, resetColorOrder } from '../colour/colour-order'
import { DialogHost } from '../ui/messages/dialog-host'
import { orvaneTheme } from '../ui/theme'
import { openColourOrderDialog } from './colour-order-dialog'

const [gunmetal, blueIris, black] = [0xff31323a, 0xff1a2129, 0xff080808]
/**
 * Blue iris fills two cells and the other two colours one each, so sorting by count has a clear
 * winner.
 */
const grid = gridFrom([
  [gunmetal, blueIris, 0],
  [black, blueIris, 0],
])

beforeAll(registerBuiltInBeadColours)

async function openOrder() {
  resetColorOrder()
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <DialogHost />
    </ThemeProvider>,
  )
  // Not awaited, because it settles only when the dialog closes. It is returned inside an object,
  // since an async function that returned the promise itself would wait for it.
  const applied = openColourOrderDialog(grid)
  const apply = screen.getByRole('button', { name: 'color_order.apply' })
  await expect.element(apply).toBeDisabled()
  return { screen, applied, apply }
}

test('a colour dragged by its handle, and one moved by keys, take the letters of their new places', async () => {
  const { screen, applied, apply } = await openOrder()
  const handles = screen.getByRole('button', { name: 'color_order.move' })
  await userEvent.dragAndDrop(handles.nth(0), handles.nth(2))
  await expect.element(screen.getByRole('listitem').nth(2)).toHaveTextContent('CDB0001×1')
  ;(handles.nth(1).element() as HTMLElement).focus()
  // The drag left blue iris, black, gunmetal, with the focus on black. The first press puts black
  // on top; the second finds no place above and changes nothing.
  await userEvent.keyboard('{ArrowUp}{ArrowUp}')
  await apply.click()
  expect(await applied).toBe(true)
  expect(colorOrderHolder.getState().colorOrder).toEqual([black, blueIris, gunmetal])
})

test('sorting by count begins with the most beads; cancelling keeps the order', async () => {
  const { screen, applied } = await openOrder()
  await screen.getByRole('button', { name: 'color_order.sort_count' }).click()
  await expect.element(screen.getByRole('listitem').nth(0)).toHaveTextContent('ADB0002×2')
  await screen.getByRole('button', { name: 'app.cancel' }).click()
  expect(await applied).toBe(false)
  // The sort changed only the draft, so no order has been stored.
  expect(colorOrderHolder.getState().isSet).toBe(false)
})
