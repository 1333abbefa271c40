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
  await screen.getByRole('button').click({ delay: 600 })
  expect(onTap).toHaveBeenCalledOnce()
  expect(onRepeat).toHaveBeenCalled()
})
