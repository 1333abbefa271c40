import { createStore } from '../../basics/store'

interface ShownHint {
  readonly text: string
  readonly control: Element
}

/** The control whose `data-hint` is currently shown. */
export const shownHint = createStore<ShownHint | null>(null)

let timer: ReturnType<typeof setTimeout> | undefined

export function showHintOf(control: Element): void {
  clearTimeout(timer)
  const text = control.getAttribute('data-hint')
  if (text && control.isConnected) shownHint.setState({ text, control }, true)
}

export function hideHint(): void {
  clearTimeout(timer)
  shownHint.setState(null, true)
}

export function showHintAfter(milliseconds: number, control: Element): void {
  timer = setTimeout(() => showHintOf(control), milliseconds)
}

/** Shows the hint of a control for a moment after it was touched. */
export function flashHintOf(control: Element): void {
  showHintOf(control)
  timer = setTimeout(hideHint, 2000)
}
