/*
 * Checks in a browser that the buttons of the reading panel fit on a narrow screen. The stitch,
 * the grid and the guided weaving are set up before rendering, because the panel takes its content
 * from shared stores and not from props.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { filledGrid } from '../../basics/grid'
import { beginWithGrid } from '../../editor/state/edit-pipeline'
import { restoreStitch, stitchOf } from '../../editor/state/stitch-state'
import { peyoteDropLayout } from '../../stitch/templates/layout-builders'
import { WordChartReadingPanel } from './reading-panel'
import { startTutorialWithDesign, stopGuidedWeaving } from './weaving-session'

test('a small phone shows all buttons of a long piece', async () => {
  // The viewport outlives the test, so its size is kept and put back at the end.
  const { innerWidth, innerHeight } = window
  await page.viewport(360, 740)
  restoreStitch(stitchOf('peyote', peyoteDropLayout(2)))
  beginWithGrid({ grid: filledGrid(120, 16, 0xff1d3557) })
  startTutorialWithDesign(null)
  const screen = await render(<WordChartReadingPanel />)
  // The pattern for the mode fits both of its labels, and the one for tubular fits ON and OFF.
  for (const name of [/^Step 1/, /Mode$/, 'word_chart.pickup_grouping', /^Tubular/, /Dividers$/, /Chart$/]) {
    await expect.element(screen.getByRole('button', { name })).toBeInViewport({ ratio: 0.99 })
  }
  stopGuidedWeaving()
  await page.viewport(innerWidth, innerHeight)
})
