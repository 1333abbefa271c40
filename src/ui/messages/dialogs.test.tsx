/*
 * Checks in a rendered page that stacked questions resolve one by one: Escape answers the top one
 * with false, and the one left underneath still waits for its button.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { confirm } from './confirm'
import { DialogHost } from './dialog-host'

const ask = (title: string) =>
  confirm({ title, text: 'It cannot be undone.', action: 'Delete', danger: true })

test('a question is answered by its button, by Escape with no, and the one below stays', async () => {
  const screen = await render(<DialogHost />)
  const first = ask('The design?')
  await expect.element(screen.getByText('The design?')).toBeVisible()
  const second = ask('The folder too?')
  await expect.element(screen.getByText('The folder too?')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(await second).toBe(false)
  // Both questions have a button of this name, so the click relies on the upper one having gone.
  await screen.getByRole('button', { name: 'Delete' }).click()
  expect(await first).toBe(true)
})
