/*
 * Shows the whole word chart in a dialog and renders only the steps in view, so that long charts
 * stay quick. The height of each step is computed beforehand and summed up into a table of tops,
 * which gives the list its full height, places each line absolutely and finds the lines in view by
 * binary search. This works only if the computed heights match what is drawn, so text size and
 * heading width are shared by both.
 */
import { Button } from '@mui/material'
import { useLayoutEffect, useMemo, useRef } from 'react'
import { tutorialModeProvider, wordChartTextSize } from '../../editor/state/tutorial-mode'
import { classes } from '../../ui/controls/press'
import { useVisiblePart } from '../../ui/controls/visible-part'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import styles from './full-word-chart.module.css'
import { headingWidthOf, heightOfStep, listHeading } from './step-layout'
import { StepLine } from './step-line'
import { useStepDisplay } from './use-step-display'

export const openFullWordChart = oneDialogAtATime(() =>
  openDialog<never>((close) => (
    <DialogFrame
      title="Full Word Chart"
      width={600}
      hasCancel={false}
      actions={<Button onClick={() => close()}>{translateKey('app.close')}</Button>}
      onClose={close}
    >
      <StepList />
    </DialogFrame>
  )),
)

/** The vertical padding and border of a line, in pixels. Must match the style sheet. */
const padding = 17
/**
 * Caps the weaver's text size in this list; smaller settings are used as they are.
 */
const largestText = 22

/** Lists all steps. Only the visible ones are rendered. */
function StepList() {
  const list = useRef<HTMLDivElement>(null)
  const visible = useVisiblePart(list)
  const display = useStepDisplay()
  const { steps, currentStepIndex } = useStore(tutorialModeProvider)
  const textSize = Math.min(useStore(wordChartTextSize), largestText)
  const headingWidth = useMemo(() => headingWidthOf(steps, listHeading), [steps])
  const width = visible.width - headingWidth - 12
  const tops = useMemo(() => {
    // One entry more than there are steps: the last is the height of the whole list. Steps of 23
    // and 43 px with 17 px of padding give 0, 40 and 100.
    const tops = new Float64Array(steps.length + 1)
    const room = { width, textSize, headingWidth, heading: listHeading }
    steps.forEach((step, index) => {
      tops[index + 1] = tops[index] + heightOfStep(step, room, display) + padding
    })
    return tops
  }, [steps, width, textSize, headingWidth, display])

  // Until the width is known, the heights mean nothing, so no line is rendered and no scrolling is
  // done.
  const isMeasured = visible.width > 0
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the current step only when the list opens.
  useLayoutEffect(() => {
    // The nearest positioned ancestor has to be the element that scrolls, so the style sheet must
    // keep it positioned.
    const scroller = list.current!.offsetParent
    // Puts the current step a third of the way down: with a top of 1000 and a view of 600, it
    // scrolls to 800. Near the start the value is negative, which the browser takes as 0.
    if (isMeasured && scroller) scroller.scrollTop = tops[currentStepIndex] - scroller.clientHeight / 3
  }, [isMeasured])

  const first = Math.max(0, stepAt(tops, visible.top))
  // The step at the lower edge is included by the + 1. At the very end `stepAt` can return the
  // number of steps, and slice simply stops at the last one.
  const shown = isMeasured ? steps.slice(first, stepAt(tops, visible.bottom) + 1) : []
  return (
    <div className={styles.scroller}>
      <div ref={list} className={styles.list} style={{ height: tops[steps.length] }}>
        {shown.map((step, place) => {
          // Back from the place in the visible slice to the index in the chart, which `tops` and
          // the current step use.
          const index = first + place
          const state = index === currentStepIndex ? styles.now : index < currentStepIndex && styles.past
          return (
            <div
              key={index}
              className={classes(styles.step, state)}
              style={{ top: tops[index], height: tops[index + 1] - tops[index] }}
              aria-current={index === currentStepIndex ? 'step' : undefined}
            >
              <StepLine
                step={step}
                display={display}
                textSize={textSize}
                headingWidth={headingWidth}
                isListed
              />
            </div>
          )
        })}
      </div>
    </div>
  )
}

/** The index of the last step that begins at or above this height. */
function stepAt(tops: Float64Array, height: number): number {
  // Expects ascending tops. The answer stays between low and high, and a height above the list
  // gives 0.
  let [low, high] = [0, tops.length - 1]
  while (low < high) {
    // Rounded up, because low = middle would never advance with two candidates left if it were
    // rounded down. For tops 0, 40, 100 and height 50, it tries 1, which fits, then 2, which does
    // not, and returns 1.
    const middle = Math.ceil((low + high) / 2)
    if (tops[middle] <= height) low = middle
    else high = middle - 1
  }
  return low
}
