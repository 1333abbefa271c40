/*
 * Runs the bead picker in a real browser against a local cloud and the built-in bead colours. The
 * tests act through roles and labels as a user would, then compare the palette, the callbacks, the
 * focus or the colour database with the expected result. Dialogs, palette and bead colours live
 * outside the rendered screen, so a test has to start from a cleared state or undo its own
 * changes.
 */
import { ThemeProvider } from '@mui/material'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { catalogueBeadByCode, registerBuiltInBeadColours } from '../colour/colour-database'
import { watchColorOverrides } from '../colour/colour-overrides'
import { clearPalette, paletteProvider } from '../colour/palette/palette-state'
import { connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { DialogHost } from '../ui/messages/dialog-host'
import { closeAllDialogs } from '../ui/messages/dialogs'
import { orvaneTheme } from '../ui/theme'
import { showBeadColorPicker } from './bead-colour-picker'
import type { PickerOpening } from './picker-state'

const colourOf = (code: string) => catalogueBeadByCode(code)?.colour

beforeAll(async () => {
  connectCloud(await openLocalCloud())
  await registerBuiltInBeadColours()
})
beforeEach(() => {
  closeAllDialogs()
  clearPalette()
})

/**
 * Renders the dialog host, opens the picker in it and waits for the bead count, so that the list
 * is there before a test clicks a bead.
 */
async function openPicker(opening?: PickerOpening) {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <DialogHost />
    </ThemeProvider>,
  )
  // Not awaited, because the promise settles only when the dialog closes.
  void showBeadColorPicker(opening)
  await expect.element(screen.getByText('1266 colors')).toBeVisible()
  const bead = (name: string | RegExp) => screen.getByRole('gridcell', { name })
  return { screen, bead }
}

test('beads found by name, finish and colour go to the palette together', async () => {
  const { screen, bead } = await openPicker()
  await bead('DB0010, Opaque Black').click()
  // The filters now hide the black bead, but its tick has to survive: the palette button below
  // counts 2.
  await screen.getByRole('searchbox').fill('db07')
  await screen.getByRole('button', { name: 'Opaque' }).click()
  await screen.getByRole('button', { name: 'colour_family.red' }).click()
  await expect.element(screen.getByText('6 colors')).toBeVisible()
  await bead('DB0723, Opaque Red').click()
  await expect.element(bead('DB0723, Opaque Red')).toHaveAttribute('aria-selected', 'true')

  await screen.getByRole('button', { name: '+ Palette (2)' }).click()
  const [black, red] = [colourOf('DB0010'), colourOf('DB0723')]
  expect(paletteProvider.getState()).toEqual({ colours: [0, black, red], current: black })
  await screen.getByRole('searchbox').fill('no such bead')
  await expect.element(screen.getByText("No colors found for 'no such bead'")).toBeVisible()
})

test('the arrow keys reach beads that were not drawn yet', async () => {
  const { screen, bead } = await openPicker()
  await bead('DB0001, Gunmetal').click()
  // Ctrl+End moves to the last bead, and Enter ticks it. With the bead clicked before, that makes
  // 2.
  await userEvent.keyboard('{Control>}{End}{/Control}{Enter}')
  const last = document.activeElement as HTMLElement
  expect(last.getAttribute('aria-label')).toMatch(/^DB\d+/)
  await expect.element(last).toBeInViewport()
  await expect.element(screen.getByRole('button', { name: '+ Palette (2)' })).toBeVisible()
})

test('a colour of the design is replaced by the bead chosen for it', async () => {
  const replaceInDesign = vi.fn()
  // The colour to replace is that of DB0001, so this bead is selected from the start.
  const { screen, bead } = await openPicker({ replaceTarget: 0xff31323a, replaceInDesign })
  await expect.element(bead('DB0001, Gunmetal')).toHaveAttribute('aria-selected', 'true')
  await bead('DB0010, Opaque Black').click()
  await screen.getByRole('button', { name: 'Replace' }).click()
  expect(replaceInDesign.mock.calls).toEqual([[0xff31323a, colourOf('DB0010')]])
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
})

test('the focus returns from the picker, unless it is elsewhere by then', async () => {
  const [opener, other] = ['opener', 'other'].map((name) => {
    const button = document.createElement('button')
    button.textContent = name
    return document.body.appendChild(button)
  })
  opener.focus()
  const { screen } = await openPicker()
  await screen.getByRole('button', { name: 'Close' }).click()
  await expect.element(opener).toHaveFocus()

  // The second round closes the picker from outside and moves the focus before the next frame, in
  // which the picker would return it to the opener.
  const closed = showBeadColorPicker()
  await expect.element(screen.getByText('1266 colors')).toBeVisible()
  closeAllDialogs()
  await closed
  other.focus()
  // Frame callbacks run in the order of their requests, so the one of the picker has run when this
  // promise resolves.
  await new Promise(requestAnimationFrame)
  expect(document.activeElement).toBe(other)
  for (const button of [opener, other]) button.remove()
})

test("a bead held long takes the user's own colour until it is reset", async () => {
  const stop = watchColorOverrides()
  const { screen, bead } = await openPicker()
  // Holding for 700 ms counts as a long press, which opens the colour dialog instead of ticking
  // the bead.
  await bead('DB0010, Opaque Black').click({ delay: 700 })
  await screen.getByRole('slider', { name: 'Lightness' }).fill('0.5')
  await screen.getByRole('button', { name: 'Save' }).click()
  await expect.element(bead('DB0010, Opaque Black, picker.own_colour')).toBeVisible()
  // The bead is a pure grey, so a lightness of 0.5 gives 127.5 of 255 in each channel, rounded to
  // 128 or 0x80.
  expect(colourOf('DB0010')).toBe(0xff808080)

  await screen.getByRole('button', { name: 'Options' }).click()
  await screen.getByRole('menuitem', { name: 'Reset All Customizations (1)' }).click()
  await screen.getByRole('button', { name: 'Reset All' }).click()
  // The menu button is hidden at zero customizations, so its absence shows that the reset has
  // arrived.
  await expect.element(screen.getByRole('button', { name: 'Options' })).not.toBeInTheDocument()
  expect(colourOf('DB0010')).toBe(0xff080808)
  stop()
})
