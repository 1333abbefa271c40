import { ThemeProvider } from '@mui/material'
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { orvaneTheme } from '../../../ui/theme'
import { mirrorToolbarOpenProvider, selectModeProvider, setSelectMode } from '../../state/tool-modes'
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
  expect(selectModeProvider.getState()).toBe(false)

  tutorialModeProvider.setState({ isActive: true })
  await expect.element(screen.getByText('mirror.axis')).not.toBeInTheDocument()
  tutorialModeProvider.setState({ isActive: false })
  await screen.getByRole('button', { name: 'app.close' }).click()
  await expect.element(screen.getByText('mirror.axis')).not.toBeInTheDocument()
  expect(mirrorToolbarOpenProvider.getState()).toBe(false)
})
