/*
 * Renders the list in a browser, because the number of tiles, the growing count and the way of the
 * focus depend on real layout and scrolling. The ids carry the index of the design, so the calls
 * of `onOpen` show where the keys have led.
 */
import { ThemeProvider } from '@mui/material'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { DesignDocument } from '../../model/design-document'
import { appLocale } from '../../ui/language/language'
import { orvaneTheme } from '../../ui/theme'
import { summaryOf } from '../design-repository'
import { DesignList } from './design-list'

/**
 * 45 is no multiple of the step of 20, so the count must also end correctly on a part of a step.
 */
const designs = Array.from({ length: 45 }, (_, index) =>
  summaryOf(`d${index}`, DesignDocument.fromMap({ name: `Design ${index}`, rows: 3, columns: 3 })),
)

test('a long list draws what can be seen, counts on while it is scrolled, and follows the arrow keys', async () => {
  appLocale.setState({ texts: { 'design_picker.showing_count': '{shown} of {total}' } })
  const onOpen = vi.fn()
  // The fixed height makes `main` scroll. Without it, `main` would grow with the list.
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <main style={{ position: 'relative', height: 600, overflow: 'auto' }}>
        <DesignList designs={designs} onOpen={onOpen} />
      </main>
    </ThemeProvider>,
  )
  const scroller = screen.getByRole('main').element()
  // The first text node holds the count alone. The hint about the keys follows in a span of its
  // own.
  const count = () => scroller.querySelector('p')!.firstChild!.textContent
  // The count already says 20, but it is not the number of rendered tiles.
  expect(scroller.querySelectorAll('li').length).toBeLessThan(20)
  const counts = [count()]
  // Scroll positions can be fractions, so the end may be missed by less than a pixel. The
  // tolerance keeps the loop from running forever.
  while (scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
    scroller.scrollTop += 200
    // A busy machine needs several frames to render.
    for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame)
    // Notes a text only when it has changed, so each stage appears once.
    if (count() !== counts.at(-1)) counts.push(count())
  }
  expect(counts).toEqual(['20 of 45', '40 of 45', '45 of 45'])

  scroller.scrollTop = 0
  await screen.getByRole('button', { name: /Design 0/ }).click()
  // Down leads from 0 to 2 in the two columns that fit here, and right from 2 to 3.
  await userEvent.keyboard('{ArrowDown}{ArrowRight}{Enter}')
  expect(onOpen.mock.calls.map(([{ id }]) => id)).toEqual(['d0', 'd3'])
})

test('the Tab key leads past the tile for a new design to the first one, and says how to go on', async () => {
  appLocale.setState({ texts: { 'design_picker.keys': 'Arrow keys lead on.' } })
  const onOpen = vi.fn()
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <DesignList designs={designs} onOpen={onOpen} onNew={() => {}} />
    </ThemeProvider>,
  )
  // The first Tab stops at the tile for a new design, the second at the first card.
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.element(screen.getByRole('button', { name: /Design 0/ })).toHaveFocus()
  await expect.element(screen.getByText('Arrow keys lead on.')).toBeVisible()
  await userEvent.keyboard('{ArrowRight}{Enter}')
  expect(onOpen.mock.calls.map(([{ id }]) => id)).toEqual(['d1'])
})
