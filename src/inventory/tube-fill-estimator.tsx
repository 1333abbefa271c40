/*
 * Lets the user estimate an amount of beads by choosing a container and setting how full it is.
 * `TubeFillEstimator` keeps no state: a choice goes to the parent as a new level, comes back as a
 * prop and is converted to grams, beads and a percentage. `Level` is the slider, which turns
 * pointer positions and key presses into a fill from 0 to 1 in steps of a hundredth.
 */
import { type CSSProperties, type KeyboardEvent, type PointerEvent, useRef } from 'react'
import { type Argb, contrastColour, cssColour } from '../basics/argb'
import { clamp } from '../basics/rounding'
import { Press } from '../ui/controls/press'
import { beadHeapStyle } from './bead-heap-style'
import { amountAtLevel, type BeadContainer, beadContainers, type TubeLevel } from './stock-amounts'
import styles from './tube-fill-estimator.module.css'

interface TubeFillEstimatorProps {
  readonly level: TubeLevel
  readonly size: string
  readonly bead: { readonly colorValue: Argb; readonly name: string }
  readonly onChanged: (level: TubeLevel) => void
}

/** Estimates the number of beads from the fill level of their tube. */
export function TubeFillEstimator({ level, size, bead, onChanged }: TubeFillEstimatorProps) {
  const { container, fill } = level
  const { grams, beads } = amountAtLevel(level, size)
  // Rounded first, because 0.29 * 100 is a little less than 29.
  const percent = Math.trunc(Number((fill * 100).toFixed(6)))
  // Hands the fill and the colours to the stylesheet as custom properties. The cast is needed
  // because `CSSProperties` does not accept names that begin with `--`.
  const look = {
    '--fill': fill,
    '--bead': cssColour(bead.colorValue),
    '--on-bead': cssColour(contrastColour(bead.colorValue, 0.4)),
  } as CSSProperties
  return (
    <div className={styles.estimator} style={look}>
      <div className={styles.containers}>
        {(Object.keys(beadContainers) as BeadContainer[]).map((offered) => (
          <Press
            key={offered}
            className={styles.container}
            aria-pressed={offered === container}
            onClick={() => onChanged({ container: offered, fill })}
          >
            {offered}
          </Press>
        ))}
      </div>
      <Level fill={fill} percent={percent} onChanged={(to) => onChanged({ container, fill: to })}>
        <span className={styles.beads} style={beadHeapStyle(bead, 56)} />
      </Level>
      <div className={styles.result} role="status">
        <strong>~{grams.toFixed(1)} grams</strong>
        {percent}% Full · approx. {beads} beads
      </div>
    </div>
  )
}

interface LevelProps {
  readonly fill: number
  /**
   * For display and screen readers; new levels are calculated from `fill`.
   */
  readonly percent: number
  readonly onChanged: (fill: number) => void
  readonly children: React.ReactNode
}

/** In percent of the tube. */
const steps: Readonly<Record<string, number>> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  PageUp: 10,
  PageDown: -10,
  Home: -100,
  End: 100,
}

function Level({ fill, percent, onChanged, children }: LevelProps) {
  // The part of the tube that is measured, without cap and rim: its lower edge means 0 and its
  // upper edge 1.
  const body = useRef<HTMLDivElement>(null)
  const follow = (event: PointerEvent<HTMLElement>) => {
    // Without capture the pointer is merely passing over. The browser releases the capture when
    // the pointer is lifted, so a drag needs no handler for its end.
    if (!event.currentTarget.hasPointerCapture(event.pointerId)) return
    const { bottom, height } = body.current!.getBoundingClientRect()
    // Screen coordinates grow downwards, hence the distance from the bottom. In a body 200 px high
    // that ends at 500, a pointer at 350 gives 150 / 200 = 0.75. Positions beyond the ends become
    // 0 or 1.
    onChanged(clamp(Math.round(((bottom - event.clientY) / height) * 100) / 100, 0, 1))
  }
  const onKeyDown = (event: KeyboardEvent) => {
    // Other keys, such as Tab, keep their usual effect.
    if (!(event.key in steps)) return
    // The arrow and page keys would also scroll the page.
    event.preventDefault()
    // Rounds to whole percent, so that repeated steps gather no floating-point error. Home and End
    // move by a whole tube and are limited to 0 and 1.
    onChanged(clamp(Math.round(fill * 100 + steps[event.key]) / 100, 0, 1))
  }
  return (
    <div
      role="slider"
      tabIndex={0}
      aria-label="Fill level"
      aria-orientation="vertical"
      aria-valuenow={percent}
      aria-valuetext={`${percent}%`}
      className={styles.level}
      onPointerDown={(event) => {
        // Must come before `follow`, which ignores a pointer that is not captured. It makes a mere
        // press set the level and lets a drag go on outside the slider.
        event.currentTarget.setPointerCapture(event.pointerId)
        follow(event)
      }}
      onPointerMove={follow}
      onKeyDown={onKeyDown}
    >
      <div className={styles.marks}>
        {[75, 50, 25].map((mark) => (
          <span key={mark} style={{ bottom: `${mark}%` }}>
            - {mark}%
          </span>
        ))}
      </div>
      <div className={styles.tube}>
        <span className={styles.cap} />
        <span className={styles.rim} />
        <div ref={body} className={styles.body}>
          {children}
        </div>
      </div>
      <div className={styles.slider}>
        <span className={styles.thumb} />
      </div>
    </div>
  )
}
