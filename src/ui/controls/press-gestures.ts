/**
 * Repeats an action while a button is held: first after half a second, five times slowly, then fast.
 * The next repeat is set only when the last one is done, so that slow work never piles up. The answer ends it.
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
  /** At once, before it is known what the press will be. */
  readonly onPressDown?: (at: PressPoint) => void
  readonly onTap?: () => void
  readonly onLongPress: () => void
}

const longPressDelay = 500
const moveTolerance = 18

/** Tells taps from long presses. A press that moves away is neither. */
export class PressGesture {
  /** The last press was a long one. The click that a browser sends after it would hit what it has opened. */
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
    }, longPressDelay)
    actions.onPressDown?.(at)
  }

  move(to: PressPoint): void {
    if (!this.press) return
    const { at } = this.press
    if (Math.hypot(to.clientX - at.clientX, to.clientY - at.clientY) > moveTolerance) this.cancel()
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
