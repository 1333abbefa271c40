/*
 * Draws the colours as rows with a handle each and turns drags and key presses into move requests.
 * It never reorders anything itself: during a drag it only shifts the rows visually, and on
 * release it calls the parent, whose new `colours` then bring the real order. Pointer positions
 * live in a ref that both the event handlers and a per-frame scroll loop read, while the drag
 * state drives rendering. After a move by key, a layout effect gives the focus back to the moved
 * row.
 */
import DragHandle from '@mui/icons-material/DragHandle'
import { Box, ButtonBase, Typography } from '@mui/material'
import { type KeyboardEvent, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import type { Argb } from '../basics/argb'
import { shortBeadName } from '../colour/bead-colour'
import { letterOfIndex } from '../colour/colour-order-draft'
import { closestBeadColor } from '../colour/nearest-bead'
import type { ColorCounts } from '../colour/used-colours'
import { fillPlaceholders, translateKey } from '../ui/language/language'
import { eachFrame } from '../ui/motion'
import { beadTray } from './bead-trays'

/**
 * Both the CSS height of a row and the unit for turning pixels into places. Gaps or margins
 * between rows would break the drag arithmetic.
 */
const rowHeight = 44

/** A row that is being dragged. */
interface Drag {
  readonly from: number
  readonly to: number
  /** The distance from its original place in pixels, downwards. */
  readonly shift: number
}

interface ColourOrderListProps {
  /**
   * Must hold no duplicates: each colour is its row's React key and is searched for by value after
   * a key move.
   */
  readonly colours: readonly Argb[]
  readonly counts: ColorCounts
  /**
   * Moves the colour at index `from` before the one at index `before`. To move it to the end, `before` is the length.
   */
  readonly onMoved: (from: number, before: number) => void
}

/** Colours that can be reordered by touch, mouse or keyboard. The letters beside them keep their places. */
export function ColourOrderList({ colours, counts, onMoved }: ColourOrderListProps) {
  const list = useRef<HTMLOListElement>(null)
  // `start` includes the scroll offset at the press, `now` is the plain screen position. A ref
  // lets the scroll loop read the latest position without waiting for a render.
  const finger = useRef({ start: 0, now: 0 })
  const [drag, setDrag] = useState<Drag | null>(null)

  const follow = (from: number) => {
    // Adding the current scroll offset makes scrolling count as movement, so the row stays under a
    // finger that rests while the list scrolls.
    const shift = finger.current.now + list.current!.scrollTop - finger.current.start
    // The row takes a new place once it is over half a row away. From index 1, a shift of 90
    // pixels is 2.05 rows, rounded to 2, so `to` is 3, or the last index if the list is shorter.
    const to = Math.min(Math.max(from + Math.round(shift / rowHeight), 0), colours.length - 1)
    setDrag({ from, to, shift })
  }
  const drop = () => {
    // `to` is the final index, but `onMoved` wants the row to insert before, counted with the
    // moved row still in place. Dragging 0 to 2 therefore passes 3, while dragging 2 to 0 passes
    // 0.
    if (drag && drag.to !== drag.from) onMoved(drag.from, drag.to > drag.from ? drag.to + 1 : drag.to)
    setDrag(null)
  }

  /** Scrolls the list while the finger is near its top or bottom. */
  const scrollNearEdges = useEffectEvent((from: number) => {
    const { top, bottom } = list.current!.getBoundingClientRect()
    const { now } = finger.current
    // Zero except within one row's height of an edge, then growing with the distance. With the top
    // at 100, a finger at 120 gives -24, which scrolls up by 4.8 pixels in this frame.
    const beyond = Math.min(now - top - rowHeight, 0) + Math.max(now - bottom + rowHeight, 0)
    if (beyond === 0) return
    list.current!.scrollTop += beyond / 5
    // The finger may be still, so no pointer event would update the shift after this scroll.
    follow(from)
  })
  // The effect depends on the starting index alone, so the loop runs through the whole drag
  // instead of restarting with each movement.
  const dragged = drag?.from
  useEffect(() => {
    if (dragged === undefined) return
    return eachFrame(() => {
      scrollNearEdges(dragged)
      return true
    })
  }, [dragged])

  // A row that moves within the document loses the focus.
  const movedByKey = useRef<Argb>(null)
  useLayoutEffect(() => {
    // Without a preceding key move this finds -1, no child matches, and the focus stays where it
    // is.
    const index = colours.indexOf(movedByKey.current ?? -1)
    // Cleared so that a later reorder by other means does not pull the focus back.
    movedByKey.current = null
    list.current!.children[index]?.querySelector('button')?.focus()
  }, [colours])
  const moveByKey = (event: KeyboardEvent, index: number) => {
    const last = colours.length - 1
    // Other keys give undefined and keep their normal behaviour.
    const to = { ArrowUp: index - 1, ArrowDown: index + 1, Home: 0, End: last }[event.key]
    if (to === undefined) return
    // Comes before the range check, so an arrow at the end of the list does not scroll it either.
    event.preventDefault()
    if (to === index || to < 0 || to > last) return
    movedByKey.current = colours[index]
    // Same conversion as in `drop`: moving down from 1 to 2 passes 3.
    onMoved(index, to > index ? to + 1 : to)
  }

  /** The rows between the old and the new place move to make room. */
  const shiftOf = (index: number) => {
    // Undefined differs from 0: it switches off the sliding transition, so after a drop the
    // reordered rows appear in place at once. Dragging 1 to 3 moves rows 2 and 3 up by 44, while
    // row 0 gets 0.
    if (!drag) return undefined
    if (index === drag.from) return drag.shift
    if (index > drag.from && index <= drag.to) return -rowHeight
    return index < drag.from && index >= drag.to ? rowHeight : 0
  }

  return (
    <Box
      component="ol"
      ref={list}
      sx={{ flexGrow: 1, minHeight: 0, margin: 0, padding: 0, overflowY: 'auto', listStyle: 'none' }}
    >
      {colours.map((colour, index) => (
        <ColourRow
          key={colour}
          colour={colour}
          count={counts.get(colour) ?? 0}
          place={index}
          total={colours.length}
          shift={shiftOf(index)}
          isDragged={drag?.from === index}
          handle={{
            onPointerDown: (event) => {
              // Keeps the moves and the release coming to this handle when the pointer leaves it.
              event.currentTarget.setPointerCapture(event.pointerId)
              finger.current = { start: event.clientY + list.current!.scrollTop, now: event.clientY }
              // Starts the drag with a shift of zero, which lifts the row before any movement.
              follow(index)
            },
            onPointerMove: (event) => {
              if (!drag) return
              finger.current.now = event.clientY
              follow(drag.from)
            },
            onPointerUp: drop,
            // An interrupted gesture puts the rows back without reporting a move.
            onPointerCancel: () => setDrag(null),
            onKeyDown: (event) => moveByKey(event, index),
          }}
        />
      ))}
    </Box>
  )
}

type HandleEvents = Pick<
  React.ComponentProps<'button'>,
  'onPointerDown' | 'onPointerMove' | 'onPointerUp' | 'onPointerCancel' | 'onKeyDown'
>

interface ColourRowProps {
  readonly colour: Argb
  readonly count: number
  /**
   * Zero-based; it selects the letter, and the handle's label shows it plus one.
   */
  readonly place: number
  readonly total: number
  /** Undefined while no row is dragged. */
  readonly shift: number | undefined
  readonly isDragged: boolean
  readonly handle: HandleEvents
}

/**
 * The letter box stays outside the part that is translated, so it keeps its place while the bead
 * slides past. The dragged part follows the pointer without a transition, which would make it lag
 * behind.
 */
function ColourRow({ colour, count, place, total, shift, isDragged, handle }: ColourRowProps) {
  const bead = closestBeadColor(colour)
  const name = bead.code === 'UNKNOWN' ? translateKey('color_order.custom_color') : shortBeadName(bead)
  return (
    <Box component="li" sx={{ display: 'flex', alignItems: 'center', gap: 1, height: rowHeight }}>
      <Box
        sx={(theme) => ({
          display: 'grid',
          placeItems: 'center',
          flexShrink: 0,
          width: 28,
          height: 28,
          marginInline: '4px',
          borderRadius: '6px',
          background: theme.palette.scheme.surfaceContainerHigh,
          fontWeight: 700,
        })}
      >
        {letterOfIndex(place)}
      </Box>
      <Box
        sx={(theme) => ({
          position: 'relative',
          zIndex: isDragged ? 1 : 0,
          display: 'flex',
          alignItems: 'center',
          flexGrow: 1,
          gap: 1,
          minWidth: 0,
          height: 40,
          paddingInlineStart: '6px',
          borderRadius: '8px',
          background: theme.palette.scheme.surfaceContainer,
          boxShadow: theme.shadows[isDragged ? 8 : 0],
          transition: shift === undefined || isDragged ? 'box-shadow 200ms' : 'translate 150ms',
        })}
        style={{ translate: shift && `0 ${shift}px` }}
      >
        <Box
          sx={{
            flexShrink: 0,
            width: 36,
            height: 28,
            borderRadius: '4px',
            border: '0.5px solid rgb(0 0 0 / 0.26)',
          }}
          style={beadTray(colour, bead.finish)}
        />
        <Typography noWrap variant="body2">
          {name}
        </Typography>
        <Box
          component="span"
          dir="ltr"
          sx={(theme) => ({
            flexShrink: 0,
            marginInlineStart: 'auto',
            padding: '1px 8px',
            borderRadius: '10px',
            background: theme.palette.scheme.surfaceContainerHigh,
            fontSize: 12,
          })}
        >
          ×{count}
        </Box>
        <ButtonBase
          {...handle}
          aria-label={fillPlaceholders(translateKey('color_order.move'), {
            name,
            place: place + 1,
            count: total,
          })}
          sx={(theme) => ({
            width: 44,
            height: 40,
            borderRadius: '8px',
            color: 'text.secondary',
            cursor: 'grab',
            touchAction: 'none',
            '&.Mui-focusVisible': { outline: `2px solid ${theme.palette.primary.main}` },
          })}
        >
          <DragHandle />
        </ButtonBase>
      </Box>
    </Box>
  )
}
