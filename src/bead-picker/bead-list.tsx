/*
 * Draws the beads as a grid or as lines and turns taps, long presses and keys into calls with a
 * bead. The container handles the events for all chips and finds the bead through the place
 * written on the chip. useTiles supplies the rows to draw and takes the remaining keys, while
 * PressGesture remembers from pointer down to click whether the press was long. The marks belong
 * to the parent, so a tap shows only once new ones come in.
 */
import { Box } from '@mui/material'
import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react'
import type { Argb } from '../basics/argb'
import type { PickerBead } from '../colour/colour-sources'
import { PressGesture } from '../ui/controls/press-gestures'
import { useTiles } from '../ui/controls/tiles'
import { BeadChip, beadChipStyles } from './bead-colour-chips'
import type { BeadDisplayMode } from './picker-state'

interface Marks {
  readonly selected: Argb
  /** The keys of the ticked beads. Null when only one bead can be chosen. */
  readonly ticked: ReadonlySet<string> | null
  /** The codes of the beads to which the user gave another colour. */
  readonly overrides: ReadonlyMap<string, unknown>
}

interface BeadListProps extends Marks {
  readonly beads: readonly PickerBead[]
  readonly mode: BeadDisplayMode
  readonly label: string
  /** Scrolls to the selected bead initially. */
  readonly showsSelected: boolean
  readonly onTap: (bead: PickerBead) => void
  /**
   * Without it, a long press counts as a tap.
   */
  readonly onLongPress?: (bead: PickerBead) => void
}

/** As many compartments per row as fit, or two columns of lines. */
function layoutOf(mode: BeadDisplayMode, width: number) {
  if (mode === 'list') return { columns: 2, gap: 4, height: 52 }
  const gap = 6
  // Rounding up makes 70 pixels the greatest width of a compartment. A width of 360 gives 366 /
  // 76, so 5 columns of 67.2 pixels, each about 79 high.
  const columns = Math.max(Math.ceil((width + gap) / (70 + gap)), 1)
  return { columns, gap, height: (width - gap * (columns - 1)) / columns / 0.85 }
}

/** The beads of one source. Only the visible ones are rendered. */
export function BeadList({ beads, mode, label, showsSelected, onTap, onLongPress, ...marks }: BeadListProps) {
  const list = useRef<HTMLDivElement>(null)
  const tiles = useTiles(list, {
    count: beads.length,
    layout: (width) => layoutOf(mode, width),
    rowsPerPage: 5,
    content: beads,
    first: showsSelected ? beads.findIndex((bead) => bead.colour === marks.selected) : undefined,
  })

  // One gesture for the life of the list, as a render between pointer down and click must not lose
  // it.
  const [gesture] = useState(() => new PressGesture())
  // The target may be a label or an icon inside a chip. In the gaps between chips there is no
  // bead.
  const beadAt = (target: EventTarget) => {
    const chip = (target as HTMLElement).closest<HTMLElement>('[data-place]')
    return chip ? beads[Number(chip.dataset.place)] : undefined
  }
  const press = (event: PointerEvent) => {
    const bead = beadAt(event.target)
    if (!bead || event.button !== 0) return
    gesture.start(event, { onLongPress: () => onLongPress?.(bead) })
  }
  const tap = (target: EventTarget) => {
    const bead = beadAt(target)
    if (!bead) return
    tiles.enter(beads.indexOf(bead))
    onTap(bead)
  }
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    // The cells are plain div elements, so the browser makes no click from these keys. Without
    // preventDefault, Space would scroll the list.
    if (event.key === 'Enter' || event.key === ' ') {
      event.preventDefault()
      tap(event.target)
      return
    }
    tiles.onKeyDown(event)
  }

  return (
    <Box
      ref={list}
      role="grid"
      aria-label={label}
      aria-rowcount={tiles.rowCount}
      aria-multiselectable={marks.ticked !== null}
      onPointerDown={press}
      onPointerMove={(event) => gesture.move(event)}
      onPointerUp={() => gesture.cancel()}
      onPointerCancel={() => gesture.cancel()}
      onTouchEnd={(event) => gesture.wasLong && onLongPress && event.preventDefault()}
      onClick={(event) => (gesture.wasLong && onLongPress) || tap(event.target)}
      onKeyDown={onKeyDown}
      onContextMenu={(event) => {
        event.preventDefault()
        const bead = beadAt(event.target)
        // A right click acts as a long press. Touch is left out because holding a finger also
        // raises this event, and the gesture already handles that.
        if (bead && (event.nativeEvent as globalThis.PointerEvent).pointerType !== 'touch')
          onLongPress?.(bead)
      }}
      sx={beadChipStyles}
      style={tiles.listStyle}
    >
      {tiles.rows.map(({ row, places }) => (
        // biome-ignore lint/a11y: a table cannot omit the rows that are not visible.
        <div key={row} role="row" aria-rowindex={row + 1} style={tiles.rowStyle(row)}>
          {places.map((index) => {
            const bead = beads[index]
            return (
              <BeadChip
                key={index}
                bead={bead}
                mode={mode}
                place={index}
                selected={bead.colour === marks.selected}
                ticked={marks.ticked ? marks.ticked.has(bead.key) : null}
                hasOverride={marks.overrides.has(bead.code)}
                isTabStop={index === tiles.entryPlace}
              />
            )
          })}
        </div>
      ))}
    </Box>
  )
}
