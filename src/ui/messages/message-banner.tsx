import ArrowForward from '@mui/icons-material/ArrowForward'
import { useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { Press } from '../controls/press'
import { WholeCodes } from '../language/whole-codes'
import { toneColours } from '../theme'
import { useStore } from '../use-store'
import styles from './message-banner.module.css'
import { messagePosition } from './message-place'
import { hideMessage, type Message, shownMessage } from './messages'

/** Shows the newest message and announces it to screen readers. */
export function MessageBanner() {
  const message = useStore(shownMessage)
  return createPortal(
    <div role="status" ref={keepAudible}>
      {message && <Banner key={message.id} message={message} />}
    </div>,
    document.body,
  )
}

/**
 * An open dialog hides everything else from screen readers. Messages must be announced, as they often concern the
 * dialog.
 */
function keepAudible(place: HTMLElement | null) {
  if (!place) return
  const watcher = new MutationObserver(() => place.removeAttribute('aria-hidden'))
  watcher.observe(place, { attributeFilter: ['aria-hidden'] })
  return () => watcher.disconnect()
}

/** In milliseconds. Pages, panels and dialogs may open or close while a message is shown. */
const placementIntervalMs = 200

function Banner({ message: { text, tone, action } }: { message: Message }) {
  const room = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const place = () => Object.assign(room.current!.style, messagePosition())
    place()
    const timer = setInterval(place, placementIntervalMs)
    return () => clearInterval(timer)
  }, [])

  return (
    <div ref={room} className={styles.room}>
      <div className={styles.message} style={{ borderInlineStartColor: toneColours[tone] }}>
        <div className={styles.text}>
          <WholeCodes>{text}</WholeCodes>
        </div>
        {action && (
          <Press
            className={styles.action}
            onClick={() => {
              hideMessage()
              action.run()
            }}
          >
            {action.label}
            <ArrowForward className={styles.arrow} />
          </Press>
        )}
      </div>
    </div>
  )
}
