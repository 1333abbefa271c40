import { useEffect, useRef, useState } from 'react'
import { type MessageOptions, showMessage } from './messages/messages'
import { goToLocation } from './navigation'

/** What a flow of several steps needs of the screen that started it. Each flow adds its own questions. */
export interface FlowHost {
  /** Is the screen still there? */
  isShown(): boolean
  setBusy(busy: boolean): void
  /** Says nothing once the screen is gone. */
  showMessage(text: string, options?: MessageOptions): void
  goToLocation(path: string): void
}

/** The host of the flows that a view starts, and whether one of them is busy. */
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
