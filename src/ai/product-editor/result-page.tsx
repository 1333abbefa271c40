/*
 * Shows a generated picture together with what can be done next: keep it, share it, generate
 * again, start over or change the style. The picture comes in as bytes through `result`, while
 * choices and progress come from the editor state. The style strip and the buttons hand their work
 * to the functions of that state, and leaving the page is left to the two callbacks. Only the
 * shape of the picture and whether it is zoomed are held locally.
 */
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Check from '@mui/icons-material/Check'
import OpenInFull from '@mui/icons-material/OpenInFull'
import Refresh from '@mui/icons-material/Refresh'
import Share from '@mui/icons-material/Share'
import { CircularProgress } from '@mui/material'
import { type CSSProperties, useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { classes, Press } from '../../ui/controls/press'
import { useFlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { clearOfMessages } from '../../ui/messages/message-place'
import { usePictureAddress } from '../../ui/pictures/use-picture-address'
import { ZoomViewer } from '../../ui/pictures/zoom-viewer'
import { useStore } from '../../ui/use-store'
import { hardwareName, sceneName } from './choice-names'
import { HardwarePicture } from './choice-pictures'
import { QuickChangeTile } from './option-tiles'
import { accessoryOptions, aiSceneStyles, needsAccessorySelection } from './product-choices'
import {
  changeChoices,
  generateProductImage,
  type ProductEditor,
  saveResult,
  selectScene,
  shareResult,
} from './product-editor-state'
import styles from './result-page.module.css'
import { SceneDrawing } from './scene-drawing'

interface ResultPageProps {
  readonly editor: ProductEditor
  /**
   * The bytes of the picture. `usePictureAddress` turns them into the address that both images and
   * the zoom viewer use.
   */
  readonly result: Uint8Array<ArrayBuffer>
  readonly onStartOver: () => void
  readonly onClose: () => void
}

export function ResultPage({ editor, result, onStartOver, onClose }: ResultPageProps) {
  // The two flags are separate: generating disables only the button for another picture, sharing
  // only the share button. The current result can still be kept or shared while the next one is
  // being made.
  const { isGenerating, isSharing } = useStore(editor)
  const { host } = useFlowHost()
  // `askForTap` comes after the spread, so it replaces a function of that name in `host`.
  const share = () =>
    shareResult(editor, {
      ...host,
      // Browsers allow web sharing only shortly after a user gesture. The dialogue offers a fresh
      // tap for the case that the first one is too old.
      askForTap: () =>
        confirm({
          title: translateKey('ai_editor.your_result'),
          text: translateKey('export.ready_to_share'),
          action: translateKey('export.action_share'),
        }),
    })
  // The order matters: the result is handed over before `onClose` can take the page away. Nothing
  // is awaited, so the page does not stay open for work that `saveResult` may still have running.
  const keep = () => {
    saveResult(editor)
    onClose()
  }
  // Buttons that show just an icon need an `aria-label`. The one for another picture has visible
  // text while idle, so its label is set only during generation, when a spinner replaces that
  // text.
  return (
    <div className={styles.page}>
      <ResultPicture result={result} />
      <div className={styles.panel} {...clearOfMessages}>
        <QuickStyleStrip editor={editor} />
        <div className={styles.actions}>
          <Press
            aria-label={translateKey('ai_editor.use_image')}
            hint={translateKey('ai_editor.use_image')}
            className={classes(styles.action, styles.keep)}
            onClick={keep}
          >
            <Check />
          </Press>
          <Press
            className={classes(styles.action, styles.again)}
            disabled={isGenerating}
            aria-label={isGenerating ? translateKey('ai_editor.generating') : undefined}
            onClick={() => generateProductImage(editor)}
          >
            {isGenerating ? (
              <CircularProgress size={20} thickness={5} color="inherit" />
            ) : (
              <>
                <AutoAwesome />
                {translateKey('ai_editor.regenerate')}
              </>
            )}
          </Press>
          <Press
            aria-label={translateKey('ai_editor.share')}
            hint={translateKey('ai_editor.share')}
            className={classes(styles.action, styles.share)}
            disabled={isSharing}
            onClick={share}
          >
            {isSharing ? (
              <>
                <CircularProgress size={16} thickness={5} color="inherit" />
                {translateKey('ai_editor.saving')}
              </>
            ) : (
              <Share />
            )}
          </Press>
        </div>
        <Press className={styles.startOver} onClick={onStartOver}>
          <Refresh />
          {translateKey('ai_editor.start_over')}
        </Press>
      </div>
    </div>
  )
}

/** The result covers most of the space. A blurred copy of it fills the rest. */
function ResultPicture({ result }: Pick<ResultPageProps, 'result'>) {
  // May still be empty, so the images and the zoom viewer are drawn only once there is an address.
  const address = usePictureAddress(result)
  // Width divided by height, passed to the styles as `--shape`. It starts as a square, the format
  // the prompt asks for, and is corrected once the picture has loaded: 1200 by 800 pixels would
  // give 1.5.
  const [shape, setShape] = useState(1)
  const [isZoomed, setZoomed] = useState(false)
  // Names the button and the zoom viewer. The images inside the button have an empty `alt`, so a
  // screen reader does not announce the picture again.
  const name = translateKey('ai_editor.your_result')
  return (
    <>
      <Press
        aria-label={name}
        className={styles.room}
        style={{ '--shape': shape } as CSSProperties}
        onClick={() => setZoomed(true)}
      >
        {address && (
          <>
            <img src={address} alt="" className={styles.around} draggable={false} />
            <img
              src={address}
              alt=""
              className={styles.picture}
              draggable={false}
              onLoad={({ currentTarget: picture }) => setShape(picture.naturalWidth / picture.naturalHeight)}
            />
          </>
        )}
        <span className={styles.brand}>
          <img src={assetAddress('assets/vector_logo_needle.png')} alt="" height={20} />
          Orvane
        </span>
        <span className={styles.hint}>
          <OpenInFull />
          {translateKey('ai_image.tap_to_view')}
        </span>
      </Press>
      {isZoomed && address && <ZoomViewer address={address} alt={name} onClose={() => setZoomed(false)} />}
    </>
  )
}

/**
 * Serves as the `ref` of the strip. Because it is defined outside the component, React sees the
 * same function on each render and calls it only when the strip appears, and with null when it
 * goes. An inline function would run after every render and pull the strip back while the user is
 * scrolling.
 */
function scrollToSelected(strip: HTMLElement | null): void {
  // Takes the first pressed tile. Scenes come before hardware, so the selected scene is the one
  // brought to the centre. This relies on the tiles exposing their selection as `aria-pressed`;
  // without a match nothing scrolls.
  const chosen = strip?.querySelector('[aria-pressed="true"]')
  chosen?.scrollIntoView({ inline: 'center', block: 'nearest' })
}

/** Changes the scene and the hardware for the next picture. */
function QuickStyleStrip({ editor }: Pick<ResultPageProps, 'editor'>) {
  // Scenes are changed through `selectScene`, hardware directly through `changeChoices`. The
  // hardware tiles follow in the same strip, but only for product types that need such a choice,
  // and their options depend on the type.
  const { productType, scene: chosen, hardware: added } = useStore(editor, (state) => state.choices)
  return (
    <>
      <h2 className={styles.label}>{translateKey('ai_editor.quick_style_change')}</h2>
      <div className={styles.strip} ref={scrollToSelected}>
        {aiSceneStyles.map((scene) => (
          <QuickChangeTile
            key={scene}
            name={sceneName(scene)}
            isSelected={scene === chosen}
            onSelect={() => selectScene(editor, scene)}
          >
            <SceneDrawing scene={scene} />
          </QuickChangeTile>
        ))}
        {needsAccessorySelection(productType) &&
          accessoryOptions(productType).map((hardware) => (
            <QuickChangeTile
              key={hardware}
              name={hardwareName(hardware)}
              isWide
              isSelected={hardware === added}
              onSelect={() => changeChoices(editor, { hardware })}
            >
              <HardwarePicture hardware={hardware} />
            </QuickChangeTile>
          ))}
      </div>
    </>
  )
}
