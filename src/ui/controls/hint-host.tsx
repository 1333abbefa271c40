import { useEffect, useRef } from 'react'
import { useStore } from '../use-store'
import styles from './hint-host.module.css'
import { hideHint, showHintAfter, showHintOf, shownHint } from './hints'

/** In milliseconds: a mouse that only passes by asks for nothing, nor does a tap. */
const restTime = { mouse: 300, pen: 300, touch: 600 } as const
const gap = 6

/** Shows what controls say of themselves in `data-hint`. One for the whole page. */
export function HintHost() {
  const hint = useStore(shownHint)
  const box = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const controlOf = ({ target }: Event) =>
      target instanceof Element ? target.closest('[data-hint]') : null
    const wait = (event: PointerEvent, kind: keyof typeof restTime) => {
      hideHint()
      const control = controlOf(event)
      if (control) showHintAfter(restTime[kind], control)
    }
    const listening = new AbortController()
    const listen = <Name extends keyof WindowEventMap>(
      name: Name,
      hear: (event: WindowEventMap[Name]) => void,
    ) => window.addEventListener(name, hear, { capture: true, passive: true, signal: listening.signal })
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

  // The control names itself: who hears the page need not hear it twice.
  return (
    hint && (
      <div ref={box} aria-hidden className={styles.hint}>
        {hint.text}
      </div>
    )
  )
}

/** Above the control, or below where there is no room, and never outside the page. */
function place(box: HTMLElement, control: Element): void {
  const { left, top, bottom, width } = control.getBoundingClientRect()
  const { offsetWidth, offsetHeight } = box
  const above = top - offsetHeight - gap
  const middle = left + width / 2 - offsetWidth / 2
  const x = Math.min(Math.max(middle, gap), window.innerWidth - offsetWidth - gap)
  box.style.translate = `${x}px ${above < gap ? bottom + gap : above}px`
}
