/*
 * Draws the bar at the top of the scratch pane: the name of the source design, a line with its
 * state and size, and the buttons. It reads the grid store and the pane store, and changes neither
 * while rendering. Minimising just hides the pane and keeps the grid, so it needs no question.
 * Closing drops the grid, so it first asks when there are unsaved changes.
 */
import ChevronLeft from '@mui/icons-material/ChevronLeft'
import Close from '@mui/icons-material/Close'
import ContentPaste from '@mui/icons-material/ContentPaste'
import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import { Box, IconButton, Tooltip, Typography } from '@mui/material'
import type { ReactNode } from 'react'
import { columnCount, rowCount } from '../../basics/grid'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { useStore } from '../../ui/use-store'
import { scratchGridProvider } from './scratch-grid-store'
import { openScratchGuide } from './scratch-guide-dialog'
import { closeScratch, hideScratchPane, scratchPaneProvider } from './scratch-pane'

/** The title of the scratch grid, with the buttons to minimise and close it. */
export function ScratchHeader() {
  const scratch = useStore(scratchGridProvider)
  const isDocked = useStore(scratchPaneProvider, ({ presentation }) => presentation === 'docked')
  // Both hooks must stay above this return, because React needs the same hooks in the same order
  // on each render. The grid becomes null when `closeScratch` runs.
  if (!scratch) return null
  const { grid, sourceDesignName, sourceOrphaned, isDirty } = scratch
  // A changed grid of 4 rows and 6 columns takes the unsaved text, filled with 4, 6 and the
  // translated status. An unchanged one takes the plain text.
  const dimensions = isDirty ? 'clipboard.status_dimensions_unsaved' : 'clipboard.status_dimensions'
  // `||` makes an empty design name fall back to the general title, just as a missing one does.
  // The collapse button appears only when docked; its arrow is mirrored by the sign of
  // `--reading-direction`.
  return (
    <Box
      component="header"
      sx={{ display: 'flex', alignItems: 'center', gap: '4px', padding: '4px 4px 4px 12px' }}
    >
      <ContentPaste color="primary" />
      <Box sx={{ flex: 1, minWidth: 0, marginInlineStart: '6px' }}>
        <Typography component="h2" noWrap sx={{ fontSize: 16, fontWeight: 700, lineHeight: 1.3 }}>
          {sourceDesignName || translateKey('clipboard.title')}
        </Typography>
        <Typography noWrap color="textSecondary" sx={{ fontSize: 12, lineHeight: 1.3 }}>
          {sourceOrphaned && `${translateKey('clipboard.source_missing')} · `}
          {fillPlaceholders(translateKey(dimensions), {
            rows: rowCount(grid),
            columns: columnCount(grid),
            status: translateKey('clipboard.status_unsaved'),
          })}
        </Typography>
      </Box>
      <HeaderButton label={translateKey('clipboard.tooltip.help')} onClick={openScratchGuide}>
        <HelpOutline />
      </HeaderButton>
      {isDocked && (
        <HeaderButton label={translateKey('clipboard.tooltip.collapse')} onClick={hideScratchPane}>
          <ChevronLeft sx={{ scale: 'var(--reading-direction, 1) 1' }} />
        </HeaderButton>
      )}
      <HeaderButton label={translateKey('app.close')} onClick={askAndClose}>
        <Close />
      </HeaderButton>
    </Box>
  )
}

interface HeaderButtonProps {
  /**
   * Serves as the tooltip and as the accessible name, since the icon inside the button has no text
   * of its own.
   */
  readonly label: string
  readonly onClick: () => void
  readonly children: ReactNode
}

function HeaderButton({ label, onClick, children }: HeaderButtonProps) {
  return (
    <Tooltip title={label}>
      <IconButton aria-label={label} onClick={onClick}>
        {children}
      </IconButton>
    </Tooltip>
  )
}

/**
 * Reads the store at the moment of the click rather than during render, so the answer depends on
 * the latest state of the grid.
 */
async function askAndClose(): Promise<void> {
  // Without a grid, `isDirty` is undefined and its negation true, so `||` skips the question, as
  // it does for an unchanged grid. Otherwise the pane stays as it is until the user has answered.
  const isAgreed =
    !scratchGridProvider.getState()?.isDirty ||
    (await confirm({
      title: translateKey('clipboard.discard_title'),
      text: translateKey('clipboard.discard_message'),
      action: translateKey('clipboard.discard'),
      danger: true,
    }))
  if (isAgreed) closeScratch()
}
