/*
 * Shows a dialog in which the colours of a design can be sorted or moved, and stores the result on
 * request. Opening it copies the current legend order into a draft; the sort chips and the list
 * each replace that draft with a new one. Nothing outside the dialog changes until the apply
 * button writes the draft's colours to the shared order. The caller learns through a promise
 * whether that happened.
 */
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import ArrowUpward from '@mui/icons-material/ArrowUpward'
import Sort from '@mui/icons-material/Sort'
import SwapVert from '@mui/icons-material/SwapVert'
import {
  Box,
  Button,
  Chip,
  DialogActions,
  DialogContent,
  DialogTitle,
  Divider,
  Typography,
} from '@mui/material'
import { useState } from 'react'
import type { Grid } from '../basics/grid'
import { legendColors, setColorOrderFromList } from '../colour/colour-order'
import {
  type ColourSort,
  moveInColourOrder,
  sortColourOrder,
  startColourOrder,
} from '../colour/colour-order-draft'
import { colorCounts } from '../colour/used-colours'
import { translateKey } from '../ui/language/language'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import { ColourOrderList } from './colour-order-list'

/** Lets the user reorder the colours of a design. True when a new order was applied. */
export async function openColourOrderDialog(grid: Grid): Promise<boolean> {
  const applied = await openDialog<boolean>((close) => <ColourOrderDialog grid={grid} onClose={close} />)
  // Any result other than true, including none, counts as not applied.
  return applied === true
}

interface ColourOrderDialogProps {
  readonly grid: Grid
  /**
   * Ends the dialog and becomes its result: true after storing, false from the cancel button or a
   * dismissal.
   */
  readonly onClose: (applied: boolean) => void
}

function ColourOrderDialog({ grid, onClose }: ColourOrderDialogProps) {
  // The initializer runs once, so the draft survives later renders and does not follow changes to
  // the stored order while the dialog is open.
  const [draft, setDraft] = useState(() => startColourOrder(legendColors(grid)))
  // Serves both the sort by count and the numbers in the rows, so the two agree.
  const counts = colorCounts(grid)
  // The order is stored before closing, so a caller that awaits the dialog finds the new order in
  // place when it gets true.
  const apply = () => {
    setColorOrderFromList(draft.colours)
    onClose(true)
  }
  // The chip shows an arrow only if the draft is sorted by its own key. With a draft sorted by
  // count, descending, the count chip gets 'descending' and the other two get null. A click passes
  // the current draft along, so the sort function can take the present direction into account.
  const sortChip = (by: ColourSort, label: string) => (
    <SortChip
      label={label}
      direction={draft.sort?.by === by ? (draft.sort.ascending ? 'ascending' : 'descending') : null}
      onClick={() => setDraft(sortColourOrder(draft, by, counts))}
    />
  )
  return (
    <Dialog
      onClose={() => onClose(false)}
      slotProps={{ paper: { sx: { width: 'min(400px, 90vw)', margin: 1 } } }}
    >
      <DialogTitle sx={{ display: 'flex', alignItems: 'center', gap: 1, paddingBottom: 1 }}>
        <Sort />
        {translateKey('color_order.title')}
      </DialogTitle>
      <DialogContent sx={{ display: 'flex', flexDirection: 'column', height: '60dvh', paddingInline: 2 }}>
        <Box sx={{ display: 'flex', flexShrink: 0, gap: 1, paddingBottom: 1.5, overflowX: 'auto' }}>
          {sortChip('code', translateKey('color_order.sort_code'))}
          {sortChip('count', translateKey('color_order.sort_count'))}
          {sortChip('brightness', translateKey('color_order.sort_brightness'))}
        </Box>
        <Divider />
        <Typography variant="caption" sx={{ paddingBlock: 1, color: 'text.secondary' }}>
          {translateKey('color_order.drag_to_reorder')}
        </Typography>
        {draft.colours.length > 0 ? (
          <ColourOrderList
            colours={draft.colours}
            counts={counts}
            onMoved={(from, before) => setDraft(moveInColourOrder(draft, from, before))}
          />
        ) : (
          <Typography sx={{ margin: 'auto', color: 'text.secondary' }}>
            {translateKey('color_order.no_colors')}
          </Typography>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={() => onClose(false)}>{translateKey('app.cancel')}</Button>
        <Button variant="contained" disabled={!draft.changed} onClick={apply}>
          {translateKey('color_order.apply')}
        </Button>
      </DialogActions>
    </Dialog>
  )
}

/**
 * Looked up by the direction names that the chip receives, so the keys must match them.
 */
const directionIcons = { ascending: <ArrowUpward />, descending: <ArrowDownward /> }

interface SortChipProps {
  readonly label: string
  /** Null when the colours are not sorted by this. */
  readonly direction: 'ascending' | 'descending' | null
  readonly onClick: () => void
}

/**
 * A chip with three looks: an up or down arrow with a strong border for the active sort, and a
 * neutral double arrow otherwise. Assistive technology is told only whether it is pressed, not the
 * direction.
 */
function SortChip({ label, direction, onClick }: SortChipProps) {
  return (
    <Chip
      clickable
      variant="outlined"
      label={label}
      icon={direction ? directionIcons[direction] : <SwapVert />}
      aria-pressed={direction !== null}
      onClick={onClick}
      sx={(theme) =>
        direction
          ? {
              border: `1.5px solid ${theme.palette.primary.main}`,
              fontWeight: 700,
              '&, &:hover, &.Mui-focusVisible': { background: theme.palette.scheme.primaryContainer },
            }
          : {}
      }
    />
  )
}
