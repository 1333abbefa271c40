/**
 * Repeats an action while a button is held: first after half a second, then five times slowly, then fast. Each repeat
 * is scheduled after the last one has finished, so that slow actions never pile up. Returns the function that stops it.
 */
export function holdToRepeat(action: () => void): () => void {
  let repeats = 0
  let held = true
  let timer = setTimeout(function repeat() {
    action()
    repeats += 1
    if (held) timer = setTimeout(repeat, repeats <= 5 ? 200 : 50)
  }, 500)
  return () => {
    held = false
    clearTimeout(timer)
  }
}

interface PressPoint {
  readonly clientX: number
  readonly clientY: number
}

export interface PressActions {
  /** Called immediately, before the kind of press is known. */
  readonly onPressDown?: (at: PressPoint) => void
  readonly onTap?: () => void
  readonly onLongPress: () => void
}

const longPressMs = 500
const moveTolerancePx = 18

/** Distinguishes taps from long presses. A press that moves away is neither. */
export class PressGesture {
  /** True after a long press. The browser still sends a click, which would hit whatever the long press has opened. */
  wasLong = false
  private press: { readonly at: PressPoint; readonly actions: PressActions } | null = null
  private timer: ReturnType<typeof setTimeout> | undefined

  start(at: PressPoint, actions: PressActions): void {
    this.cancel()
    this.press = { at, actions }
    this.wasLong = false
    this.timer = setTimeout(() => {
      this.press = null
      this.wasLong = true
      actions.onLongPress()
    }, longPressMs)
    actions.onPressDown?.(at)
  }

  move(to: PressPoint): void {
    if (!this.press) return
    const { at } = this.press
    if (Math.hypot(to.clientX - at.clientX, to.clientY - at.clientY) > moveTolerancePx) this.cancel()
  }

  end(): void {
    const ended = this.press
    this.cancel()
    ended?.actions.onTap?.()
  }

  cancel(): void {
    clearTimeout(this.timer)
    this.press = null
  }
}
