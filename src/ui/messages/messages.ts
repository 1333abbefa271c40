import { createStore, derived } from '../../basics/store'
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

/** The newest message wins. */
const passingMessage = createStore<Message | null>(null)
const standingMessage = createStore<Message | null>(null)

/** The one message that can be seen. */
export const shownMessage = derived(() => passingMessage.getState() ?? standingMessage.getState())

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
  passingMessage.setState({ id: lastId, text, tone, action: action ?? null, isOfDialog }, true)
  timer = setTimeout(hideMessage, seconds * 1000)
}

export const showErrorMessage = (text: string) => showMessage(text, { tone: 'red' })
export const showSuccessMessage = (text: string) => showMessage(text, { tone: 'green' })
export const showSuccessToast = (text: string) =>
  showMessage(text, { tone: 'green', seconds: 2, isOfDialog: true })

export function hideMessage(): void {
  clearTimeout(timer)
  passingMessage.setState(null, true)
}

openDialogs.subscribe((dialogs, before) => {
  if (dialogs.length < before.length && passingMessage.getState()?.isOfDialog) hideMessage()
})

/** A text that stands whenever no other does, for as long as it is true: until null takes its place. */
export function setStandingMessage(text: string | null): void {
  const message: Message | null = text
    ? { id: 0, text, tone: 'orange', action: null, isOfDialog: false }
    : null
  standingMessage.setState(message, true)
}
