import { useLayoutEffect, useMemo, useRef, useState } from 'react'
import { tutorialModeProvider, wordChartTextSize } from '../../editor/state/tutorial-mode'
import { useStore } from '../../ui/use-store'
import styles from './reading-panel.module.css'
import { cardHeading, fittedTextSize, headingWidthOf, usualHeight } from './step-layout'
import { StepLine } from './step-line'
import { useStepDisplay } from './use-step-display'

/** The card's vertical padding, in pixels. Its horizontal padding and the gap beside the label add up to the same. */
const padding = 16
const minHeight = 80

/** The beads of the current step in large letters. The card has the same height for the whole chart. */
export function CurrentStepCard() {
  const card = useRef<HTMLDivElement>(null)
  const [size, setSize] = useState({ width: 0, height: 0, screen: 0 })
  useLayoutEffect(() => {
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = card.current!
      setSize({ width, height, screen: window.innerHeight })
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(card.current!)
    return () => observer.disconnect()
  }, [])

  const display = useStepDisplay()
  const steps = useStore(tutorialModeProvider, ({ steps }) => steps)
  const step = useStore(tutorialModeProvider, ({ steps, currentStepIndex }) => steps[currentStepIndex])
  const textSize = useStore(wordChartTextSize)
  const headingWidth = useMemo(() => headingWidthOf(steps, cardHeading), [steps])
  const room = useMemo(
    () => ({ width: size.width - headingWidth - padding, textSize, headingWidth, heading: cardHeading }),
    [size.width, headingWidth, textSize],
  )
  const usualCardHeight = useMemo(() => usualHeight(steps, room, display) + padding, [steps, room, display])
  // biome-ignore lint/correctness/useExhaustiveDependencies: every step starts scrolled to its first bead.
  useLayoutEffect(() => {
    card.current!.scrollTop = 0
  }, [step])

  // On a landscape phone, the card fills the space beside the pattern.
  const isLandscapePhone = size.screen <= 500
  const height = isLandscapePhone
    ? size.height
    : Math.min(Math.max(usualCardHeight, minHeight), 0.3 * size.screen)
  return (
    <div
      ref={card}
      className={styles.card}
      style={isLandscapePhone ? undefined : { height }}
      aria-live="polite"
    >
      {step && size.width > 0 && (
        <StepLine
          step={step}
          display={display}
          textSize={fittedTextSize(step, room, height - padding, display)}
          headingWidth={headingWidth}
        />
      )}
    </div>
  )
}
