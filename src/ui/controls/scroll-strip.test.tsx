/*
 * Renders ScrollStrip in a browser, because its arrows and focus handling depend on measured
 * layout and real scrolling.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ScrollStrip } from './scroll-strip'

test.each(['ltr', 'rtl'])(
  'the arrows lead through a strip that is read %s, and end with it',
  async (direction) => {
    // A page is 0.75 of 300 px, so 225 px, within the limits of 176 and 360. The first click leads
    // to 225, and the second is clamped at the end.
    const screen = await render(
      <div dir={direction} style={{ width: 300 }}>
        <ScrollStrip fraction={0.75} least={176} most={360} seconds={0.05} backLabel="Back" forwardLabel="On">
          {[1, 2, 3, 4, 5].map((card) => (
            <div key={card} style={{ width: 120, height: 80 }} />
          ))}
        </ScrollStrip>
      </div>,
    )
    const back = screen.getByRole('button', { name: 'Back' })
    const on = screen.getByRole('button', { name: 'On' })
    await expect.element(back).toBeDisabled()
    await on.click()
    await expect.element(back).toBeEnabled()
    await on.click()
    await expect.element(on).toBeDisabled()
    await back.click()
    await expect.element(on).toBeEnabled()
  },
)

test('what the keys have reached stays in sight when more comes before it', async () => {
  const strip = (cards: readonly number[]) => (
    <div style={{ width: 300 }}>
      <ScrollStrip>
        {cards.map((card) => (
          <button key={card} type="button" style={{ width: 120 }}>
            {card}
          </button>
        ))}
      </ScrollStrip>
    </div>
  )
  // A single card does not overflow, so no arrows are rendered and Tab reaches the card itself.
  const screen = await render(strip([5]))
  await userEvent.keyboard('{Tab}')
  // The key keeps button 5 mounted and focused while four cards push it out of sight; the resize
  // observer then scrolls it back.
  await screen.rerender(strip([1, 2, 3, 4, 5]))
  await expect.element(screen.getByRole('button', { name: '5' })).toBeInViewport({ ratio: 1 })
})
