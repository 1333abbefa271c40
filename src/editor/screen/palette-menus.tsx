/*
 * Builds the two menus of the palette, one for all colours and one for a single colour. The first
 * reads its check marks from shared stores and runs the state functions itself, with a dialog
 * loaded on demand for the colour order and a question before the palette is cleared. The second
 * decides nothing: its four actions are callbacks from the parent. Both keep the entries that
 * remove something in a second group.
 */
import AbcRounded from '@mui/icons-material/AbcRounded'
import CleaningServices from '@mui/icons-material/CleaningServicesOutlined'
import DeleteOutline from '@mui/icons-material/DeleteOutlined'
import FindReplace from '@mui/icons-material/FindReplace'
import FormatListBulleted from '@mui/icons-material/FormatListBulleted'
import MergeType from '@mui/icons-material/MergeType'
import MoreHoriz from '@mui/icons-material/MoreHoriz'
import Pin from '@mui/icons-material/PinOutlined'
import Refresh from '@mui/icons-material/Refresh'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import { CircularProgress } from '@mui/material'
import { clearPalette } from '../../colour/palette/palette-state'
import { MenuButton, type MenuButtonProps } from '../../ui/controls/menu-button'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { swatches } from '../../ui/swatches'
import { useStore } from '../../ui/use-store'
import {
  showColorCodeOnPalette,
  showLetterOnPalette,
  toggleCodesOnPalette,
  toggleLettersOnPalette,
} from '../state/display-switches'
import { openGrid } from '../state/grid-store'
import { refreshColors, refreshingColours } from '../state/refresh-colours'
import styles from './colour-strip.module.css'
import { askToClearPattern } from './pattern-questions'

/**
 * Marks the entries that remove colours, in both menus. The entry that clears the pattern is
 * brown, so the two entries of that group can be told apart.
 */
const warning = swatches.red[700]

/** The menu for all colours of the palette. */
export function PaletteOptionsMenu({ button }: Pick<MenuButtonProps, 'button'>) {
  // The check marks come from the stores and the toggles take no value, so the menu holds no copy
  // of the switches that could differ from the palette.
  const showsLetters = useStore(showLetterOnPalette)
  const showsCodes = useStore(showColorCodeOnPalette)
  // Only the icon depends on this. The entry keeps the same action while the spinner shows.
  const isRefreshing = useStore(refreshingColours)
  return (
    <MenuButton
      button={button}
      groups={[
        [
          {
            label: translateKey('palette.show_letter_association'),
            icon: <AbcRounded />,
            checked: showsLetters,
            run: toggleLettersOnPalette,
          },
          {
            label: translateKey('palette.show_color_codes'),
            icon: <Pin />,
            checked: showsCodes,
            run: toggleCodesOnPalette,
          },
          {
            label: translateKey('palette.refresh_colors'),
            icon: isRefreshing ? <CircularProgress size={20} /> : <Refresh />,
            run: refreshColors,
          },
          {
            label: translateKey('color_order.title'),
            icon: <FormatListBulleted />,
            run: openColourOrder,
          },
        ],
        [
          {
            label: translateKey('palette.clear_colors'),
            icon: <DeleteOutline />,
            colour: warning,
            run: askToClearColours,
          },
          {
            label: translateKey('drawer.clear_pattern.title'),
            icon: <CleaningServices />,
            colour: swatches.brown[400],
            run: askToClearPattern,
          },
        ],
      ]}
    />
  )
}

/**
 * Both the import and the dialog are awaited inside the wrapper, so its promise lasts from the tap
 * until the dialog call settles, not just until the code is loaded.
 */
const openColourOrder = oneDialogAtATime(async () => {
  const { openColourOrderDialog } = await import('../../bead-picker/colour-order-dialog')
  // The grid is fetched after the import, so the dialog gets the one that is open at that moment
  // and not the one from the time of the tap.
  await openColourOrderDialog(openGrid())
})

async function askToClearColours() {
  const agreed = await confirm({
    title: 'Clear Colors?',
    text: 'Are you sure you want to remove all custom colors and reset to default?',
    action: 'Clear',
    danger: true,
  })
  // Nothing has changed up to here, so a refusal leaves the palette as it was.
  if (agreed) clearPalette()
}

interface PaletteEditMenuProps {
  /** The accessible name. It contains the name of the bead. */
  readonly label: string
  /**
   * These callbacks take no argument, so the parent has to bind them to the colour whose menu this
   * is.
   */
  readonly onReplace: () => void
  readonly onSwap: () => void
  readonly onMerge: () => void
  readonly onRemove: () => void
}

/** The menu for one colour of the palette. */
export function PaletteEditMenu({ label, onReplace, onSwap, onMerge, onRemove }: PaletteEditMenuProps) {
  // The menu hands `open` to the button, which uses it as its click handler. The button shows just
  // an icon, so its name comes from `label`.
  return (
    <MenuButton
      button={(open) => (
        <Press aria-label={label} aria-haspopup="menu" onClick={open} className={styles.more}>
          <MoreHoriz />
        </Press>
      )}
      groups={[
        [
          { label: translateKey('palette_editing.replace'), icon: <FindReplace />, run: onReplace },
          { label: translateKey('palette_editing.swap'), icon: <SwapHoriz />, run: onSwap },
          { label: translateKey('palette_editing.merge'), icon: <MergeType />, run: onMerge },
        ],
        [
          {
            label: translateKey('palette_editing.remove'),
            icon: <DeleteOutline />,
            colour: warning,
            run: onRemove,
          },
        ],
      ]}
    />
  )
}
