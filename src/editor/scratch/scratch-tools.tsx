/*
 * Draws the toolbar below the scratch grid and connects its buttons to the scratch, pane, save and
 * transfer functions. The tools hold no state of their own: they read the stores to decide what is
 * pressed, disabled or hidden, and clicks change those stores, which draws the tools again. While
 * the floating window is being arranged, only the mode buttons remain. Saving, growing and
 * clearing are in a menu, and clearing asks first.
 */
import CleaningServices from '@mui/icons-material/CleaningServicesOutlined'
import LibraryAdd from '@mui/icons-material/LibraryAddOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import SaveAlt from '@mui/icons-material/SaveAlt'
import TableRows from '@mui/icons-material/TableRowsOutlined'
import ViewColumn from '@mui/icons-material/ViewColumnOutlined'
import { Box, Button, IconButton, Tooltip } from '@mui/material'
import { columnCount, rowCount } from '../../basics/grid'
import { MenuButton } from '../../ui/controls/menu-button'
import { ToolButton } from '../../ui/controls/tool-button'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { clearOfMessages } from '../../ui/messages/message-place'
import { showSuccessMessage } from '../../ui/messages/messages'
import { useStore } from '../../ui/use-store'
import { mainSelection } from '../state/selection-store'
import { type ScratchAction, scratchActions } from './scratch-actions'
import {
  clearScratchCells,
  clearScratchSelection,
  scratchGridProvider,
  scratchSelectionProvider,
  scratchSelectMode,
} from './scratch-grid-store'
import {
  floatScratchPane,
  growScratch,
  scratchPaneProvider,
  setScratchPaneMode,
  setScratchSelectMode,
} from './scratch-pane'
import { resizeCorner } from './scratch-panel-layout'
import { saveScratch, saveScratchAsNew } from './scratch-save'
import { scratchSaveHost } from './scratch-save-dialogs'
import { copyMainToScratch, copyScratchToMain } from './scratch-transfer'

/** Wide enough for all tools in one row. */
const wide = '@container (min-width: 540px)'

/** The toolbar of the scratch grid. It is below the beads, within reach of the thumb. */
export function ScratchTools() {
  // In arrange mode, touches on the window move and resize it, so the copy buttons and the menu
  // are hidden.
  const isArranging = useStore(scratchPaneProvider, ({ mode }) => mode === 'arrange')
  // The outer box is the container that the wide query measures, so the layout follows the width
  // of the pane and not of the screen. When narrow, the copy buttons take a full row of their own
  // below the modes and the menu. When wide, they share the row and order 1 moves the menu behind
  // them to the end.
  return (
    <Box {...clearOfMessages} sx={{ containerType: 'inline-size', borderTop: 1, borderColor: 'divider' }}>
      <Box
        // The resize corner is on the right in every language.
        style={{ paddingRight: isArranging ? resizeCorner : undefined }}
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          alignItems: 'center',
          gap: '6px 4px',
          paddingInline: 1,
          paddingBlock: '4px 8px',
        }}
      >
        <FingerModes />
        <PaneModes />
        {!isArranging && (
          <>
            <Box sx={{ marginInlineStart: 'auto', [wide]: { order: 1 } }}>
              <MoreActions />
            </Box>
            <Box sx={{ flexBasis: '100%', display: 'flex', gap: 1, [wide]: { flex: 1, marginInline: 1 } }}>
              <CopyFromMain />
              <CopyToMain />
            </Box>
          </>
        )}
      </Box>
    </Box>
  )
}

/**
 * Without a value for pressed, the button is a plain command and not a switch.
 */
interface ModeButtonProps {
  readonly action: ScratchAction
  readonly pressed?: boolean
  readonly disabled?: boolean
  readonly onClick: () => void
}

/**
 * The action picks both the icon and the text: pan, for instance, uses scratchActions.pan and the
 * key clipboard.button.pan.
 */
function ModeButton({ action, ...button }: ModeButtonProps) {
  const Icon = scratchActions[action]
  return <ToolButton icon={<Icon />} label={translateKey(`clipboard.button.${action}`)} {...button} />
}

/** Switches between moving the view and selecting beads. */
function FingerModes() {
  const selects = useStore(scratchSelectMode)
  // While the window is arranged, fingers move the window and not the view. Both modes are then
  // disabled, and pan is not shown as pressed.
  const isArranging = useStore(scratchPaneProvider, ({ mode }) => mode === 'arrange')
  return (
    <>
      <ModeButton
        action="pan"
        pressed={!selects && !isArranging}
        disabled={isArranging}
        onClick={() => setScratchSelectMode(false)}
      />
      <ModeButton
        action="select"
        pressed={selects}
        disabled={isArranging}
        onClick={() => setScratchSelectMode(true)}
      />
    </>
  )
}

/** Switches between moving the window and working on its beads. */
function PaneModes() {
  const { presentation, mode } = useStore(scratchPaneProvider)
  // A docked pane cannot be arranged, so a single button replaces the two modes and makes the pane
  // float.
  if (presentation === 'docked') return <ModeButton action="move" onClick={floatScratchPane} />
  return (
    <>
      <ModeButton action="move" pressed={mode === 'arrange'} onClick={() => setScratchPaneMode('arrange')} />
      <ModeButton action="grid" pressed={mode === 'grid'} onClick={() => setScratchPaneMode('grid')} />
    </>
  )
}

function CopyFromMain() {
  // The tooltip changes along with the button, so a disabled button explains that beads must be
  // selected first.
  const isPossible = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  return (
    <CopyButton
      action="copy_from_main"
      tooltip={isPossible ? 'clipboard.tooltip.copy_main_to_clipboard' : 'clipboard.select_main_first'}
      disabled={!isPossible}
      onClick={copyMainToScratch}
    />
  )
}

function CopyToMain() {
  // Counts selected cells, whether or not they hold beads. If all of them are empty, the button is
  // enabled and copyScratchToMain answers with a message instead of copying.
  const isPossible = useStore(scratchSelectionProvider, ({ size }) => size > 0)
  return (
    <CopyButton
      action="copy_to_main"
      tooltip={isPossible ? 'clipboard.tooltip.copy_clipboard_to_main' : 'clipboard.select_clipboard_first'}
      disabled={!isPossible}
      onClick={copyScratchToMain}
    />
  )
}

interface CopyButtonProps {
  readonly action: ScratchAction
  readonly tooltip: string
  readonly disabled: boolean
  readonly onClick: () => void
}

function CopyButton({ action, tooltip, disabled, onClick }: CopyButtonProps) {
  const Icon = scratchActions[action]
  // A disabled button sends no pointer events, so the tooltip is attached to the span around it
  // and can still appear. With describeChild the tooltip is a description, and the button keeps
  // its visible text as its name. The icon is scaled by the reading direction, so a value of -1
  // mirrors it horizontally.
  return (
    <Tooltip describeChild title={translateKey(tooltip)}>
      <Box component="span" sx={{ flex: 1, display: 'flex' }}>
        <Button
          fullWidth
          variant="contained"
          disableElevation
          disabled={disabled}
          startIcon={<Icon sx={{ scale: 'var(--reading-direction, 1) 1' }} />}
          onClick={onClick}
          sx={{ paddingInline: 1.5, lineHeight: 1.2 }}
        >
          {translateKey(`clipboard.button.${action}`)}
        </Button>
      </Box>
    </Tooltip>
  )
}

/**
 * Each inner list is one group of the menu, and each entry holds a translation key, an icon and
 * the function to run. The const assertion keeps the entries as tuples; without it, MoreActions
 * could not take them apart with the right types.
 */
const menuActions = [
  [
    ['app.save', SaveAlt, () => saveScratch(scratchSaveHost)],
    ['clipboard.button.save_new', LibraryAdd, () => saveScratchAsNew(scratchSaveHost)],
  ],
  [
    ['clipboard.menu.add_row_bottom', TableRows, () => growScratch('addRowBottom')],
    ['clipboard.menu.add_column_right', ViewColumn, () => growScratch('addColumnRight')],
  ],
  [['clipboard.menu.clear', CleaningServices, askAndClear]],
] as const

/**
 * Translates the keys while drawing, not when the module loads, so the labels follow the language
 * in use at that time. The icon button has no text, so its label serves as both tooltip and
 * accessible name.
 */
function MoreActions() {
  const label = translateKey('clipboard.tooltip.actions')
  return (
    <MenuButton
      button={(open) => (
        <Tooltip title={label}>
          <IconButton aria-label={label} aria-haspopup="menu" onClick={open}>
            <MoreVert />
          </IconButton>
        </Tooltip>
      )}
      groups={menuActions.map((group) =>
        group.map(([label, Icon, run]) => ({
          label: translateKey(label),
          icon: <Icon />,
          run,
        })),
      )}
    />
  )
}

/**
 * Empties the cells after a confirmation and keeps the grid itself, with its size and its source.
 */
async function askAndClear(): Promise<void> {
  const scratch = scratchGridProvider.getState()
  if (!scratch) return
  // Fills the placeholders of the question. A grid with 3 rows of 5 cells gives rows 3 and columns
  // 5.
  const size = { rows: rowCount(scratch.grid), columns: columnCount(scratch.grid) }
  const isAgreed = await confirm({
    title: translateKey('clipboard.clear_title'),
    text: fillPlaceholders(translateKey('clipboard.clear_message'), size),
    action: translateKey('clipboard.clear_button'),
    danger: true,
  })
  // Nothing has been changed up to this point, so refusing leaves both beads and selection as they
  // were.
  if (!isAgreed) return
  clearScratchCells()
  // A selection left on the emptied cells would keep the button for copying to the main grid
  // enabled with nothing to copy.
  clearScratchSelection()
  showSuccessMessage(translateKey('clipboard.cleared'))
}
