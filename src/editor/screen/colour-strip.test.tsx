/*
 * Checks in a real browser what touches on the strip do to the palette, the hint and the grid.
 * Each test starts with a palette of the empty bead, red and blue, the empty bead in hand, and a
 * single row of two red beads and one blue. The hint and dialog hosts are rendered beside the
 * strip, because hints, menus and questions are part of what is checked.
 */
import { ThemeProvider } from '@mui/material'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { noBead } from '../../basics/argb'
import { gridFrom } from '../../basics/grid'
import { paletteProvider } from '../../colour/palette/palette-state'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { HintHost } from '../../ui/controls/hint-host'
import { shownHint } from '../../ui/controls/hints'
import { DialogHost } from '../../ui/messages/dialog-host'
import { closeAllDialogs } from '../../ui/messages/dialogs'
import { orvaneTheme } from '../../ui/theme'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid } from '../state/grid-store'
import { touch } from '../view/real-fingers.fixture'
import { ColourStrip } from './colour-strip'

const [red, blue] = [0xffff0000, 0xff0000ff]

beforeAll(async () => connectCloud(await openLocalCloud()))
beforeEach(() => {
  closeAllDialogs()
  paletteProvider.setState({ colours: [noBead, red, blue], current: noBead })
  beginWithGrid({ grid: gridFrom([[red, red, blue]]) })
})

async function showStrip() {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <ColourStrip />
      <HintHost />
      <DialogHost />
    </ThemeProvider>,
  )
  return screen
}

test('a touch takes a colour in hand; while a swap waits, it tells the other colour', async () => {
  const screen = await showStrip()
  // Finds the colours by their letter alone, which leaves out the empty bead and the buttons with
  // words. Index 0 is red and index 1 is blue.
  const chips = () => screen.getByRole('button').filter({ hasText: /^[AB]$/ })
  await chips().nth(0).click()
  expect(paletteProvider.getState().current).toBe(red)

  // The empty bead has no actions menu, so the first one belongs to red.
  await screen.getByRole('button', { name: 'palette.actions' }).nth(0).click()
  await screen.getByRole('menuitem', { name: 'palette_editing.swap' }).click()
  await chips().nth(1).click()
  // Red and blue trade places: red, red, blue becomes blue, blue, red. The touch on blue only
  // completed the swap, so red stays in hand.
  expect(openGrid()).toEqual(gridFrom([[blue, blue, red]]))
  expect(paletteProvider.getState().current).toBe(red)
})

// On a busy machine a touch can last long enough to be a long press.
test('a colour tells its name when it is touched, also after another one', { retry: 2 }, async () => {
  const screen = await showStrip()
  // The second round starts while the hint of the first colour may still be shown, and expects the
  // new name in its place.
  for (const letter of ['A', 'B']) {
    const chip = screen.getByRole('button', { name: /#/ }).filter({ hasText: letter })
    const { left, top } = chip.element().getBoundingClientRect()
    await touch([left + 9, top + 9])
    await touch()
    await new Promise((resolve) => setTimeout(resolve, 100))
    expect(shownHint.getState()?.text).toBe(chip.element().getAttribute('aria-label'))
  }
})

test('the pattern is cleared only after a question', async () => {
  const screen = await showStrip()
  // Goes the whole way through the menu each time, so the refusal and the consent differ only in
  // the last button.
  const clear = async (answer: string) => {
    await screen.getByRole('button', { name: 'toolbar.options' }).click()
    await screen.getByRole('menuitem', { name: 'drawer.clear_pattern.title' }).click()
    await screen.getByRole('button', { name: answer }).click()
  }
  await clear('app.cancel')
  expect(openGrid()).toEqual(gridFrom([[red, red, blue]]))
  await clear('app.clear')
  // Polled, because the grid may change a little after the click on the answer has returned.
  await expect.poll(openGrid).toEqual(gridFrom([[noBead, noBead, noBead]]))
})
