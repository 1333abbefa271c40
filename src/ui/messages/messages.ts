import { createStore } from '../../basics/store'
import { openDialogs } from './dialogs'

export type MessageTone =
  'orange' | 'lightOrange' | 'red' | 'lightRed' | 'green' | 'purple' | 'primary' | 'blue'

export interface Message {
  readonly id: number
  readonly text: string
  readonly tone: MessageTone
  readonly action: MessageAction | null
  /** The message concerns the open dialog and disappears with it. */
  readonly closesWithDialog: boolean
}

interface MessageAction {
  readonly label: string
  readonly run: () => void
}

/** The visible message. Only the newest one is shown. */
export const shownMessage = createStore<Message | null>(null)

let lastId = 0
let timer: ReturnType<typeof setTimeout> | undefined

export interface MessageOptions {
  readonly seconds?: number
  readonly tone?: MessageTone
  readonly action?: MessageAction
  readonly closesWithDialog?: boolean
}

/** Shows a message near the lower edge of the screen for some seconds. It replaces the previous one. */
export function showMessage(
  text: string,
  { seconds = 3, tone = 'orange', action, closesWithDialog = false }: MessageOptions = {},
): void {
  hideMessage()
  lastId += 1
  shownMessage.setState({ id: lastId, text, tone, action: action ?? null, closesWithDialog }, true)
  timer = setTimeout(hideMessage, seconds * 1000)
}

export const showErrorMessage = (text: string) => showMessage(text, { tone: 'red' })
export const showSuccessMessage = (text: string) => showMessage(text, { tone: 'green' })
export const showSuccessToast = (text: string) =>
  showMessage(text, { tone: 'green', seconds: 2, closesWithDialog: true })

export function hideMessage(): void {
  clearTimeout(timer)
  shownMessage.setState(null, true)
}

openDialogs.subscribe((dialogs, before) => {
  if (dialogs.length < before.length && shownMessage.getState()?.closesWithDialog) hideMessage()
})
