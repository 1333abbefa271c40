/*
 * Sends synthetic taps to two buttons that are direct children of the body, so that each counts as
 * a layer of its own.
 */
import { expect, test, vi } from 'vitest'
import { dropRepeatedTaps } from './repeated-taps'

test('the second of two quick taps does not press what the first has brought there', () => {
  const [page, dialog] = [document.createElement('button'), document.createElement('button')]
  document.body.append(page, dialog)
  const pressed = vi.fn()
  for (const type of ['pointerdown', 'click']) dialog.addEventListener(type, pressed)
  const stop = dropRepeatedTaps()
  const tap = (button: HTMLElement, clientX: number) => {
    button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, clientX }))
    // With a `detail` of 0 this would pass for a key press and never be dropped.
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX }))
  }

  tap(page, 100)
  tap(dialog, 103)
  expect(pressed).not.toHaveBeenCalled()
  // 100 pixels from the tap on the page, so it is let through. The next one stays in the same
  // layer: two taps of two events make 4 calls.
  tap(dialog, 200)
  tap(dialog, 200)
  expect(pressed).toHaveBeenCalledTimes(4)
  stop()
})
