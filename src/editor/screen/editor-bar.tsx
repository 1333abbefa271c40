/*
 * Draws the bar at the top of the editor and connects each button to a page or a dialog. Pages are
 * opened by route name, and the two previews first check that the grid has columns. Dialogs are
 * imported when their button is tapped, and each opener waits until its dialog is done, so that
 * oneDialogAtATime covers the whole time it is open. The bar holds no state of its own.
 */
import AppShortcut from '@mui/icons-material/AppShortcutOutlined'
import Diamond from '@mui/icons-material/DiamondOutlined'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import Menu from '@mui/icons-material/Menu'
import PictureAsPdf from '@mui/icons-material/PictureAsPdfOutlined'
import SaveAlt from '@mui/icons-material/SaveAlt'
import Settings from '@mui/icons-material/SettingsOutlined'
import { assetAddress } from '../../platform/assets'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { showErrorMessage } from '../../ui/messages/messages'
import { pushNamedRoute } from '../../ui/navigation'
import { openGridSize } from '../state/grid-store'
import styles from './editor-bar.module.css'

/** The actions for the whole design: save, open, preview and export. Also opens the menu, the help and the settings. */
export function EditorBar() {
  // The name is fixed to left to right, so the logo stays before the word in languages that read
  // the other way. The logo has an empty alt text because the word beside it already says the
  // name.
  return (
    <header className={styles.bar}>
      <IconPress
        icon={<Menu />}
        label={translateKey('drawer.menu')}
        aria-haspopup="dialog"
        onClick={openDrawer}
      />
      <IconPress icon={<HelpOutline />} label="Help" aria-haspopup="dialog" onClick={showHints} />
      <div dir="ltr" className={styles.name}>
        <img src={assetAddress('assets/vector_logo_needle.png')} alt="" height={24} />
        <span className={styles.word}>Orvane®</span>
      </div>
      <IconPress icon={<SaveAlt />} label={translateKey('drawer.save_design')} onClick={saveDesign} />
      <IconPress
        icon={<FolderSpecial />}
        label={translateKey('drawer.load_design')}
        onClick={() => pushNamedRoute('designPicker', { query: { origin: 'home' } })}
      />
      <IconPress
        icon={<AppShortcut />}
        label={translateKey('toolbar.preview_25d')}
        onClick={() => openPreview('preview3d')}
      />
      <IconPress
        icon={<Diamond />}
        label={translateKey('toolbar.preview_3d')}
        onClick={() => openPreview('threeJSViewer')}
      />
      <IconPress
        icon={<PictureAsPdf />}
        label={translateKey('export.tooltip_export_pattern')}
        aria-haspopup="dialog"
        onClick={exportDesign}
      />
      <IconPress
        icon={<Settings />}
        label={translateKey('toolbar.settings')}
        onClick={() => pushNamedRoute('settings')}
      />
    </header>
  )
}

/**
 * Reads the size at the moment of the tap, so the bar need not follow the grid. With 12 columns
 * the page opens; with 0 columns an error message appears and the route stays the same.
 */
function openPreview(page: 'preview3d' | 'threeJSViewer'): void {
  if (openGridSize().columns > 0) pushNamedRoute(page)
  else showErrorMessage(translateKey('errors.empty_grid_preview'))
}

/**
 * Lasts until the drawer has slid out, because the promise of openAppDrawer settles only then.
 */
const openDrawer = oneDialogAtATime(async () => {
  const { openAppDrawer } = await import('./app-drawer')
  await openAppDrawer()
})

const showHints = oneDialogAtATime(async () => {
  const { showMainScreenHints } = await import('../../onboarding/hints/main-screen-hints')
  await showMainScreenHints()
})

/**
 * The import keeps the export code out of the first load of the bar, and the wait covers the
 * export as well as the loading.
 */
const exportDesign = oneDialogAtATime(async () => {
  const { exportOpenDesign } = await import('../../export/export-open-design')
  await exportOpenDesign()
})

/**
 * Goes through the same dialog as the save row of the drawer, so both ways of saving behave alike.
 */
const saveDesign = oneDialogAtATime(async () => {
  const { openSaveDesignDialog } = await import('../../library/saving/save-design-dialog')
  await openSaveDesignDialog()
})
