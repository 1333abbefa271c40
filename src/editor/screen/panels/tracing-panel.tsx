/*
 * Controls a photograph that is traced with beads: its layer, lock, opacity, stretching,
 * replacement and removal. The settings live in `tracingImageProvider`; the controls read them
 * from there and write changes straight back, with no draft in between. Work on the image itself
 * is left to modules that are imported at the first click. The opacity sliders take the place of
 * the buttons until Done is pressed.
 */
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import AspectRatio from '@mui/icons-material/AspectRatio'
import AutoFixHigh from '@mui/icons-material/AutoFixHigh'
import Cancel from '@mui/icons-material/CancelOutlined'
import FlipToBack from '@mui/icons-material/FlipToBack'
import FlipToFront from '@mui/icons-material/FlipToFront'
import GridOn from '@mui/icons-material/GridOn'
import Opacity from '@mui/icons-material/OpacityOutlined'
import OpenWith from '@mui/icons-material/OpenWith'
import Shortcut from '@mui/icons-material/Shortcut'
import Tune from '@mui/icons-material/Tune'
import { Button, Slider } from '@mui/material'
import { useState } from 'react'
import { Press } from '../../../ui/controls/press'
import { translateKey } from '../../../ui/language/language'
import { oneDialogAtATime } from '../../../ui/messages/dialogs'
import { useStore } from '../../../ui/use-store'
import { setTracingImageLocked, toggleGridOpacity, tracingImageProvider } from '../../state/tracing-image'
import { PanelTool, ToolRow } from './panel-tool'
import styles from './tracing-panel.module.css'

/** Loaded on demand, because most people never trace a photograph. */
const entries = () => import('../../../image-import/photo-entries')

/**
 * Each call goes through `entries()`, but the browser loads the module just once; later imports
 * resolve to the same module.
 */
export const loadPhotograph = async () => (await entries()).loadTracingImage()
export const removePhotograph = async () => (await entries()).removeTracingImage()

/**
 * The import stands inside the wrapped function, so the time spent loading belongs to the call
 * that `oneDialogAtATime` handles, and not just the dialog itself.
 */
const transferPhotograph = oneDialogAtATime(async () => {
  const { transferTracingImage } = await import('../../../image-import/transfer-preview-dialog')
  await transferTracingImage()
})

/** The controls of the tracing photograph, shown while no tool is active. */
export function TracingPanel() {
  const { isVisible, imageBytes, isOnTop, gridOpacity, stretchX, stretchY } = useStore(tracingImageProvider)
  // Kept here and not in the store, so it is lost when a tool's panel replaces this one. It
  // survives while the photograph is merely hidden, because the component then stays mounted and
  // returns null.
  const [showsOpacity, setShowsOpacity] = useState(false)
  // This return and the next must stay below the hooks, which React needs to run in the same order
  // at each render.
  if (!isVisible || !imageBytes) return null
  if (showsOpacity) return <OpacityControls onDone={() => setShowsOpacity(false)} />
  // Builds the props that each button spreads: `tool('peek')` gives the label for the key
  // `toolbar.peek`.
  const tool = (name: string) => ({ label: translateKey(`toolbar.${name}`) })
  // Peek looks pressed at any grid opacity below 1, whether its own click or the slider caused it.
  // Stretch is emphasized as soon as one of the two factors differs from 1.
  return (
    <ToolRow gap={2}>
      <LockMoveToggle />
      <PanelTool icon={<Opacity />} {...tool('peek')} pressed={gridOpacity < 1} onClick={toggleGridOpacity} />
      <PanelTool icon={<Tune />} {...tool('opacity')} onClick={() => setShowsOpacity(true)} />
      <PanelTool
        icon={isOnTop ? <FlipToBack /> : <FlipToFront />}
        {...tool('layer')}
        pressed={isOnTop}
        onClick={() => tracingImageProvider.setState({ isOnTop: !isOnTop })}
      />
      <PanelTool
        icon={<AspectRatio />}
        {...tool('stretch')}
        isEmphasized={stretchX !== 1 || stretchY !== 1}
        onClick={() => tracingImageProvider.setState({ stretchMode: 'vertical' })}
      />
      <PanelTool
        icon={<Shortcut style={{ rotate: '180deg' }} />}
        {...tool('transfer')}
        onClick={transferPhotograph}
      />
      <PanelTool
        icon={<AutoFixHigh />}
        {...tool('edit_image')}
        onClick={async () => (await entries()).editTracingImage()}
      />
      <PanelTool icon={<AddPhotoAlternate />} {...tool('replace')} onClick={loadPhotograph} />
      <PanelTool icon={<Cancel />} {...tool('remove')} onClick={removePhotograph} />
    </ToolRow>
  )
}

/** Whether touch moves the photograph or edits the grid. A tap anywhere on the control switches it. */
function LockMoveToggle() {
  const isLocked = useStore(tracingImageProvider, (tracing) => tracing.isLocked)
  // The name stays fixed and `aria-checked` carries the state, as a switch needs for screen
  // readers. The hint does change: it names the mode that is active now.
  return (
    <Press
      role="switch"
      aria-checked={isLocked}
      aria-label="Lock to Grid"
      hint={isLocked ? 'Lock to Grid' : 'Move Image'}
      className={styles.toggle}
      onClick={() => setTracingImageLocked(!isLocked)}
    >
      <OpenWith />
      <GridOn />
    </Press>
  )
}

/** At the lower edge, so that the photograph stays visible while its opacity changes. */
function OpacityControls({ onDone }: { readonly onDone: () => void }) {
  // Each slider movement is stored at once. Done therefore just brings the buttons back, and there
  // is nothing to apply or cancel.
  const { opacity, gridOpacity } = useStore(tracingImageProvider)
  return (
    <section className={styles.opacity} aria-label="Opacity Controls">
      <h2>Opacity Controls</h2>
      <Button onClick={onDone}>Done</Button>
      <OpacitySlider
        name="Image Opacity"
        value={opacity}
        onChange={(value) => tracingImageProvider.setState({ opacity: value })}
      />
      <OpacitySlider
        name="Grid Opacity"
        value={gridOpacity}
        onChange={(value) => tracingImageProvider.setState({ gridOpacity: value })}
      />
    </section>
  )
}

interface OpacitySliderProps {
  readonly name: string
  /**
   * A fraction from 0 to 1, displayed as a percentage.
   */
  readonly value: number
  readonly onChange: (value: number) => void
}

/**
 * Rounding hides floating-point remainders: 100 * 0.29 is 28.999999999999996 and is displayed as
 * 29%. The cast holds because the slider gets a single value, and would give an array only for a
 * range.
 */
function OpacitySlider({ name, value, onChange }: OpacitySliderProps) {
  return (
    <div className={styles.slider}>
      <span>{name}</span>
      <Slider
        aria-label={name}
        min={0}
        max={1}
        step={0.01}
        value={value}
        onChange={(_, next) => onChange(next as number)}
      />
      <output>{Math.round(100 * value)}%</output>
    </div>
  )
}
