/*
 * Shows many beads in a scrolling grid but draws little more than the rows in sight. The measured
 * width gives the layout, and the row height then gives both the full height of the box and the
 * rows to draw. Pointer and key events are handled once, on the box, and beadAt leads from the
 * touched element to its bead. The entry state holds the bead that the Tab key reaches and how it
 * was reached, from which the effect decides whether to scroll or move the focus.
 */
import { Box } from '@mui/material'
import { type KeyboardEvent, memo, type PointerEvent, useLayoutEffect, useRef, useState } from 'react'
import type { Argb } from '../../basics/argb'
import { tileAfterKey } from '../../ui/controls/grid-keys'
import { PressGesture } from '../../ui/controls/press-gestures'
import { useVisiblePart } from '../../ui/controls/visible-part'
import type { PickerBead } from '../colour-sources'
import { BeadChip, beadChipStyles } from './bead-colour-chips'
import type { BeadDisplayMode } from './picker-state'

interface Marks {
  readonly selected: Argb
  /** The beads that are ticked, by their keys. None where only one can be chosen. */
  readonly ticked: ReadonlySet<string> | null
  /** The codes of the beads that the user gave another colour. */
  readonly overrides: ReadonlyMap<string, unknown>
}

interface BeadListProps extends Marks {
  readonly beads: readonly PickerBead[]
  readonly mode: BeadDisplayMode
  readonly label: string
  /** Begins with the selected bead in sight. */
  readonly showsSelected: boolean
  readonly onTap: (bead: PickerBead) => void
  readonly onLongPress?: (bead: PickerBead) => void
}

/**
 * Holds the list along with the place, so that a place in an earlier list can be recognised. The
 * way it was reached tells the effect what to do.
 */
interface Entry {
  readonly beads: readonly PickerBead[]
  readonly place: number
  readonly reachedBy: 'opening' | 'tap' | 'key'
}

/** Compartments of a tray as wide as fits, or two columns of lines. */
function layoutOf(mode: BeadDisplayMode, width: number) {
  if (mode === 'list') return { columns: 2, gap: 4, height: 52 }
  const gap = 6
  // Rounding up keeps a compartment at most 70 wide: a width of 300 gives 5 columns of 55.2, each
  // about 65 high. Before measuring, the width 0 still gives one column, and the gap keeps the row
  // height above 0.
  const columns = Math.max(Math.ceil((width + gap) / (70 + gap)), 1)
  return { columns, gap, height: (width - gap * (columns - 1)) / columns / 0.85 }
}

/** The beads of a source. Only those that can be seen are drawn. */
export function BeadList({ beads, mode, label, showsSelected, onTap, onLongPress, ...marks }: BeadListProps) {
  const list = useRef<HTMLDivElement>(null)
  const visible = useVisiblePart(list)
  const { columns, gap, height } = layoutOf(mode, visible.width)
  const rowHeight = height + gap
  const rowCount = Math.ceil(beads.length / columns)

  // The Tab key leads to one bead, the arrows from there to all others.
  const [entry, setEntry] = useState<Entry>(() => {
    const selected = beads.findIndex((bead) => bead.colour === marks.selected)
    return { beads, place: Math.max(selected, 0), reachedBy: showsSelected ? 'opening' : 'tap' }
  })
  // After a change of list the old place means nothing, so the first bead becomes the entry.
  const place = entry.beads === beads ? entry.place : 0
  const isMeasured = visible.width > 0
  useLayoutEffect(() => {
    // Before the width is known the rows have no proper positions, so scrolling waits for
    // isMeasured. A tapped bead is in sight already and must not move.
    if (!isMeasured || entry.reachedBy === 'tap') return
    const chip = list.current!.querySelector<HTMLElement>(`[data-place="${entry.place}"]`)
    // The focus must not scroll by itself, because the next line chooses how far: just into sight
    // after a key, to the centre on opening.
    if (entry.reachedBy === 'key') chip?.focus({ preventScroll: true })
    chip?.scrollIntoView({ block: entry.reachedBy === 'key' ? 'nearest' : 'center' })
  }, [entry, isMeasured])

  const [gesture] = useState(() => new PressGesture())
  // Letting go after a long press can still cause a click. This flag keeps that click from
  // choosing the bead as well.
  const heldLong = useRef(false)
  const beadAt = (target: EventTarget) => {
    const chip = (target as HTMLElement).closest<HTMLElement>('[data-place]')
    return chip ? beads[Number(chip.dataset.place)] : undefined
  }
  const press = (event: PointerEvent) => {
    // Reset before any return, or the click of the next press would be ignored too.
    heldLong.current = false
    const bead = beadAt(event.target)
    // A press in a gap has no bead. Buttons other than the main one start no gesture; the right
    // one acts through the context menu.
    if (!bead || !onLongPress || event.button !== 0) return
    gesture.start(event, {
      onPressDown: () => {},
      onLongPress: () => {
        heldLong.current = true
        onLongPress(bead)
      },
    })
  }
  const tap = (target: EventTarget) => {
    const bead = beadAt(target)
    if (!bead) return
    setEntry({ beads, place: beads.indexOf(bead), reachedBy: 'tap' })
    onTap(bead)
  }
  // Enter and space act on the focused bead like a tap, without the space key scrolling the page.
  // Other keys go to tileAfterKey, and where it returns null the browser's own behaviour stays.
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Enter' || event.key === ' ') {
      event.preventDefault()
      tap(event.target)
      return
    }
    const rightToLeft = getComputedStyle(event.currentTarget).direction === 'rtl'
    const next = tileAfterKey(event, place, {
      count: beads.length,
      columns,
      rowsPerPage: 5,
      rightToLeft,
    })
    if (next === null) return
    event.preventDefault()
    setEntry({ beads, place: next, reachedBy: 'key' })
  }

  const entryRow = Math.floor(place / columns)
  // The row of the entry is drawn even when out of sight: the Tab key needs an element to reach,
  // and the effect needs one to scroll to. The set keeps the row from being drawn twice.
  const rows = new Set([entryRow])
  const lastRow = Math.min(Math.ceil(visible.bottom / rowHeight), rowCount)
  // In list mode a row takes 56, so a visible part from 100 to 400 draws the rows 1 to 7.
  for (let row = Math.floor(visible.top / rowHeight); row < lastRow; row += 1) rows.add(row)
  return (
    <Box
      ref={list}
      role="grid"
      aria-label={label}
      aria-rowcount={rowCount}
      aria-multiselectable={marks.ticked !== null}
      onPointerDown={press}
      onPointerMove={(event) => gesture.move(event)}
      onPointerUp={() => gesture.cancel()}
      onPointerCancel={() => gesture.cancel()}
      onClick={(event) => heldLong.current || tap(event.target)}
      onKeyDown={onKeyDown}
      onContextMenu={(event) => {
        event.preventDefault()
        const bead = beadAt(event.target)
        // A mouse reaches the long-press action by its right button. Touch is left out, because
        // holding a finger already leads there through the gesture.
        if (bead && (event.nativeEvent as globalThis.PointerEvent).pointerType !== 'touch')
          onLongPress?.(bead)
      }}
      sx={[{ position: 'relative' }, beadChipStyles]}
      style={{ height: rowCount * rowHeight }}
    >
      {[...rows]
        .sort((one, other) => one - other)
        .map((row) => (
          <BeadRow
            key={row}
            beads={beads}
            mode={mode}
            row={row}
            columns={columns}
            gap={gap}
            height={height}
            entry={row === entryRow ? place : null}
            {...marks}
          />
        ))}
    </Box>
  )
}

interface BeadRowProps extends Marks {
  readonly beads: readonly PickerBead[]
  readonly mode: BeadDisplayMode
  readonly row: number
  readonly columns: number
  readonly gap: number
  readonly height: number
  /**
   * The place of the Tab key's bead, or null in all other rows, so that this value stays the same
   * there when the entry moves and memo can skip them.
   */
  readonly entry: number | null
}

const BeadRow = memo(function BeadRow({
  beads,
  mode,
  row,
  columns,
  gap,
  height,
  entry,
  selected,
  ticked,
  overrides,
}: BeadRowProps) {
  // Places count through the whole list, not within the row: with 5 columns, row 2 begins at 10.
  // The last row may be shorter.
  const first = row * columns
  return (
    // biome-ignore lint/a11y: a table cannot leave out the rows that nobody sees.
    <div
      role="row"
      aria-rowindex={row + 1}
      style={{
        position: 'absolute',
        insetInline: 0,
        top: row * (height + gap),
        display: 'grid',
        gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
        gap,
        height,
      }}
    >
      {beads.slice(first, first + columns).map((bead, column) => (
        <BeadChip
          key={column}
          bead={bead}
          mode={mode}
          place={first + column}
          selected={bead.colour === selected}
          inUse={ticked ? ticked.has(bead.key) : null}
          hasOverride={overrides.has(bead.code)}
          entry={first + column === entry}
        />
      ))}
    </div>
  )
})
