/*
 * Lays out the editor's vertical tool column: a scrolling list of buttons, with undo and redo
 * beneath it. Nearly all state lives in shared stores, so a button reads its pressed look from a
 * store and its click writes back through that store or a setter from the state modules.
 * ModeButton carries this pattern for plain on/off modes, while tools whose pressed look or click
 * needs more than one flag have small components of their own. Guided weaving removes the drawing
 * tools and some of the view tools. Dialogs and heavier features are imported on click.
 */
import AbcRounded from '@mui/icons-material/AbcRounded'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import BlurOn from '@mui/icons-material/BlurOn'
import Colorize from '@mui/icons-material/Colorize'
import ContentPaste from '@mui/icons-material/ContentPaste'
import Flip from '@mui/icons-material/Flip'
import FormatColorFill from '@mui/icons-material/FormatColorFill'
import Grid4x4 from '@mui/icons-material/Grid4x4'
import HighlightAlt from '@mui/icons-material/HighlightAlt'
import PaletteIcon from '@mui/icons-material/PaletteOutlined'
import PanTool from '@mui/icons-material/PanToolOutlined'
import PhotoCamera from '@mui/icons-material/PhotoCameraOutlined'
import Repeat from '@mui/icons-material/Repeat'
import RotateRight from '@mui/icons-material/RotateRight'
import StarBorder from '@mui/icons-material/StarBorder'
import ZoomIn from '@mui/icons-material/ZoomIn'
import ZoomOut from '@mui/icons-material/ZoomOut'
import { type ReactNode, useState } from 'react'
import { passLoginGate } from '../../account/sign-in/login-gate'
import type { Store } from '../../basics/store'
import { isStarVariant } from '../../stitch/stagger-layout'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { ToolButton } from '../../ui/controls/tool-button'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import { scratchPaneVisible } from '../scratch/scratch-grid-store'
import { toggleScratchPane } from '../scratch/scratch-pane'
import {
  colorLettersProvider,
  realisticBeadStyleProvider,
  toggleRealisticBeads,
} from '../state/display-switches'
import { mirrorDirectionsProvider, mirrorModesProvider } from '../state/mirror-state'
import { paletteEditProvider, togglePaletteEdit } from '../state/palette-edit-store'
import { repeatToolProvider, toggleRepeatTool } from '../state/repeat-tool'
import { starToolbarVisibleProvider } from '../state/star-lens'
import { emptyCellLockProvider, staggerLayoutProvider, stitchStyleProvider } from '../state/stitch-state'
import {
  eyeDropperModeProvider,
  fillModeProvider,
  gridControlsOpenProvider,
  huefindModeProvider,
  mirrorToolbarOpenProvider,
  panModeProvider,
  selectModeProvider,
  setEyeDropperMode,
  setHuefindMode,
  setPanMode,
  setSelectMode,
} from '../state/tool-modes'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { zoomByStep } from '../view/view-steps'
import { gridRotationProvider, rotateGridView } from '../view/view-transform'
import styles from './tool-strip.module.css'
import { TracingTools } from './tracing-tools'
import { UndoRedoButtons } from './undo-redo-buttons'
import { WeavingTools } from './weaving-tools'

/** The tools at the side of the grid. Undo and redo are always visible below the scrolling list. */
export function EditorToolStrip() {
  // The function is passed uncalled, so React runs it as the state initializer and the answer
  // stays fixed while the strip is mounted. Calling it in the body would turn peeks to false on
  // the next render.
  const [peeks] = useState(isFirstShowing)
  // Weaving drops DrawingTools and the undo and redo buttons; ViewTools stays, because it holds
  // the button that stops weaving.
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  return (
    <div className={styles.strip}>
      <div className={styles.tools}>
        <ScrollStrip
          axis="vertical"
          arrows="beside"
          fraction={0.65}
          least={96}
          most={260}
          seconds={0.24}
          backLabel="More tools above"
          forwardLabel="More tools below"
          peeks={peeks}
        >
          <div className={styles.list}>
            {!isWeaving && <DrawingTools />}
            <ViewTools isWeaving={isWeaving} />
          </div>
        </ScrollStrip>
      </div>
      {!isWeaving && (
        <div className={styles.steps}>
          <UndoRedoButtons />
        </div>
      )}
    </div>
  )
}

/**
 * Kept at module level so that it outlives the component: a strip that is unmounted and mounted
 * again gets false, until the page is reloaded.
 */
let wasShown = false

/** True on the first call only. */
function isFirstShowing(): boolean {
  // The old value has to be read before the flag is set, otherwise even the first call would
  // return false.
  const isFirst = !wasShown
  wasShown = true
  return isFirst
}

/**
 * The zoom and pan buttons belong to this group too, so they disappear together with the painting
 * tools while weaving.
 */
function DrawingTools() {
  const style = useStore(stitchStyleProvider)
  // The layout is null when the stitch has no stagger, so the null test must come before the
  // variant is read.
  const isStar = useStore(staggerLayoutProvider, (layout) => layout !== null && isStarVariant(layout.variant))
  const isLocked = useStore(emptyCellLockProvider)
  // Triangle style hides both Repeat and Select. Repeat is hidden as well while empty cells are
  // locked, whatever the style.
  const isTriangle = style === 'triangle'
  return (
    <>
      <TracingTools />
      {isStar && (
        <ModeButton
          mode={starToolbarVisibleProvider}
          icon={<StarBorder />}
          label={translateKey('toolbar.star')}
        />
      )}
      <MirrorButton />
      <ClipboardButton />
      {!isTriangle && !isLocked && <RepeatPatternButton />}
      <ModeButton
        mode={fillModeProvider}
        icon={<FormatColorFill />}
        label={translateKey('toolbar.fill')}
        tooltip="Fill Tool (Paint Bucket)"
      />
      <EyeDropperButton />
      <ModeButton
        mode={huefindModeProvider}
        onSwitched={setHuefindMode}
        needsSignIn
        icon={<b style={{ fontSize: 16 }}>HF</b>}
        label={translateKey('toolbar.huefind')}
        tooltip="Huefind (Find Miyuki Colors)"
      />
      {!isTriangle && (
        <ModeButton
          mode={selectModeProvider}
          onSwitched={setSelectMode}
          icon={<HighlightAlt />}
          label={translateKey('toolbar.select')}
          tooltip="Toggle Selection/Move Mode"
        />
      )}
      <PaletteEditButton />
      <ToolButton
        icon={<ZoomIn />}
        tooltip={translateKey('toolbar.zoom_in')}
        onClick={() => zoomByStep('in')}
      />
      <ToolButton
        icon={<ZoomOut />}
        tooltip={translateKey('toolbar.zoom_out')}
        onClick={() => zoomByStep('out')}
      />
      <ModeButton
        mode={panModeProvider}
        onSwitched={setPanMode}
        icon={<PanTool />}
        label={translateKey('toolbar.pan')}
      />
      <ToolButton
        icon={<AutoAwesome sx={{ color: '#7b1fa2' }} />}
        label={translateKey('toolbar.ai')}
        tooltip="AI Image Editor"
        onClick={launchAiEdit}
      />
    </>
  )
}

/**
 * Shared by every render, because it is created once when the module loads and not inside
 * DrawingTools.
 */
const launchAiEdit = oneDialogAtATime(async () => {
  // The gate comes before the imports, so a user who does not pass it causes no loading.
  if (!passLoginGate()) return
  // Both modules are requested at the same time, so the wait is that of the slower one and not the
  // sum of the two.
  const [{ openAiEditorFromGridEditor }, { showAiImageSourceChooser }] = await Promise.all([
    import('../../ai/ai-entries'),
    import('../../ai/source-picture-chooser'),
  ])
  // The chooser is handed over as a function and is not called here; the AI entry decides when to
  // show it.
  await openAiEditorFromGridEditor(showAiImageSourceChooser)
})

function ViewTools({ isWeaving }: { isWeaving: boolean }) {
  // Counts quarter turns. With 3 turns the icon is rotated by 270 degrees, the tooltip says 270°
  // and the button is pressed; with 0 it is not pressed.
  const turns = useStore(gridRotationProvider)
  // Read here only for the tooltip, which names the action a click would take. The ModeButton
  // below subscribes to the same store for its pressed look.
  const showsLetters = useStore(colorLettersProvider)
  return (
    <>
      {!isWeaving && (
        <ModeButton
          mode={gridControlsOpenProvider}
          icon={<Grid4x4 />}
          label={translateKey('toolbar.resize')}
        />
      )}
      <ToolButton
        icon={<RotateRight style={{ rotate: `${turns * 90}deg` }} />}
        label={translateKey('toolbar.rotate')}
        tooltip={`Rotate Grid (${turns * 90}°)`}
        pressed={turns > 0}
        onClick={rotateGridView}
      />
      <ModeButton
        mode={realisticBeadStyleProvider}
        onSwitched={toggleRealisticBeads}
        needsSignIn
        icon={<BlurOn />}
        label={translateKey('toolbar.hq')}
        tooltip="Toggle Realistic Bead Style"
      />
      <ModeButton
        mode={colorLettersProvider}
        icon={<AbcRounded />}
        label={translateKey('toolbar.letters')}
        tooltip={showsLetters ? 'Hide Color Letters' : 'Show Color Letters'}
      />
      <WeavingTools />
      {!isWeaving && (
        <ToolButton
          icon={<PhotoCamera />}
          label={translateKey('toolbar.picture')}
          tooltip="Capture Background Screenshot"
          onClick={captureDesign}
        />
      )}
    </>
  )
}

/**
 * The screenshot code is imported on the first click; later clicks get the already loaded module.
 */
const captureDesign = oneDialogAtATime(async () => {
  const { saveBackgroundScreenshot } = await import('../../preview3d/background-screenshot')
  await saveBackgroundScreenshot()
})

interface ModeButtonProps {
  /**
   * Source of the pressed look, and also the target of the click when onSwitched is not given.
   */
  readonly mode: Store<boolean>
  /** Replaces the plain toggle, for modes that end others. */
  readonly onSwitched?: (isOn: boolean) => void
  /** Only signed-in users can switch it on; everybody can switch it off. */
  readonly needsSignIn?: boolean
  /**
   * This and the two fields below are passed on to ToolButton unchanged.
   */
  readonly icon: ReactNode
  readonly label: string
  readonly tooltip?: string
}

/**
 * The default for onSwitched refers to mode, so mode has to stay in front of it in the parameter
 * list. A mode that must end others needs its own setter here, because mode.setState changes this
 * one store and nothing else.
 */
function ModeButton({ mode, onSwitched = mode.setState, needsSignIn = false, ...look }: ModeButtonProps) {
  const isOn = useStore(mode)
  const toggle = () => {
    // The order of the tests matters: the gate is asked only when a mode that needs sign-in is
    // being switched on. If Huefind is on, isOn is already true, so onSwitched(false) runs without
    // the gate.
    if (isOn || !needsSignIn || passLoginGate()) onSwitched(!isOn)
  }
  return <ToolButton {...look} pressed={isOn} onClick={toggle} />
}

/** Highlighted while edits are mirrored, even when the panel is closed. */
function MirrorButton() {
  // The click opens or closes the panel, but the pressed look comes from these two sets. One
  // direction and no modes gives 1 + 0 > 0, so the button stays pressed after the panel is closed.
  const directions = useStore(mirrorDirectionsProvider)
  const modes = useStore(mirrorModesProvider)
  return (
    <ToolButton
      icon={<Flip style={{ rotate: '90deg' }} />}
      label={translateKey('toolbar.mirror')}
      pressed={directions.size + modes.size > 0}
      onClick={() => mirrorToolbarOpenProvider.setState((isOpen) => !isOpen, true)}
    />
  )
}

/**
 * A click first tries to toggle the pane. Only when toggleScratchPane returns a falsy value does
 * the source sheet open instead.
 */
function ClipboardButton() {
  const isOpen = useStore(scratchPaneVisible)
  return (
    <ToolButton
      icon={<ContentPaste />}
      label={translateKey('toolbar.clipboard')}
      tooltip={translateKey('clipboard.title')}
      pressed={isOpen}
      onClick={() => toggleScratchPane() || chooseScratchSource()}
    />
  )
}

/**
 * Runs as the fallback of the clipboard button, and imports the sheet only at that moment.
 */
const chooseScratchSource = oneDialogAtATime(async () => {
  const { openScratchSources } = await import('../scratch/scratch-source-sheet')
  await openScratchSources()
})

/**
 * The pressed look follows the selecting phase of the repeat tool, while the click leaves the
 * whole decision to toggleRepeatTool.
 */
function RepeatPatternButton() {
  const isOn = useStore(repeatToolProvider, ({ repeatSelecting }) => repeatSelecting)
  return (
    <ToolButton
      icon={<Repeat />}
      label={translateKey('toolbar.repeat')}
      tooltip="Repeat Pattern"
      pressed={isOn}
      onClick={toggleRepeatTool}
    />
  )
}

function EyeDropperButton() {
  const picks = useStore(eyeDropperModeProvider)
  const findsHues = useStore(huefindModeProvider)
  // Huefind switches the eye dropper on as well, so picks alone would light both buttons. While
  // Huefind is on, isOn is false here, and a click therefore calls setEyeDropperMode(true), which
  // moves to plain colour picking instead of switching everything off.
  const isOn = picks && !findsHues
  return (
    <ToolButton
      icon={<Colorize />}
      label={translateKey('toolbar.picker')}
      tooltip="Eye Dropper (Pick Color)"
      pressed={isOn}
      onClick={() => setEyeDropperMode(!isOn)}
    />
  )
}

function PaletteEditButton() {
  // When editing is active, the click skips the login gate, so a user who has since signed out can
  // still close it.
  const isOn = useStore(paletteEditProvider, ({ active }) => active)
  return (
    <ToolButton
      icon={<PaletteIcon />}
      label={translateKey('toolbar.palette')}
      tooltip="Swatchwell™"
      pressed={isOn}
      onClick={() => (isOn || passLoginGate()) && togglePaletteEdit()}
    />
  )
}
