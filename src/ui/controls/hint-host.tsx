import { useEffect, useRef } from 'react'
import { useStore } from '../use-store'
import styles from './hint-host.module.css'
import { hideHint, showHintAfter, showHintOf, shownHint } from './hints'

/** In milliseconds: neither a passing mouse nor a tap shows the hint. */
const delayMs = { mouse: 300, pen: 300, touch: 600 } as const
const gap = 6

/** Shows the `data-hint` text of controls. Rendered once per page. */
export function HintHost() {
  const hint = useStore(shownHint)
  const box = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const controlOf = ({ target }: Event) =>
      target instanceof Element ? target.closest('[data-hint]') : null
    const wait = (event: PointerEvent, kind: keyof typeof delayMs) => {
      hideHint()
      const control = controlOf(event)
      if (control) showHintAfter(delayMs[kind], control)
    }
    const listening = new AbortController()
    const listen = <Name extends keyof WindowEventMap>(
      name: Name,
      listener: (event: WindowEventMap[Name]) => void,
    ) => window.addEventListener(name, listener, { capture: true, passive: true, signal: listening.signal })
    listen('pointerover', (event) => event.pointerType !== 'touch' && wait(event, 'mouse'))
    listen('pointerdown', (event) => (event.pointerType === 'touch' ? wait(event, 'touch') : hideHint()))
    listen('pointerup', hideHint)
    listen('pointercancel', hideHint)
    listen('scroll', hideHint)
    listen('keydown', hideHint)
    listen('focusin', (event) => {
      const control = controlOf(event)
      if (control?.matches(':focus-visible')) showHintOf(control)
    })
    listen('focusout', (event) => controlOf(event) === shownHint.getState()?.control && hideHint())
    return () => {
      hideHint()
      listening.abort()
    }
  }, [])

  useEffect(() => {
    if (hint && box.current) place(box.current, hint.control)
  }, [hint])

  // Hidden from screen readers, because the control has the same name.
  return (
    hint && (
      <div ref={box} aria-hidden className={styles.hint}>
        {hint.text}
      </div>
    )
  )
}

/** Positions the hint above the control, or below if there is no room, and always within the page. */
function place(box: HTMLElement, control: Element): void {
  const { left, top, bottom, width } = control.getBoundingClientRect()
  const { offsetWidth, offsetHeight } = box
  const above = top - offsetHeight - gap
  const middle = left + width / 2 - offsetWidth / 2
  const x = Math.min(Math.max(middle, gap), window.innerWidth - offsetWidth - gap)
  box.style.translate = `${x}px ${above < gap ? bottom + gap : above}px`
}
