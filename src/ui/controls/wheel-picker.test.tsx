/*
 * Runs the horizontal and the vertical picker in a real browser, with keys, drags and clicks. Most
 * tests go through `Owner`, which records each value it is told and passes the accepted ones back
 * as the `value` prop. The wheel and its owner can therefore disagree for a moment, and the tests
 * check how that ends.
 */
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { HorizontalWheelPicker, ValueWheelPicker } from './wheel-picker'

/** Holds the value as a screen does, and rejects the values that `allows` rejects. */
function Owner({
  told,
  allows = () => true,
}: {
  told: (value: number) => void
  allows?: (v: number) => boolean
}) {
  // Starts at 20 so that tests can turn the wheel both ways within 3 to 300.
  const [value, setValue] = useState(20)
  // Records the wanted value before deciding on it, so `told` also sees refused values.
  const change = (wanted: number) => {
    told(wanted)
    if (allows(wanted)) setValue(wanted)
  }
  return (
    <>
      <HorizontalWheelPicker
        caption="Rows"
        min={3}
        max={300}
        step={1}
        value={value}
        onChanged={change}
        showAsInteger
      />
      <button type="button" onClick={() => setValue(7)}>
        Seven
      </button>
    </>
  )
}

test('keys turn the wheel, and every value in between is told', async () => {
  const told = vi.fn()
  const screen = await render(<Owner told={told} />)
  const wheel = screen.getByRole('spinbutton', { name: 'Rows' })
  await wheel.click()
  await userEvent.keyboard('{ArrowRight}{ArrowRight}')
  await expect.element(wheel).toHaveAttribute('aria-valuenow', '22')
  expect(told.mock.calls).toEqual([[21], [22]])
})

// End starts a long turn and Tab blurs the wheel, which settles it on 300 without waiting for the
// movement.
test('a wheel that loses the focus is at once where it was going', async () => {
  const told = vi.fn()
  const screen = await render(<Owner told={told} />)
  await screen.getByRole('spinbutton').click()
  await userEvent.keyboard('{End}{Tab}')
  expect(told.mock.lastCall).toEqual([300])
})

test('a dragged wheel stops on a whole value', async () => {
  const told = vi.fn()
  const screen = await render(<Owner told={told} />)
  const wheel = screen.getByRole('spinbutton')
  // Dragging 90 pixels to the left at 38 pixels per item is about 2.4 items, so 20 becomes at
  // least 22 even without any roll.
  await userEvent.dragAndDrop(wheel, wheel, {
    sourcePosition: { x: 100, y: 16 },
    targetPosition: { x: 10, y: 16 },
  })
  // After a fast drag the wheel keeps rolling for a while.
  await expect
    .poll(() => wheel.element().getAttribute('style'), { timeout: 5000 })
    .toMatch(/--wheel-at: \d+;/)
  // Read only after the poll above, because values are still being told while the wheel rolls.
  const last = told.mock.lastCall![0]
  expect(last).toBeGreaterThan(21)
  await expect.element(wheel).toHaveAttribute('aria-valuenow', String(last))
})

test('a value that the owner sets is shown and not told back', async () => {
  const told = vi.fn()
  const screen = await render(<Owner told={told} />)
  await screen.getByRole('button').click()
  await expect.element(screen.getByRole('spinbutton')).toHaveAttribute('aria-valuenow', '7')
  expect(told).not.toHaveBeenCalled()
})

// The wheel shows 21 first, and goes back to the owner's 20 once it rests. Both states are awaited
// in that order.
test('the wheel returns when its owner refuses a value', async () => {
  const screen = await render(<Owner told={() => {}} allows={(value) => value <= 20} />)
  const wheel = screen.getByRole('spinbutton')
  await wheel.click()
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(wheel).toHaveAttribute('aria-valuenow', '21')
  await expect.element(wheel).toHaveAttribute('aria-valuenow', '20')
})

// Exactly one call is expected: the mock leaves `value` at 12, so the effect has no changed
// dependency to run again for.
test('an amount beyond the range is corrected at its owner', async () => {
  const told = vi.fn()
  await render(<ValueWheelPicker label="Height" min={1} max={10} step={0.5} value={12} onChanged={told} />)
  expect(told.mock.calls).toEqual([[10]])
})
