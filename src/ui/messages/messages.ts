import { createStore } from '../../basics/store'

export type MessageTone =
  'orange' | 'lightOrange' | 'red' | 'lightRed' | 'green' | 'purple' | 'primary' | 'blue'

export interface Message {
  readonly id: number
  readonly text: string
  readonly tone: MessageTone
  readonly action: MessageAction | null
  /** A banner over the whole width, or a small toast that slides in. */
  readonly look: 'banner' | 'toast'
}

export interface MessageAction {
  readonly label: string
  readonly run: () => void
}

/** The one banner of the application: the newest message wins. */
export const shownMessage = createStore<Message | null>(null)

let lastId = 0
let timer: ReturnType<typeof setTimeout> | undefined

export interface MessageOptions {
  readonly seconds?: number
  readonly tone?: MessageTone
  readonly action?: MessageAction
  readonly look?: Message['look']
}

/** Shows a text near the top of the screen for a while, in place of the one before it. */
export function showMessage(
  text: string,
  { seconds = 3, tone = 'orange', action, look = 'banner' }: MessageOptions = {},
): void {
  hideMessage()
  lastId += 1
  shownMessage.setState({ id: lastId, text, tone, action: action ?? null, look }, true)
  timer = setTimeout(hideMessage, seconds * 1000)
}

export const showErrorMessage = (text: string) => showMessage(text, { tone: 'red' })
export const showSuccessMessage = (text: string) => showMessage(text, { tone: 'green' })
export const showSuccessToast = (text: string) =>
  showMessage(text, { tone: 'green', seconds: 2, look: 'toast' })

export function hideMessage(): void {
  clearTimeout(timer)
  shownMessage.setState(null, true)
}
