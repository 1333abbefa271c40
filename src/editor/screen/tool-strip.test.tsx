/*
 * Checks which buttons the tool strip offers for different stitches and while weaving. The test
 * changes the stitch and tutorial stores while one rendered strip stays mounted, so it also proves
 * that the strip follows them.
 */
import { ThemeProvider } from '@mui/material'
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { star5PinLayout } from '../../stitch/templates/layout-builders'
import { orvaneTheme } from '../../ui/theme'
import { restoreStitch, stitchOf } from '../state/stitch-state'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { EditorToolStrip } from './tool-strip'

test('only tools that work on the piece are there', async () => {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <EditorToolStrip />
    </ThemeProvider>,
  )
  // Returns the names in the order they were asked for, so the expectations test presence and not
  // position on the screen.
  const there = (...tools: string[]) =>
    tools.filter((tool) => screen.getByRole('button', { name: `toolbar.${tool}` }).elements().length > 0)
  const some = ['star', 'repeat', 'select', 'fill', 'letters', 'undo'] as const

  restoreStitch(stitchOf('peyote', null))
  // Polled, because React may render the strip some time after the store has changed.
  await expect.poll(() => there(...some)).toEqual(['repeat', 'select', 'fill', 'letters', 'undo'])
  restoreStitch(stitchOf('triangle', null))
  await expect.poll(() => there(...some)).toEqual(['fill', 'letters', 'undo'])
  restoreStitch(stitchOf('warpedSquare', star5PinLayout))
  await expect.poll(() => there(...some)).toEqual(['star', 'select', 'fill', 'letters', 'undo'])
  tutorialModeProvider.setState({ isActive: true })
  await expect.poll(() => there(...some)).toEqual(['letters'])
  // The store is shared by the module, so weaving is switched off again at the end.
  tutorialModeProvider.setState({ isActive: false })
})
