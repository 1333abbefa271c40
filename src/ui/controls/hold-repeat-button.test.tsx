/*
 * Runs the button in a real browser to check how taps and holds share one pointer sequence.
 * Holding ends in a click too, and that click must not count as another step.
 */
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { HoldRepeatStepButton } from './hold-repeat-button'

const look = { iconColor: '#444444', disabledIconColor: '#999999', borderColor: '#eeeeee', cornerRadius: 12 }

test('a tap takes one step; letting go of a held button takes none', async () => {
  const onTap = vi.fn()
  const onRepeat = vi.fn()
  const screen = await render(
    <HoldRepeatStepButton
      side="forward"
      label="Next"
      text="Next"
      enabled
      onTap={onTap}
      onRepeat={onRepeat}
      {...look}
    />,
  )
  await screen.getByRole('button').click()
  expect([onTap.mock.calls.length, onRepeat.mock.calls.length]).toEqual([1, 0])
  // Held long enough for the repeats to start, so the click on release is ignored and `onTap`
  // stays at one call.
  await screen.getByRole('button').click({ delay: 600 })
  expect(onTap).toHaveBeenCalledOnce()
  expect(onRepeat).toHaveBeenCalled()
})

/** Two steps, then the end. */
function Steps({ onFinish }: { onFinish: () => void }) {
  const [step, setStep] = useState(0)
  // At step 2 there is no next step: `onRepeat` becomes undefined, which ends the repeating, and
  // `onTap` becomes `onFinish`.
  const next = step < 2 ? () => setStep(step + 1) : undefined
  return (
    <HoldRepeatStepButton
      side="forward"
      label="Next"
      text={`Step ${step}`}
      enabled
      onTap={next ?? onFinish}
      onRepeat={next}
      {...look}
    />
  )
}

test('at the last step, a held button does nothing more, and its next tap counts', async () => {
  const onFinish = vi.fn()
  const screen = await render(<Steps onFinish={onFinish} />)
  await screen.getByRole('button').click({ delay: 1200 })
  await expect.element(screen.getByText('Step 2')).toBeVisible()
  // The release after the hold must not finish, although `onTap` is `onFinish` by then.
  expect(onFinish).not.toHaveBeenCalled()
  await screen.getByRole('button').click()
  expect(onFinish).toHaveBeenCalledOnce()
})
