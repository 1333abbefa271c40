import { useEffect, useRef } from 'react'
import styles from './fitted-label.module.css'

const labels = new Map<Element, number>()
/** Shared by all labels, because strips have dozens of them. */
let resizeObserver: ResizeObserver | undefined

/** Shrinks a line of text to fit the width. Returns the function that stops it. */
function keepWithin(line: HTMLElement, width: number): () => void {
  resizeObserver ??= new ResizeObserver((changes) => {
    const fitted = changes.map(({ target }) => {
      const label = target as HTMLElement
      return [label, (labels.get(label) ?? 0) / label.offsetWidth] as const
    })
    for (const [label, scale] of fitted) label.style.scale = scale < 1 ? String(scale) : ''
  })
  labels.set(line, width)
  resizeObserver.observe(line)
  return () => {
    labels.delete(line)
    resizeObserver?.unobserve(line)
  }
}

/** One line of text that shrinks to fit its width. */
export function FittedLabel({ text, width }: { text: string; width: number }) {
  const line = useRef<HTMLSpanElement>(null)
  useEffect(() => keepWithin(line.current!, width), [width])
  return (
    <span className={styles.room} style={{ width }}>
      <span ref={line} className={styles.line}>
        {text}
      </span>
    </span>
  )
}
