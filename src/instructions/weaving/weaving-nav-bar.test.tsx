/*
 * Checks that the bounce filter of the bar slows quick taps down without blocking them.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { beginWithGrid } from '../../editor/state/edit-pipeline'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { GuidedWeavingNavBar } from './weaving-nav-bar'
import { startTutorialWithDesign, stopGuidedWeaving } from './weaving-session'

test('a finger that taps faster than a knuckle bounces still gets on', async () => {
  beginWithGrid({ grid: filledGrid(40, 5, 0xffff0000) })
  startTutorialWithDesign(null)
  const screen = await render(<GuidedWeavingNavBar />)
  const next = screen.getByRole('button').nth(1).element() as HTMLElement
  for (let taps = 0; taps < 10; taps++) {
    next.click()
    // Ten taps 50 ms apart against a limit of 150 ms let roughly every third one through. If
    // ignored taps restarted the limit, only the first would count and the index would stay at 1.
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  expect(tutorialModeProvider.getState().currentStepIndex).toBeGreaterThan(1)
  stopGuidedWeaving()
})
