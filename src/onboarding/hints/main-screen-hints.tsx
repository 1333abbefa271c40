/*
 * Puts together the pages of the editor's tour and opens them in the hints dialog, either on
 * request or once per user. The list is built anew for each opening, so it follows the remote
 * configuration of that moment. Its order is the order of the pages.
 */
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import AppShortcut from '@mui/icons-material/AppShortcutOutlined'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Diamond from '@mui/icons-material/DiamondOutlined'
import type { ReactNode } from 'react'
import { readRemoteConfigString } from '../../services/remote-config'
import { swatches } from '../../ui/swatches'
import { FeatureCard } from './feature-card'
import type { HintItem } from './hint-item'
import {
  addColorsIllustration,
  clearPaletteIllustration,
  eraserIllustration,
  newGridIllustration,
  replaceColorIllustration,
  selectColorIllustration,
  swipePaintIllustration,
} from './hint-pictures-painting'
import {
  moreToolsIllustration,
  panZoomIllustration,
  refreshColorsIllustration,
  saveIllustration,
  undoRedoIllustration,
  weavingIllustration,
} from './hint-pictures-tools'
import { showHintsDialog, showHintsOnce } from './hints-dialog'
import { QuickStartVideoCard } from './quick-start-video-card'

/**
 * Derives both translation keys from one name: 'new_grid' gives 'hints.main.new_grid_title' and
 * 'hints.main.new_grid_desc', so both texts must exist for a new hint. The dialog uses the title
 * key as React key, so a name may occur only once.
 */
const hint = (name: string, illustration: ReactNode): HintItem => ({
  titleKey: `hints.main.${name}_title`,
  descriptionKey: `hints.main.${name}_desc`,
  illustration,
})

/** The tour of the editor. Add new features here. */
export function buildMainScreenHints(): readonly HintItem[] {
  // Without a configured video the tutorial page is left out and the tour starts with the new
  // grid.
  const video = readRemoteConfigString('tutorial_video_id')
  return [
    ...(video ? [hint('tutorial', <QuickStartVideoCard id={video} />)] : []),
    hint('new_grid', newGridIllustration()),
    hint('add_colors', addColorsIllustration()),
    hint('select_color', selectColorIllustration()),
    hint('swipe_paint', swipePaintIllustration()),
    hint('replace_color', replaceColorIllustration()),
    hint('eraser', eraserIllustration()),
    hint('clear_palette', clearPaletteIllustration()),
    hint('refresh_colors', refreshColorsIllustration()),
    hint('pan_zoom', panZoomIllustration()),
    hint('undo_redo', undoRedoIllustration()),
    hint('save', saveIllustration()),
    hint('weaving_mode', weavingIllustration()),
    hint(
      'preview_25d',
      <FeatureCard icon={AppShortcut} colour={swatches.blue[500]} picture="assets/hints/preview_2_5d.png" />,
    ),
    hint(
      'preview_3d',
      <FeatureCard icon={Diamond} colour={swatches.purple[500]} picture="assets/hints/preview_3d.png" />,
    ),
    hint(
      'photo_to_pattern',
      <FeatureCard
        icon={AddPhotoAlternate}
        colour={swatches.indigo[500]}
        picture="assets/hints/image_to_pattern.png"
      />,
    ),
    hint(
      'ai_image',
      <FeatureCard
        icon={AutoAwesome}
        colour={swatches.purple[700]}
        picture="assets/ai_categories/bracelet.jpg"
      />,
    ),
    hint('more_tools', moreToolsIllustration()),
  ]
}

/**
 * A translation key, not the text itself; the dialog translates it when it renders.
 */
const title = 'hints.main.dialog_title'

/** Shown to new users only. */
export function showMainScreenHintsOnce(isShown: () => boolean): Promise<boolean> {
  // The pages are built before the flag is checked, even if they are not shown afterwards. That
  // costs little, as they are only element descriptions until the dialog renders them.
  return showHintsOnce(isShown, title, buildMainScreenHints(), 'has_seen_main_screen_hints')
}

/**
 * Ignores the flag and leaves it unchanged, so the tour can be opened any number of times.
 */
export function showMainScreenHints(): Promise<void> {
  return showHintsDialog(title, buildMainScreenHints())
}
