import { useEffect, useRef, useState } from 'react'
import { type MessageOptions, showMessage } from './messages/messages'
import { goToLocation } from './navigation'

/** What a flow of several steps needs from the screen that started it. Flows extend it with their own questions. */
export interface FlowHost {
  /** True while the screen is mounted. */
  isShown(): boolean
  setBusy(busy: boolean): void
  /** Does nothing after the screen has been closed. */
  showMessage(text: string, options?: MessageOptions): void
  goToLocation(path: string): void
}

/** The host for flows that a component starts, and whether one of them is busy. */
export function useFlowHost(): { readonly host: FlowHost; readonly busy: boolean } {
  const shown = useRef(false)
  const [busy, setBusy] = useState(false)
  useEffect(() => {
    shown.current = true
    return () => {
      shown.current = false
    }
  }, [])
  const [host] = useState<FlowHost>(() => ({
    isShown: () => shown.current,
    setBusy,
    showMessage: (text, options) => {
      if (shown.current) showMessage(text, options)
    },
    goToLocation,
  }))
  return { host, busy }
}
