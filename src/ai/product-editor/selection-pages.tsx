/*
 * Draws three pages of choices for the product editor: the type of piece with its source picture,
 * the scene, and the added hardware. The editor's store is the shared state: the pages read their
 * part of it through useStore and write back through functions of the editor state, so a tap on a
 * tile changes the store and the new value returns as the selected tile. None of them moves to
 * another page. The source picture alone keeps local state, for an image that the browser cannot
 * show.
 */
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import ErrorOutline from '@mui/icons-material/ErrorOutlined'
import Image from '@mui/icons-material/ImageOutlined'
import { TextField } from '@mui/material'
import { useState } from 'react'
import { logError } from '../../platform/log'
import { IconPress } from '../../ui/controls/icon-press'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { usePictureAddress } from '../../ui/pictures/use-picture-address'
import { useStore } from '../../ui/use-store'
import { showAiImageSourceChooser } from '../source-picture-chooser'
import { HardwareTile, ProductTypeTile, SceneTile } from './option-tiles'
import { accessoryOptions, aiProductTypes, aiSceneStyles } from './product-choices'
import {
  changeChoices,
  changeSourceImage,
  hasPicture,
  type ProductEditor,
  selectProductType,
  selectScene,
} from './product-editor-state'
import styles from './selection-pages.module.css'

interface PageProps {
  readonly editor: ProductEditor
}

/** Selects the type of piece, below its picture. */
export function ItemTypePage({ editor }: PageProps) {
  // Selecting both values from the store redraws the page when a choice changes, which opens or
  // removes the text field below as the type becomes or stops being 'other'.
  const { productType, customType } = useStore(editor, (state) => state.choices)
  // The text field writes each edit straight into the choices, so Enter has nothing to save. It
  // just takes the focus away, which closes an on-screen keyboard.
  return (
    <div className={styles.types}>
      <SourceImage editor={editor} />
      <div className={styles.typeTiles}>
        {aiProductTypes.map((type) => (
          <ProductTypeTile
            key={type}
            type={type}
            isSelected={type === productType}
            onSelect={() => selectProductType(editor, type)}
          />
        ))}
      </div>
      {productType === 'other' && (
        <TextField
          label={translateKey('ai_editor.item_type')}
          placeholder={translateKey('ai_editor.item_type_hint')}
          value={customType}
          onChange={({ target }) => changeChoices(editor, { customType: target.value })}
          slotProps={{ htmlInput: { autoCapitalize: 'words', enterKeyHint: 'done' } }}
          onKeyDown={({ key, target }) => key === 'Enter' && (target as HTMLElement).blur()}
          // The field is below the tiles and may be off the screen.
          ref={(field) => field?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })}
        />
      )}
    </div>
  )
}

/**
 * Shows one of three things: a button to choose a picture when there is none, the picture itself,
 * or an error in its place. The last two keep the button for changing the picture.
 */
function SourceImage({ editor }: PageProps) {
  const { picture } = useStore(editor, (state) => state.source)
  const isThere = useStore(editor, hasPicture)
  const isGenerating = useStore(editor, (state) => state.isGenerating)
  // This hook stays above the early return below, because React needs the same hooks in the same
  // order on every render.
  const address = usePictureAddress(picture)
  // Holds the address that failed and not a plain flag. A new picture has another address, so it
  // is tried again without a reset here.
  const [broken, setBroken] = useState<string>()
  const change = async () => {
    const chosen = await showAiImageSourceChooser()
    // Null means that the chooser was cancelled or that reading failed. The present picture then
    // stays.
    if (chosen) changeSourceImage(editor, chosen)
  }
  if (!isThere) {
    return (
      <Press className={styles.source} onClick={change}>
        <AddPhotoAlternate />
        {translateKey('ai_editor.choose_image')}
      </Press>
    )
  }
  // While the address is still undefined, neither the image nor the error is drawn, just the
  // button to change the picture.
  return (
    <div className={styles.source}>
      {address && broken !== address && (
        <img
          src={address}
          alt=""
          onError={() => {
            logError('[AI_EDITOR_V3] Error loading initial image: ', 'It cannot be read.')
            // Replaces the image with the error text on the next render, since the failed address
            // now equals the present one.
            setBroken(address)
          }}
        />
      )}
      {address && broken === address && (
        <span className={styles.broken}>
          <ErrorOutline />
          {translateKey('ai_editor.unreadable')}
        </span>
      )}
      <IconPress
        icon={<Image />}
        label={translateKey('ai_editor.change_image')}
        disabled={isGenerating}
        onClick={change}
        className={styles.change}
      />
    </div>
  )
}

export function ScenePage({ editor }: PageProps) {
  const chosen = useStore(editor, (state) => state.choices.scene)
  return (
    <div className={styles.scenes}>
      {aiSceneStyles.map((scene) => (
        <SceneTile
          key={scene}
          scene={scene}
          isSelected={scene === chosen}
          onSelect={() => selectScene(editor, scene)}
        />
      ))}
    </div>
  )
}

/** Selects the hardware that is added: hooks for earrings, chains for necklaces. */
export function AccessoryPage({ editor }: PageProps) {
  // The stored hardware is renamed to `chosen` because the loop below uses `hardware` for each
  // option.
  const { productType, hardware: chosen } = useStore(editor, (state) => state.choices)
  // The options depend on the type of piece. 'none' is the one option that gets an explaining
  // text.
  return (
    <div className={styles.hardware}>
      {accessoryOptions(productType).map((hardware) => (
        <HardwareTile
          key={hardware}
          hardware={hardware}
          details={hardware === 'none' ? translateKey('ai_editor.accessory_none_desc') : undefined}
          isSelected={hardware === chosen}
          onSelect={() => changeChoices(editor, { hardware })}
        />
      ))}
    </div>
  )
}
