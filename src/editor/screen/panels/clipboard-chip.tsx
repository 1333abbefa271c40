/*
 * Shows the copied beads with a button to discard them, a preview and a button to paste them, and
 * lets the user lift them by holding. Its look follows three shared stores: the current drag, the
 * selection and the mode that waits for a tap on the grid. The chip is also registered as a target
 * for beads, with handlers that do nothing.
 */
import Close from '@mui/icons-material/Close'
import ContentPaste from '@mui/icons-material/ContentPaste'
import TouchApp from '@mui/icons-material/TouchApp'
import { Box, Button, IconButton, Tooltip } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { useEffect, useRef } from 'react'
import { translateKey } from '../../../ui/language/language'
import { useStore } from '../../../ui/use-store'
import {
  type ClipboardContent,
  clearClipboardContent,
  pasteClipboardAtSelection,
} from '../../state/clipboard-content'
import { mainSelection } from '../../state/selection-store'
import { tapToPasteMode } from '../../state/tool-modes'
import { acceptBeads, beadDragProvider, liftAfterHold } from '../../view/bead-drag'
import { ClipboardPreviewThumbnail } from '../../view/clipboard-preview'

/** The copied beads. They can be pasted with the button, or dragged to a grid. */
export function ClipboardChip({ content }: { readonly content: ClipboardContent }) {
  // Compares by identity, so the chip fades only while this very content is dragged. Without a
  // drag the left side is undefined and the result is false.
  const isLifted = useStore(beadDragProvider, (drag) => drag?.content === content)
  const hasSelection = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  // A selection wins over the waiting mode: with one cell selected, the button offers to paste
  // even if the mode is still on. The hook stands left of `&&` so that it runs in every render.
  const awaitsTap = useStore(tapToPasteMode) && !hasSelection
  const chip = useRef<HTMLDivElement>(null)
  // Beads that are dropped on the chip itself are not pasted anywhere.
  useEffect(() => acceptBeads(chip.current!, { hover: () => false, leave: () => {}, drop: () => {} }), [])
  // Lifting the beads replaces the pending tap. Without the reset, the grid would still wait for a
  // tap after the beads were dropped.
  const lift = () => {
    tapToPasteMode.setState(false)
    return content
  }
  return (
    <Box
      ref={chip}
      onPointerDown={(event) => liftAfterHold(event, lift)}
      onContextMenu={(event) => event.preventDefault()}
      sx={({ palette }) => ({
        display: 'flex',
        alignItems: 'center',
        paddingInlineEnd: '4px',
        borderRadius: '20px',
        border: `1px solid ${alpha(palette.primary.main, 90 / 255)}`,
        background: alpha(palette.scheme.surfaceContainer, 0.92),
        opacity: isLifted ? 0.6 : 1,
        touchAction: 'none',
        userSelect: 'none',
        WebkitTouchCallout: 'none',
      })}
    >
      <Tooltip title={translateKey('clipboard.tooltip.clear_paste')}>
        <IconButton onClick={clearClipboardContent}>
          <Close sx={{ fontSize: 16 }} />
        </IconButton>
      </Tooltip>
      <ClipboardPreviewThumbnail content={content} />
      <Button
        startIcon={awaitsTap ? <TouchApp /> : <ContentPaste />}
        onClick={pasteClipboardAtSelection}
        sx={{ lineHeight: 1.2 }}
      >
        {awaitsTap
          ? translateKey('clipboard.button.tap_grid_to_paste')
          : translateKey('clipboard.button.paste_from_clipboard')}
      </Button>
    </Box>
  )
}
