import { createStore } from 'zustand/vanilla'

export type MessageTone = 'orange' | 'red' | 'green' | 'purple' | 'primary' | 'blue'

export interface Message {
  readonly id: number
  readonly text: string
  readonly tone: MessageTone
  readonly action: MessageAction | null
}

export interface MessageAction {
  readonly label: string
  readonly run: () => void
}

/** The one banner of the application: the newest message wins. */
export const shownMessage = createStore<Message | null>(() => null)

let lastId = 0
let timer: ReturnType<typeof setTimeout> | undefined

export function showMessage(
  text: string,
  {
    seconds = 3,
    tone = 'orange',
    action,
  }: { seconds?: number; tone?: MessageTone; action?: MessageAction } = {},
): void {
  hideMessage()
  lastId += 1
  shownMessage.setState({ id: lastId, text, tone, action: action ?? null }, true)
  timer = setTimeout(hideMessage, seconds * 1000)
}

export const showErrorMessage = (text: string) => showMessage(text, { tone: 'red' })
export const showSuccessMessage = (text: string) => showMessage(text, { tone: 'green' })

export function hideMessage(): void {
  clearTimeout(timer)
  shownMessage.setState(null, true)
}
