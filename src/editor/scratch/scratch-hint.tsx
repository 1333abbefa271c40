/*
 * Lays a single line over the bottom of the scratch grid: either advice on what to do next or an
 * offer to undo a paste. The flag in `undoPasteOffered` decides between the two. The advice
 * follows from the pane's mode, select mode and the selections in both grids, and its text can
 * name buttons that are then drawn as small chips.
 */
import { Box, Button } from '@mui/material'
import { translateKey } from '../../ui/language/language'
import { clearOfMessages } from '../../ui/messages/message-place'
import { useStore } from '../../ui/use-store'
import { mainSelection } from '../state/selection-store'
import { type ScratchAction, scratchActions } from './scratch-actions'
import { scratchSelectionProvider, scratchSelectMode, undoScratch } from './scratch-grid-store'
import { scratchPaneProvider, undoPasteOffered } from './scratch-pane'

/** Suggests the next action; after a paste, offers to undo it. */
export function ScratchHint() {
  const isUndoOffered = useStore(undoPasteOffered)
  // The box lets pointers through to the beads beneath it; the undo button turns them on again for
  // itself. In a low container the advice disappears, but the undo offer stays.
  return (
    <Box
      role="status"
      {...(isUndoOffered && clearOfMessages)}
      sx={({ palette }) => ({
        position: 'absolute',
        insetInline: 8,
        bottom: 8,
        padding: isUndoOffered ? '2px 4px 2px 14px' : '6px 14px',
        borderRadius: '16px',
        background: isUndoOffered ? palette.scheme.primaryContainer : palette.scheme.surfaceContainer,
        color: isUndoOffered ? palette.scheme.onPrimaryContainer : palette.text.secondary,
        fontSize: 13,
        lineHeight: 1.5,
        opacity: 0.94,
        pointerEvents: 'none',
        // On a phone in landscape the beads need the space.
        '@container (max-height: 170px)': { display: isUndoOffered ? 'block' : 'none' },
      })}
    >
      {isUndoOffered ? <UndoOffer /> : <Hint />}
    </Box>
  )
}

/**
 * Nothing here has to end the offer: undoing changes the grid store, and the subscription in the
 * pane code then clears the flag, because the paste count has not risen.
 */
function UndoOffer() {
  return (
    <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'space-between' }}>
      {translateKey('clipboard.undo_paste')}
      <Button color="inherit" onClick={undoScratch} sx={{ pointerEvents: 'auto', fontWeight: 700 }}>
        {translateKey('clipboard.undo')}
      </Button>
    </Box>
  )
}

function Hint() {
  const isArranging = useStore(scratchPaneProvider, ({ mode }) => mode === 'arrange')
  const selects = useStore(scratchSelectMode)
  const hasSelection = useStore(scratchSelectionProvider, ({ size }) => size > 0)
  const hasMainSelection = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  // The order matters: arranging wins over select mode, and the main selection counts only when
  // both are off. With select mode on and nothing selected in the scratch grid, the result is
  // `select`, whatever is selected in the design.
  const name = isArranging
    ? 'move'
    : selects
      ? hasSelection
        ? 'selected'
        : 'select'
      : hasMainSelection
        ? 'grid_with_main_selection'
        : 'grid_no_selection'
  // The capture group makes `split` keep the placeholders as pieces of their own: "Tap {select}
  // first" becomes "Tap ", "{select}" and " first".
  return translateKey(`clipboard.hint.${name}`)
    .split(/(\{\w+\})/)
    .map((piece) => {
      // Turns "{select}" into "select". Plain text loses its outer characters too, but just for
      // this lookup: if no action matches, the untouched piece is returned.
      const action = piece.slice(1, -1)
      return action in scratchActions ? <ActionChip key={piece} action={action as ScratchAction} /> : piece
    })
}

/** The icon and label of a button, shown within a sentence. */
function ActionChip({ action }: { action: ScratchAction }) {
  const Icon = scratchActions[action]
  return (
    <Box
      component="span"
      sx={{
        display: 'inline-flex',
        alignItems: 'center',
        gap: '3px',
        paddingInline: '6px',
        borderRadius: '8px',
        // `sx` resolves palette paths for `color` but not for `background`, hence the function.
        background: (theme) => theme.palette.action.selected,
        color: 'text.primary',
        fontWeight: 600,
        lineHeight: 1.4,
      }}
    >
      <Icon sx={{ fontSize: 14 }} />
      {translateKey(`clipboard.button.${action}`)}
    </Box>
  )
}
