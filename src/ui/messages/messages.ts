import { createStore } from '../../basics/store'
import { openDialogs } from './dialogs'

export type MessageTone =
  'orange' | 'lightOrange' | 'red' | 'lightRed' | 'green' | 'purple' | 'primary' | 'blue'

export interface Message {
  readonly id: number
  readonly text: string
  readonly tone: MessageTone
  readonly action: MessageAction | null
  /** It speaks of the open dialog, and goes with it. */
  readonly isOfDialog: boolean
}

interface MessageAction {
  readonly label: string
  readonly run: () => void
}

/** The one message that can be seen: the newest wins. */
export const shownMessage = createStore<Message | null>(null)

let lastId = 0
let timer: ReturnType<typeof setTimeout> | undefined

export interface MessageOptions {
  readonly seconds?: number
  readonly tone?: MessageTone
  readonly action?: MessageAction
  readonly isOfDialog?: boolean
}

/** Shows a text near the end of the screen for a while, in place of the one before it. */
export function showMessage(
  text: string,
  { seconds = 3, tone = 'orange', action, isOfDialog = false }: MessageOptions = {},
): void {
  hideMessage()
  lastId += 1
  shownMessage.setState({ id: lastId, text, tone, action: action ?? null, isOfDialog }, true)
  timer = setTimeout(hideMessage, seconds * 1000)
}

export const showErrorMessage = (text: string) => showMessage(text, { tone: 'red' })
export const showSuccessMessage = (text: string) => showMessage(text, { tone: 'green' })
export const showSuccessToast = (text: string) =>
  showMessage(text, { tone: 'green', seconds: 2, isOfDialog: true })

export function hideMessage(): void {
  clearTimeout(timer)
  shownMessage.setState(null, true)
}

openDialogs.subscribe((dialogs, before) => {
  if (dialogs.length < before.length && shownMessage.getState()?.isOfDialog) hideMessage()
})
