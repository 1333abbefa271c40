/*
 * Opens a menu with a single entry and double-clicks it, expecting one call of its action.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { MenuButton } from './menu-button'

test('a double tap on an entry runs it once', async () => {
  const run = vi.fn()
  const screen = await render(
    <MenuButton
      button={(open) => (
        <button type="button" onClick={open}>
          Bead
        </button>
      )}
      groups={[[{ label: 'Remove', icon: null, run }]]}
    />,
  )
  await screen.getByRole('button', { name: 'Bead' }).click()
  await screen.getByRole('menuitem', { name: 'Remove' }).dblClick()
  // Closing is animated, so this waits until the menu has left the page before the calls are
  // counted.
  await expect.element(screen.getByRole('menu')).not.toBeInTheDocument()
  expect(run).toHaveBeenCalledOnce()
})
