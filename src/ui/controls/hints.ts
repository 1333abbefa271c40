import { createStore } from '../../basics/store'

interface ShownHint {
  readonly text: string
  readonly control: Element
}

/** What a control says of itself in `data-hint`, as long as it is to be seen. */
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

/** For a control that tells its name when it is touched. */
export function flashHintOf(control: Element): void {
  showHintOf(control)
  timer = setTimeout(hideHint, 2000)
}
