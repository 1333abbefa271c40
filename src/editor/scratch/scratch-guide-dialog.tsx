/*
 * Opens a dialog that lists short help entries about the scratch grid, each with an icon, a title
 * and a body. The entries come from one table, whose keys also form the translation keys, so the
 * list on screen follows the table directly. The cross, the button at the bottom and the dialog's
 * own `onClose` share one `close` callback and pass it no result.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import AspectRatio from '@mui/icons-material/AspectRatio'
import CleaningServices from '@mui/icons-material/CleaningServicesOutlined'
import Close from '@mui/icons-material/Close'
import SaveAlt from '@mui/icons-material/SaveAlt'
import TouchApp from '@mui/icons-material/TouchAppOutlined'
import {
  Button,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
  List,
  ListItem,
  ListItemIcon,
  ListItemText,
} from '@mui/material'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { scratchActions } from './scratch-actions'

/**
 * These values are icon components. `ActionChip` in the hint draws from the same table, so an
 * action has the same icon in both places.
 */
const { move, grid, select, copy_from_main, copy_to_main } = scratchActions

/**
 * The order here is the order on screen, since `Object.entries` keeps the insertion order of such
 * keys. A new key needs two texts: `drag`, for example, reads `clipboard.help.drag_title` and
 * `clipboard.help.drag_body`.
 */
const chapters: Readonly<Record<string, SvgIconComponent>> = {
  move,
  grid,
  select,
  drag: TouchApp,
  copy_from_main,
  copy_to_main,
  save: SaveAlt,
  resize: AspectRatio,
  clear: CleaningServices,
}

const titleId = 'scratch-guide-title'

/** Explains the purpose and use of the scratch grid. */
export function openScratchGuide(): Promise<void> {
  // The arrow functions around `close` keep the click event from being passed on as a result. The
  // title's inline-end padding leaves room for the cross, which is positioned absolutely over the
  // same corner in either reading direction.
  return openDialog<void>((close) => (
    <Dialog maxWidth="sm" onClose={() => close()} aria-labelledby={titleId}>
      <DialogTitle id={titleId} sx={{ paddingInlineEnd: 8 }}>
        {translateKey('clipboard.guide_title')}
      </DialogTitle>
      <IconButton
        aria-label={translateKey('clipboard.tooltip.close')}
        onClick={() => close()}
        sx={{ position: 'absolute', top: 12, insetInlineEnd: 12 }}
      >
        <Close />
      </IconButton>
      <DialogContent>
        <List disablePadding>
          {Object.entries(chapters).map(([name, Icon]) => (
            <ListItem key={name} disableGutters sx={{ alignItems: 'start' }}>
              <ListItemIcon sx={{ minWidth: 44, marginTop: '6px', color: 'primary.main' }}>
                <Icon />
              </ListItemIcon>
              <ListItemText
                primary={translateKey(`clipboard.help.${name}_title`)}
                secondary={translateKey(`clipboard.help.${name}_body`)}
                slotProps={{ primary: { sx: { fontWeight: 600 } } }}
              />
            </ListItem>
          ))}
        </List>
      </DialogContent>
      <DialogActions>
        <Button variant="contained" onClick={() => close()}>
          {translateKey('clipboard.done')}
        </Button>
      </DialogActions>
    </Dialog>
  ))
}
