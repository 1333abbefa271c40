/*
 * Lets the user choose what a scratch grid starts with: a blank piece, a stored design or a
 * suggested one. The choices appear in a bottom sheet, and each listed source reports whether it
 * went ahead. Only then does the sheet close, so cancelling the size dialog leads back to the
 * choices. The suggestions are left out when no collection is configured, and they close the sheet
 * themselves.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import AddBox from '@mui/icons-material/AddBoxOutlined'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import {
  Button,
  DialogActions,
  DialogContent,
  DialogTitle,
  List,
  ListItemButton,
  ListItemIcon,
  ListItemText,
  Typography,
} from '@mui/material'
import { useState } from 'react'
import { readRemoteConfigString } from '../../services/remote-config'
import type { GridSize } from '../../stitch/templates/shaped-grids'
import { ValueWheelPicker } from '../../ui/controls/wheel-picker'
import { translateKey } from '../../ui/language/language'
import { BottomSheet } from '../../ui/messages/bottom-sheet'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { pushNamedRoute } from '../../ui/navigation'
import { staggerLayoutProvider, stitchStyleProvider } from '../state/stitch-state'
import { createBlankScratch, largestScratchSide } from './scratch-grid-store'
import { showScratchPane } from './scratch-pane'
import { SuggestedDesigns } from './suggested-designs'

/**
 * Here title and text are translation keys, translated when the sheet is drawn. The title is also
 * the React key of its row, so two sources must not share one.
 */
interface ScratchSource {
  readonly icon: SvgIconComponent
  readonly title: string
  readonly text: string
  /** Returns false when the user has cancelled. */
  readonly choose: () => Promise<boolean>
}

/** The possible starting contents of a scratch grid. */
const sources: readonly ScratchSource[] = [
  {
    icon: AddBox,
    title: 'clipboard.new_blank',
    text: 'clipboard.choose_dimensions',
    choose: createBlank,
  },
  {
    icon: FolderSpecial,
    title: 'clipboard.choose_from_designs',
    text: 'clipboard.open_saved_design',
    // Does not wait for a design to be picked: it opens the picker's route and returns true at
    // once, so the sheet closes.
    choose: async () => {
      pushNamedRoute('designPicker', { query: { origin: 'home', mode: 'clipboard' } })
      return true
    },
  },
]

/**
 * Links the heading to the sheet as its accessible name, so it must be unique on the page.
 */
const titleId = 'scratch-source-title'

/**
 * Opens the sheet and passes its close function on to the suggestions and the rows.
 */
export function openScratchSources(): Promise<void> {
  return openDialog<void>((close) => (
    <BottomSheet labelledBy={titleId} maxWidth={600} onClose={() => close()}>
      <Typography id={titleId} component="h2" sx={{ paddingInline: 3, fontSize: 20, fontWeight: 700 }}>
        {translateKey('clipboard.pick_source_title')}
      </Typography>
      {readRemoteConfigString('clipboard_collection_id') && <SuggestedDesigns onChosen={close} />}
      <List sx={{ paddingBottom: 'calc(24px + env(safe-area-inset-bottom))' }}>
        {sources.map(({ icon: Icon, title, text, choose }) => (
          <ListItemButton
            key={title}
            component="button"
            onClick={async () => (await choose()) && close()}
            sx={{ width: '100%', paddingInline: 3, textAlign: 'left' }}
          >
            <ListItemIcon sx={{ color: 'primary.main' }}>
              <Icon />
            </ListItemIcon>
            <ListItemText primary={translateKey(title)} secondary={translateKey(text)} />
          </ListItemButton>
        ))}
      </List>
    </BottomSheet>
  ))
}

/**
 * Must remain a function declaration, because the list of sources above refers to it while the
 * module is still loading.
 */
async function createBlank(): Promise<boolean> {
  const size = await openDialog<GridSize>((close) => <SizeDialog onClose={close} />)
  // No size means that the dialog was cancelled or dismissed. False keeps the sheet open for
  // another choice.
  if (!size) return false
  const { rows, columns } = size
  // The blank piece takes the stitch and layout of the open design. A scratch with another stitch
  // would be discarded by restoreScratchSession on the next visit.
  createBlankScratch(rows, columns, stitchStyleProvider.getState(), staggerLayoutProvider.getState())
  showScratchPane()
  return true
}

const sizeTitleId = 'scratch-size-title'

/**
 * Calls onClose with a size only from the create button; cancelling or dismissing passes nothing,
 * which createBlank reads as a refusal.
 */
function SizeDialog({ onClose }: { onClose: (size?: GridSize) => void }) {
  // Holds both sides in one object, and each wheel replaces just its own. From 20 by 20, turning
  // the columns to 8 gives 20 rows and 8 columns. The wheels keep each side between 1 and
  // largestScratchSide.
  const [size, setSize] = useState<GridSize>({ rows: 20, columns: 20 })
  return (
    <Dialog onClose={() => onClose()} aria-labelledby={sizeTitleId}>
      <DialogTitle id={sizeTitleId}>{translateKey('clipboard.dimensions_title')}</DialogTitle>
      <DialogContent sx={{ display: 'flex', justifyContent: 'center', gap: 3 }}>
        {(['rows', 'columns'] as const).map((side) => (
          <ValueWheelPicker
            key={side}
            caption={translateKey(`clipboard.${side}`)}
            min={1}
            max={largestScratchSide}
            step={1}
            showAsInteger
            value={size[side]}
            onChanged={(count) => setSize((before) => ({ ...before, [side]: count }))}
          />
        ))}
      </DialogContent>
      <DialogActions>
        <Button onClick={() => onClose()}>{translateKey('app.cancel')}</Button>
        <Button variant="contained" onClick={() => onClose(size)}>
          {translateKey('app.create')}
        </Button>
      </DialogActions>
    </Dialog>
  )
}
