/*
 * Tests the panel host in a real browser, where layout and covering elements can be measured. The
 * tests drive the host through the module-level stores, which outlive a single test, so each one
 * closes the panel it opened. The expected texts are language keys.
 */
import { ThemeProvider } from '@mui/material'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { orvaneTheme } from '../../../ui/theme'
import {
  gridControlsOpenProvider,
  mirrorToolbarOpenProvider,
  selectModeProvider,
  setSelectMode,
} from '../../state/tool-modes'
import { tutorialModeProvider } from '../../state/tutorial-mode'
import { ToolPanelHost } from './tool-panel-host'

test('one panel is open at a time; closing it ends its tool, and weaving needs none', async () => {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <ToolPanelHost />
    </ThemeProvider>,
  )
  setSelectMode(true)
  await expect.element(screen.getByText('selection.mode.lasso')).toBeVisible()
  mirrorToolbarOpenProvider.setState(true)
  await expect.element(screen.getByText('mirror.axis')).toBeVisible()
  // Nothing switched select mode off directly: opening the mirror toolbar has to do it.
  expect(selectModeProvider.getState()).toBe(false)

  // Weaving hides the panel but leaves the tool open, so the close button is there to click once
  // weaving ends.
  tutorialModeProvider.setState({ isActive: true })
  await expect.element(screen.getByText('mirror.axis')).not.toBeInTheDocument()
  tutorialModeProvider.setState({ isActive: false })
  await screen.getByRole('button', { name: 'app.close' }).click()
  await expect.element(screen.getByText('mirror.axis')).not.toBeInTheDocument()
  expect(mirrorToolbarOpenProvider.getState()).toBe(false)
})

test('on the smallest phone a button that adds a column is not covered by one that removes it', async () => {
  // The viewport belongs to the page, not to the rendered component, so its old size is kept here
  // and put back at the end.
  const { innerWidth, innerHeight } = window
  await page.viewport(360, 740)
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <ToolPanelHost />
    </ThemeProvider>,
  )
  gridControlsOpenProvider.setState(true)
  await expect.element(screen.getByRole('group').first()).toBeVisible()
  const covered = screen
    .getByRole('group')
    .getByRole('button')
    .elements()
    .filter((button) => {
      // Probes each button 1 pixel inside its left and right edges, 20 pixels below its top. For a
      // button from 100 to 148 the probes are at 101 and 147. If the topmost element there is
      // neither the button nor something inside it, the button counts as covered; so does one
      // outside the viewport, where the browser finds no element.
      const { left, right, top } = button.getBoundingClientRect()
      return [left + 1, right - 1].some((x) => !button.contains(document.elementFromPoint(x, top + 20)))
    })
  expect(covered).toEqual([])
  gridControlsOpenProvider.setState(false)
  await page.viewport(innerWidth, innerHeight)
})
