import ArrowBack from '@mui/icons-material/ArrowBack'
import ArrowForward from '@mui/icons-material/ArrowForward'
import type { CSSProperties } from 'react'
import { contrastColour, cssColour } from '../../basics/argb'
import { classes } from '../../ui/controls/press'
import { displayRuns, isReversedForDisplay, type StepDisplay, shownGroups } from '../word-chart/step-display'
import type { ColorRun, WordChartStep } from '../word-chart/step-model'
import { columnWidth } from './step-layout'
import styles from './step-line.module.css'

interface StepLineProps {
  readonly step: WordChartStep
  readonly display: StepDisplay
  readonly textSize: number
  /** The width of the column with the arrow and the label, in pixels. */
  readonly headingWidth: number
  /** Makes the arrow and the label smaller, for use in a list. */
  readonly isListed?: boolean
}

/** The beads of a step in reading order, beside an arrow for the direction. */
export function StepLine({ step, display, textSize, headingWidth, isListed }: StepLineProps) {
  const isLeftward = step.direction === 'left'
  // In visual mode, a leftward row is shown as it lies on the table, so it starts at the arrow on its right.
  const isFromRight = isLeftward && !display.classicReadingMode
  const Arrow = isLeftward ? ArrowBack : ArrowForward
  const isHeading = step.colorRuns.length === 0
  const room = { '--heading': `${headingWidth}px` } as CSSProperties
  return (
    <div className={classes(styles.line, isFromRight && styles.trailing)} style={room}>
      <div className={classes(styles.heading, isLeftward && styles.leftward, isListed && styles.small)}>
        <Arrow />
        {!isHeading && step.label}
      </div>
      {isHeading ? (
        <div className={styles.words} style={{ fontSize: textSize }}>
          {step.label}
        </div>
      ) : (
        <Beads step={step} display={display} textSize={textSize} isFromRight={isFromRight} />
      )}
    </div>
  )
}

type BeadsProps = Pick<StepLineProps, 'step' | 'display' | 'textSize'> & { readonly isFromRight: boolean }

function Beads({ step, display, textSize, isFromRight }: BeadsProps) {
  const groups = shownGroups(step, display)
  const side = isFromRight && styles.fromRight
  if (groups) {
    return (
      <div className={classes(styles.beads, styles.groups, side)} style={{ fontSize: textSize }}>
        {(isFromRight ? groups.toReversed() : groups).map((runs, index) => (
          <span key={index} className={styles.group}>
            <Runs runs={runs} />
          </span>
        ))}
      </div>
    )
  }
  const runs = displayRuns(step, isReversedForDisplay(step, display))
  const columns = { fontSize: textSize, '--column': columnWidth(runs) } as CSSProperties
  return (
    <div className={classes(styles.beads, side)} style={columns}>
      <Runs runs={isFromRight ? runs.toReversed() : runs} />
    </div>
  )
}

export function Runs({ runs }: { runs: readonly ColorRun[] }) {
  return runs.map(({ letter, count, color }, index) => (
    <span key={index} className={styles.run}>
      {letter}
      <span
        className={styles.count}
        style={{ background: cssColour(color), color: cssColour(contrastColour(color, 0.4)) }}
      >
        {count}
      </span>
    </span>
  ))
}
