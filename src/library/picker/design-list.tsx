import { Box, Typography } from '@mui/material'
import { type KeyboardEvent, type MouseEvent, useLayoutEffect, useRef, useState } from 'react'
import { tileAfterKey } from '../../ui/controls/grid-keys'
import { tileColumns } from '../../ui/controls/tile-columns'
import { spare, useVisiblePart } from '../../ui/controls/visible-part'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import type { DesignSummary } from '../design-repository'
import { NewDesignTile } from '../design-tiles'
import { DesignCard, designCardStyles } from './design-card'

interface DesignListProps {
  readonly designs: readonly DesignSummary[]
  readonly onOpen: (design: DesignSummary) => void
  /** Without it, designs cannot be deleted here. */
  readonly onDelete?: (design: DesignSummary) => void
  /** With it, the list begins with a tile for a new design. */
  readonly onNew?: () => void
  /** Says why a design cannot be chosen here. */
  readonly unavailable?: (design: DesignSummary) => string | undefined
}

const gap = 12
/** So many more count as shown each time that the end of those before comes near. */
const page = 20

/** Designs as cards. Only those that can be seen are drawn. */
export function DesignList({ designs, onOpen, onDelete, onNew, unavailable }: DesignListProps) {
  const list = useRef<HTMLUListElement>(null)
  const visible = useVisiblePart(list)
  const columns = tileColumns(visible.width + 2 * gap, 2 * gap, 200, 2, 6)
  const width = (visible.width - gap * (columns - 1)) / columns
  const rowHeight = width / 0.8 + gap
  const before = onNew ? 1 : 0
  const count = designs.length + before

  const firstPlace = Math.floor(visible.top / rowHeight) * columns
  const endPlace = Math.min(Math.ceil(visible.bottom / rowHeight) * columns, count)
  const [reached, setReached] = useState({ designs, count: 0 })
  const most = reached.designs === designs ? reached.count : 0
  const near = Math.ceil((visible.bottom - spare + 200) / rowHeight) * columns - before
  const shown = Math.min(Math.max(Math.ceil(near / page) * page, most, page), designs.length)
  if (shown > most) setReached({ designs, count: shown })

  const [entry, setEntry] = useState({ place: 0, byKey: false })
  const entryPlace = Math.min(entry.place, count - 1)
  useLayoutEffect(() => {
    if (!entry.byKey) return
    const tile = list.current!.querySelector<HTMLElement>(`[data-place="${entry.place}"]`)
    tile?.querySelector('button')?.focus({ preventScroll: true })
    tile?.scrollIntoView({ block: 'nearest' })
  }, [entry])

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const rightToLeft = getComputedStyle(event.currentTarget).direction === 'rtl'
    const next = tileAfterKey(event, entryPlace, { count, columns, rowsPerPage: 3, rightToLeft })
    if (next === null) return
    event.preventDefault()
    setEntry({ place: next, byKey: true })
  }
  const onClick = ({ target }: MouseEvent) => {
    const button = (target as HTMLElement).closest('button')
    const place = Number(button?.closest<HTMLElement>('[data-place]')?.dataset.place)
    const design = designs[place - before]
    if (!button || !design) return
    setEntry({ place, byKey: false })
    if (button.className === 'delete') onDelete?.(design)
    else if (!unavailable?.(design)) onOpen(design)
  }

  const places = new Set([entryPlace])
  if (width > 0) for (let place = firstPlace; place < endPlace; place += 1) places.add(place)
  return (
    <>
      <Typography color="textSecondary" sx={{ paddingInline: '16px', fontSize: 13 }}>
        {fillPlaceholders(translateKey('design_picker.showing_count'), { shown, total: designs.length })}
      </Typography>
      <Box
        component="ul"
        ref={list}
        onClick={onClick}
        onKeyDown={onKeyDown}
        sx={[{ position: 'relative', margin: `${gap}px`, padding: 0, listStyle: 'none' }, designCardStyles]}
        style={{ height: Math.ceil(count / columns) * rowHeight }}
      >
        {[...places]
          .filter((place) => place >= 0)
          .sort((one, other) => one - other)
          .map((place) => {
            const design = designs[place - before]
            return (
              <li
                key={design?.id ?? ''}
                data-place={place}
                aria-setsize={count}
                aria-posinset={place + 1}
                style={{
                  position: 'absolute',
                  top: Math.floor(place / columns) * rowHeight,
                  insetInlineStart: (place % columns) * (width + gap),
                  width,
                  height: rowHeight - gap,
                }}
              >
                {design ? (
                  <DesignCard
                    design={design}
                    unavailable={unavailable?.(design)}
                    deletable={onDelete !== undefined}
                    isEntry={place === entryPlace}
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
