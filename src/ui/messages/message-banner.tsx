import ArrowForward from '@mui/icons-material/ArrowForward'
import { useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { Press } from '../controls/press'
import { WholeCodes } from '../language/whole-codes'
import { toneColours } from '../theme'
import { useStore } from '../use-store'
import styles from './message-banner.module.css'
import { roomForMessages } from './message-place'
import { hideMessage, type Message, shownMessage } from './messages'

/** Shows the newest short message, and reads it out. */
export function MessageBanner() {
  const message = useStore(shownMessage)
  return createPortal(
    <div role="status" ref={keepAudible}>
      {message && <Banner key={message.id} message={message} />}
    </div>,
    document.body,
  )
}

/** An open dialog hides everything beside it from people who listen, but a message speaks of what they do there. */
function keepAudible(place: HTMLElement | null) {
  if (!place) return
  const watcher = new MutationObserver(() => place.removeAttribute('aria-hidden'))
  watcher.observe(place, { attributeFilter: ['aria-hidden'] })
  return () => watcher.disconnect()
}

/** In milliseconds: pages, panels and dialogs come and go while a message stands. */
const lookAround = 200

function Banner({ message: { text, tone, action } }: { message: Message }) {
  const room = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const place = () => Object.assign(room.current!.style, roomForMessages())
    place()
    const timer = setInterval(place, lookAround)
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
