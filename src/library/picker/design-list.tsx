/*
 * Lays designs out in a grid, renders the cards near the visible part and tells how many designs
 * the user has reached. `useTiles` supplies the places to draw, and a place becomes an index in
 * `designs` by subtracting the optional tile at the start. Cards have no click handlers: a click
 * bubbles up to the list, which finds the place in `data-place` and calls `onDelete` or `onOpen`.
 * The displayed number comes from the same visible part and does not shrink until another array of
 * designs is passed.
 */
import { Box, Typography } from '@mui/material'
import { type MouseEvent, useId, useRef, useState } from 'react'
import { tileColumns } from '../../ui/controls/tile-columns'
import { useTiles } from '../../ui/controls/tiles'
import { overscanPx } from '../../ui/controls/visible-part'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import type { DesignSummary } from '../design-repository'
import { NewDesignTile } from '../design-tiles'
import { DesignCard, designCardStyles } from './design-card'

interface DesignListProps {
  readonly designs: readonly DesignSummary[]
  readonly onOpen: (design: DesignSummary) => void
  /** Undefined when designs cannot be deleted here. */
  readonly onDelete?: (design: DesignSummary) => void
  /** If given, the list begins with a tile for a new design. */
  readonly onNew?: () => void
  /** Returns the reason why a design cannot be chosen. */
  readonly unavailable?: (design: DesignSummary) => string | undefined
}

const gap = 12
/** The displayed number of designs grows by this step while the user scrolls. */
const step = 20

/**
 * `width` is that of the list without its margins, which `2 * gap` adds back for `tileColumns`. A
 * card is 4 wide to 5 high: with two columns in 412 px it is (412 - 12) / 2 = 200 px wide and 200
 * / 0.8 = 250 px high.
 */
function layoutOf(width: number) {
  const columns = tileColumns(width + 2 * gap, 2 * gap, 200, 2, 6)
  return { columns, gap, height: (width - gap * (columns - 1)) / columns / 0.8 }
}

/** Designs as cards. Only visible ones are rendered. */
export function DesignList({ designs, onOpen, onDelete, onNew, unavailable }: DesignListProps) {
  const list = useRef<HTMLUListElement>(null)
  const [isKeyUsed, setKeyUsed] = useState(false)
  // Shifts everything by one if there is a tile for a new design: place 1 is then `designs[0]`.
  const leadingTiles = onNew ? 1 : 0
  const count = designs.length + leadingTiles
  const tiles = useTiles(list, { count, layout: layoutOf, rowsPerPage: 3 })
  const { columns, visible } = tiles
  // The Tab key reaches the tile for a new design anyway, so the next stop is a design.
  const entryPlace = Math.max(tiles.entryPlace, leadingTiles)
  const keysId = useId()
  // Uses the same function as `useTiles` above, so that the count and the drawn rows agree.
  const rowHeight = layoutOf(visible.width).height + gap

  // Keeps the array together with its count, so that a number reached in one list does not carry
  // over to another. Callers should therefore pass the same array as long as the designs are the
  // same.
  const [reached, setReached] = useState({ designs, count: 0 })
  const reachedCount = reached.designs === designs ? reached.count : 0
  // Counts without the overscan, but 200 px ahead. With rows of 262 px, two columns and a visible
  // end at 600 px, 800 / 262 is rounded up to 4 rows, which makes 8 designs.
  const visibleCount = Math.ceil((visible.bottom - overscanPx + 200) / rowHeight) * columns - leadingTiles
  // Rounds up to a full step, keeps what was reached before and stops at the number of designs. Of
  // 45 designs, 8 visible ones give 20, 23 give 40, and 41 give 60, which is cut to 45.
  const shown = Math.min(Math.max(Math.ceil(visibleCount / step) * step, reachedCount, step), designs.length)
  // React renders again at once when state is set during rendering. `reachedCount` then equals
  // `shown`, so this does not repeat.
  if (shown > reachedCount) setReached({ designs, count: shown })

  const onClick = ({ target }: MouseEvent) => {
    const button = (target as HTMLElement).closest('button')
    // NaN for a click beside the buttons. The tile for a new design has place 0 and so the index
    // -1. Neither finds a design, and the click is ignored here, as that tile has its own `onTap`.
    const index = Number(button?.closest<HTMLElement>('[data-place]')?.dataset.place)
    const design = designs[index - leadingTiles]
    if (!button || !design) return
    tiles.enter(index)
    // Compares the whole class text, so the delete button in `DesignCard` must not get a second
    // class: a click on it would open the design.
    if (button.className === 'delete') onDelete?.(design)
    else if (!unavailable?.(design)) onOpen(design)
  }

  return (
    <>
      {designs.length > 0 && (
        <Typography color="textSecondary" sx={{ paddingInline: '16px', fontSize: 13 }}>
          {fillPlaceholders(translateKey('design_picker.showing_count'), { shown, total: designs.length })}
          <span id={keysId} hidden={!isKeyUsed}>
            {` • ${translateKey('design_picker.keys')}`}
          </span>
        </Typography>
      )}
      <Box
        component="ul"
        ref={list}
        onClick={onClick}
        onKeyDown={tiles.onKeyDown}
        onFocus={({ target }) => setKeyUsed(target.matches(':focus-visible'))}
        onBlur={() => setKeyUsed(false)}
        sx={[{ margin: `${gap}px`, padding: 0, listStyle: 'none' }, designCardStyles]}
        style={tiles.listStyle}
      >
        {tiles.rows
          .flatMap(({ places }) => places)
          .map((index) => {
            // Undefined at place 0 if the list begins with the tile for a new design, which is
            // then drawn instead of a card.
            const design = designs[index - leadingTiles]
            return (
              <li
                key={design?.id ?? ''}
                data-place={index}
                aria-setsize={count}
                aria-posinset={index + 1}
                style={tiles.tileStyle(index)}
              >
                {design ? (
                  <DesignCard
                    design={design}
                    unavailable={unavailable?.(design)}
                    deletable={onDelete !== undefined}
                    isEntry={index === entryPlace}
                    keysId={keysId}
                  />
                ) : (
                  <NewDesignTile onTap={onNew!} />
                )}
              </li>
            )
          })}
      </Box>
    </>
  )
}
