/*
 * Shows what is needed to string the beads of a rope: facts about the pattern, the number of beads
 * of each colour and the order on the thread. The thread is worked out before the dialog opens and
 * passed in, while the facts and colours are read from the open grid. The thread list measures its
 * own width, derives the number of columns from it and cuts the entries into short columns that
 * are read from top to bottom.
 */
import Straighten from '@mui/icons-material/Straighten'
import { useLayoutEffect, useRef, useState } from 'react'
import { type Argb, contrastColour, cssColour } from '../../basics/argb'
import { columnCount, rowCount } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { letterTable } from '../../colour/bead-letters'
import { colorCounts, usedGridColours } from '../../colour/used-colours'
import { openGrid } from '../../editor/state/grid-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { classes } from '../../ui/controls/press'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import { type StringingEntry, stringingSequence } from '../word-chart/stringing'
import styles from './stringing-chart.module.css'
import { stringingSteps } from './weaving-session'

/** Shows the order in which the beads are strung before a rope is crocheted. */
export const openStringingChart = oneDialogAtATime(() => {
  // Worked out once per opening, so drawing the dialog again does not repeat it.
  const thread = stringingSequence(stringingSteps())
  return openDialog<never>((close) => (
    <DialogFrame
      title={
        <span style={{ display: 'flex', alignItems: 'center', gap: 12 }}>
          <Straighten color="primary" />
          Stringing Chart
        </span>
      }
      width={window.innerWidth > 600 ? 600 : 480}
      hasCloseIcon
      hasCancel={false}
      onClose={close}
    >
      <Facts />
      <Colours />
      <Thread entries={thread} />
    </DialogFrame>
  ))
})

function Facts() {
  const grid = openGrid()
  // The counts of the single colours add up to the number of beads: 30, 12 and 6 give 48.
  const beads = [...colorCounts(grid).values()].reduce((sum, count) => sum + count, 0)
  // The order of the keys is the order on the screen. A design with an empty name reads "Untitled"
  // too, because the fallback uses || and not ??.
  const facts = {
    Name: currentDesignProvider.getState()?.name || 'Untitled',
    Circumference: columnCount(grid),
    'Repeat of colors': beads,
    'Rows per repeat': rowCount(grid),
    'Total number of rows': rowCount(grid),
    'Total number of beads': beads,
    'Number of colors': usedGridColours(grid).length,
  }
  return (
    <dl className={styles.facts}>
      {Object.entries(facts).flatMap(([name, value]) => [
        <dt key={name}>{name}</dt>,
        <dd key={`${name} value`}>{value}</dd>,
      ])}
    </dl>
  )
}

function Colours() {
  const grid = openGrid()
  // The table yields pairs of colour and letter, and its order is the order of the swatches. A
  // colour without a count is shown with 0.
  const letters = letterTable(grid)
  return (
    <div className={styles.colours}>
      {[...letters].map(([colour, letter]) => (
        <span key={colour} className={styles.colour}>
          <Swatch colour={colour} />
          <span>
            <b>{letter}</b> x {colorCounts(grid).get(colour) ?? 0}
          </span>
        </span>
      ))}
    </div>
  )
}

/**
 * The letter is optional: the colour list shows a plain patch with the letter beside it, and the
 * thread puts the letter inside.
 */
function Swatch({ colour, letter }: { colour: Argb; letter?: string }) {
  const ink = cssColour(contrastColour(colour, 0.4))
  return (
    <span className={styles.swatch} style={{ background: cssColour(colour), color: ink }}>
      {letter}
    </span>
  )
}

/** Columns are short, so that the eye easily finds the start of the next one. */
const maxLines = 10
const maxColumns = 10

/** The width of the longest entry with its left border, in pixels. Must match the style sheet. */
function entryWidth(entries: readonly StringingEntry[]): number {
  // The search starts at 1, so at least one letter and one digit are reserved.
  const longest = (length: (entry: StringingEntry) => number) =>
    entries.reduce((most, entry) => Math.max(most, length(entry)), 1)
  const letters = longest(({ letter }) => letter.length)
  const digits = longest(({ count }) => String(count).length)
  // The swatch is at least 28 px wide and grows from three letters on (9 * 3 + 8 = 35). Entries
  // with one letter and counts of up to two digits need 28 + 24 + 24 = 76 px.
  return Math.max(28, 9 * letters + 8) + 12 * digits + 24
}

function Thread({ entries }: { entries: readonly StringingEntry[] }) {
  // Both results below attach this ref, the empty one too, so the effect finds an element on the
  // first render.
  const list = useRef<HTMLDivElement>(null)
  // Until it is measured the width is 0, which the clamp below turns into one column.
  const [width, setWidth] = useState(0)
  // A layout effect measures before the browser paints, so the provisional single column is not
  // seen. The observer repeats this when the list changes its size, and is disconnected on
  // unmount.
  useLayoutEffect(() => {
    const measure = () => setWidth(list.current!.clientWidth)
    measure()
    const sizes = new ResizeObserver(measure)
    sizes.observe(list.current!)
    return () => sizes.disconnect()
  }, [])

  if (entries.length === 0) {
    return (
      <div ref={list} className={styles.none}>
        No beads to display
      </div>
    )
  }
  // At 552 px and 76 px per entry, 7.26 is rounded down to 7 columns.
  const columns = clamp(Math.floor(width / entryWidth(entries)), 1, maxColumns)
  // A short thread is spread over the full width: 45 entries in 7 columns take 7 lines each, not
  // 10. With 100 entries the limit of 10 applies.
  const lines = Math.min(maxLines, Math.ceil(entries.length / columns))
  // Each part is one column of consecutive entries. 100 entries in 10 lines give 10 parts, so with
  // 7 columns the last 3 parts wrap into a second row of the grid.
  const parts = Array.from({ length: Math.ceil(entries.length / lines) }, (_, part) =>
    entries.slice(part * lines, (part + 1) * lines),
  )
  // The remainder is 0 for the first part of each grid row, so only parts with a neighbour on
  // their left get the extra class.
  return (
    <div ref={list} className={styles.thread} style={{ gridTemplateColumns: `repeat(${columns}, 1fr)` }}>
      {parts.map((part, index) => (
        <div key={index} className={classes(styles.column, index % columns > 0 && styles.next)}>
          {part.map(({ color, letter, count }, line) => (
            <span key={line} className={styles.entry}>
              <Swatch colour={color} letter={letter} />
              {count}
            </span>
          ))}
        </div>
      ))}
    </div>
  )
}
