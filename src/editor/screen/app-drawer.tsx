/*
 * Shows a side drawer as a dialog, with one row for each action on the whole design. Rows that
 * lead elsewhere start the closing first and then run their action, while the stitch changer and
 * the clearing of the pattern keep the drawer open until they have succeeded. Closing has two
 * stages: the open flag turns false and starts the slide out, and the end of that transition ends
 * the dialog. The promise of openAppDrawer follows the second stage, so whoever awaits it
 * continues after the drawer has left the screen.
 */
import AddBox from '@mui/icons-material/AddBoxOutlined'
import ArrowBack from '@mui/icons-material/ArrowBack'
import CleaningServices from '@mui/icons-material/CleaningServicesOutlined'
import ExpandMore from '@mui/icons-material/ExpandMore'
import FileUpload from '@mui/icons-material/FileUploadOutlined'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import Inventory from '@mui/icons-material/Inventory2Outlined'
import SaveAlt from '@mui/icons-material/SaveAlt'
import Tune from '@mui/icons-material/Tune'
import { Box, Collapse, Divider, ListItemButton, ListItemIcon, ListItemText } from '@mui/material'
import { type ReactNode, useState } from 'react'
import { CloudSyncTile } from '../../account/sync/cloud-sync-tile'
import { importDesignFile } from '../../library/import-design-file'
import { openSaveDesignDialog } from '../../library/saving/save-design-dialog'
import { openNewDesignDialog } from '../../new-design/new-design-dialog'
import { pickFile } from '../../platform/device/pick-file'
import { translateKey } from '../../ui/language/language'
import { openDialog } from '../../ui/messages/dialogs'
import { Drawer } from '../../ui/messages/drawer'
import { showMessage } from '../../ui/messages/messages'
import { pushNamedRoute, returnToLocation, routePaths } from '../../ui/navigation'
import { askToClearPattern } from './pattern-questions'
import { StitchChanger } from './stitch-changer'

/** Opens the drawer with the actions for the whole design and the way back to the designers page. */
export async function openAppDrawer(): Promise<void> {
  await openDialog((close) => <AppDrawer onClosed={() => close()} />)
}

/**
 * Starts open, since it is mounted only when the drawer has to appear. It never removes itself:
 * onClosed does that, called by the transition when the drawer is fully out.
 */
function AppDrawer({ onClosed }: { onClosed: () => void }) {
  const [isOpen, setOpen] = useState(true)
  // The changer is unmounted when its row is collapsed, so what it holds in its own state starts
  // afresh at the next expansion.
  const [isChanging, setChanging] = useState(false)
  // Only starts the slide out. Calling onClosed here would take the drawer away without its
  // transition.
  const close = () => setOpen(false)
  // Builds a tap handler, so nothing runs while the rows are drawn. The action starts while the
  // drawer is still sliding out, and its result is ignored, so a promise from it is not awaited.
  const closeAnd = (action: () => unknown) => () => {
    close()
    action()
  }
  return (
    <Drawer
      open={isOpen}
      onClose={close}
      slotProps={{
        paper: {
          'aria-label': translateKey('drawer.menu'),
          sx: { width: 'min(360px, 88vw)', backgroundImage: 'none', '& > *': { flexShrink: 0 } },
        },
        transition: { onExited: onClosed },
      }}
    >
      <BackToDesigners
        onTap={closeAnd(() => setTimeout(() => returnToLocation(routePaths['/designers']), 300))}
      />
      <DrawerRow
        icon={<Tune />}
        title={translateKey('drawer.change_stitch_preserve_pattern')}
        isExpanded={isChanging}
        onTap={() => setChanging(!isChanging)}
      />
      <Collapse in={isChanging} unmountOnExit>
        <StitchChanger onDone={close} />
      </Collapse>
      <Divider />
      <DrawerRow
        icon={<AddBox />}
        title={translateKey('drawer.new_grid.title')}
        text={translateKey('drawer.new_grid.subtitle_2')}
        onTap={closeAnd(openNewDesignDialog)}
      />
      <Divider />
      <DrawerRow
        icon={<SaveAlt />}
        title={translateKey('drawer.save_design')}
        onTap={closeAnd(openSaveDesignDialog)}
      />
      <Divider />
      <DrawerRow
        icon={<FolderSpecial />}
        title={translateKey('drawer.load_design')}
        onTap={closeAnd(() => pushNamedRoute('designPicker', { query: { origin: 'home' } }))}
      />
      <Divider />
      <DrawerRow
        icon={<Inventory />}
        title={translateKey('drawer.bead_inventory')}
        text={translateKey('drawer.bead_inventory_subtitle')}
        onTap={closeAnd(() => pushNamedRoute('inventory'))}
      />
      <Divider />
      {import.meta.env.DEV && (
        <DrawerRow
          icon={<FileUpload />}
          title="Import Design from File"
          text="Load a .json design file (Debug only)"
          onTap={closeAnd(pickDesignFile)}
        />
      )}
      <DrawerRow
        icon={<CleaningServices />}
        title={translateKey('drawer.clear_pattern.title')}
        text={translateKey('drawer.clear_pattern.subtitle')}
        onTap={async () => {
          // The question is asked with the drawer still open, so a refusal brings the user back to
          // the same rows.
          if (await askToClearPattern()) close()
        }}
      />
      <Divider />
      <CloudSyncTile />
    </Drawer>
  )
}

/**
 * Reached only from the row that development builds show. When no file is picked, nothing happens;
 * otherwise the import gets showMessage as its way to report to the user.
 */
async function pickDesignFile(): Promise<void> {
  const file = await pickFile(['json', 'fennick'])
  if (file) await importDesignFile(file, { showMessage })
}

/**
 * The row lies at the top edge of the screen, so its padding is 8px plus the safe area inset,
 * which keeps the text clear of a notch and adds nothing where there is no inset. The arrow is
 * scaled by the reading direction variable and stays unmirrored when that is not set.
 */
function BackToDesigners({ onTap }: { onTap: () => void }) {
  return (
    <Box sx={{ backgroundColor: 'primary.main', color: 'primary.contrastText' }}>
      <ListItemButton
        onClick={onTap}
        sx={{ minHeight: 56, paddingTop: 'calc(8px + env(safe-area-inset-top))' }}
      >
        <ListItemIcon sx={{ color: 'inherit' }}>
          <ArrowBack sx={{ scale: 'var(--reading-direction, 1) 1' }} />
        </ListItemIcon>
        <ListItemText primary={translateKey('app.back_to_designers')} />
      </ListItemButton>
    </Box>
  )
}

interface DrawerRowProps {
  readonly icon: ReactNode
  readonly title: string
  /**
   * Second line under the title, left out when the title is enough.
   */
  readonly text?: string
  /** Only for a row that expands. */
  readonly isExpanded?: boolean
  readonly onTap: () => void
}

/**
 * An undefined isExpanded differs from false: undefined draws no arrow and sets no aria-expanded
 * attribute, whereas false draws the arrow unturned and tells assistive technology that the row is
 * collapsed. Passing false to a plain row would therefore announce it as one that expands.
 */
function DrawerRow({ icon, title, text, isExpanded, onTap }: DrawerRowProps) {
  return (
    <ListItemButton aria-expanded={isExpanded} onClick={onTap} sx={{ flexGrow: 0, minHeight: 56 }}>
      <ListItemIcon>{icon}</ListItemIcon>
      <ListItemText primary={title} secondary={text} />
      {isExpanded !== undefined && (
        <ExpandMore sx={{ rotate: isExpanded ? '180deg' : '0deg', transition: 'rotate 150ms' }} />
      )}
    </ListItemButton>
  )
}
