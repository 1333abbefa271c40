/*
 * Shows the dialog in which a cropped photograph becomes a bead pattern, and hands the result to
 * the import goal. The settings and the patterns live in the store of the transfer object, which
 * is created before the dialog and closed after it; the controls read that store and call its
 * methods, and a new pattern reaches the preview through it. Importing first waits for a pattern
 * of the current settings and then applies it. A zoomed view may take the place of the dialog and
 * keeps the settings, since the store lies outside both.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import Close from '@mui/icons-material/Close'
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import ZoomIn from '@mui/icons-material/ZoomIn'
import { Button, CircularProgress, MenuItem } from '@mui/material'
import { type PointerEvent, useEffect, useId, useState } from 'react'
import { columnCount, largestGridSide, rowCount, smallestGridSide } from '../basics/grid'
import { colorDatabase } from '../colour/colour-database'
import {
  type PhotoColorSource,
  photoColorSources,
  publishedStock,
  sourceColours,
} from '../colour/colour-sources'
import { paletteProvider } from '../colour/palette/palette-state'
import { offeredColourSources } from '../services/feature-switches'
import { IconPress } from '../ui/controls/icon-press'
import { classes, Press } from '../ui/controls/press'
import { SelectField } from '../ui/controls/select-field'
import { whileBusy } from '../ui/controls/while-busy'
import { translateKey } from '../ui/language/language'
import { Dialog } from '../ui/messages/dialog'
import { oneDialogAtATime, openDialog } from '../ui/messages/dialogs'
import { clearOfMessages } from '../ui/messages/message-place'
import { showSuccessMessage } from '../ui/messages/messages'
import { type PanZoom, unmoved } from '../ui/pictures/pan-zoom'
import { PanZoomView } from '../ui/pictures/pan-zoom-view'
import { useStore } from '../ui/use-store'
import { type QuantizationAlgorithm, quantizationAlgorithms } from './colour-quantisers'
import styles from './guided-transfer.module.css'
import { type GuidedTransfer, type GuidedTransferOutcome, startGuidedTransfer } from './guided-transfer-state'
import type { PhotoPart } from './image-editor/picture-transform'
import { type PatternGoal, type PhotoStyle, photoStyles } from './import-pattern'
import { NumberStepper } from './number-stepper'
import { type OpenPhoto, openPhotoConverter } from './open-photo'
import { TransferPreview } from './transfer-preview'

/** Opens a dialog that makes a pattern of a photograph, with a preview for different sizes and colours. */
export async function openGuidedTransfer(
  photo: OpenPhoto,
  part: PhotoPart,
  goal: PatternGoal,
): Promise<GuidedTransferOutcome> {
  // Conversion begins here, before the dialog is drawn. The size of the crop, not of the whole
  // photograph, decides the shape of the grid. The transfer takes over the converter and closes it
  // in its own close().
  const transfer = startGuidedTransfer(goal.piece, part.crop, openPhotoConverter(photo, part))
  const outcome = await openDialog<GuidedTransferOutcome>((close) => (
    <GuidedTransferDialog photo={photo} part={part} transfer={transfer} goal={goal} onClose={close} />
  ))
  // Needed after an import as well as after leaving. It stops a pending debounce timer, closes the
  // converter and makes a finish() that still waits resolve to null, so that its pattern is not
  // imported after the dialog has gone.
  transfer.close()
  return outcome ?? 'cancelled'
}

interface TransferProps {
  readonly photo: OpenPhoto
  readonly part: PhotoPart
  readonly transfer: GuidedTransfer
}

/** The progress indicator appears only after this time, so that it does not flash at each tap. In milliseconds. */
const showDelayMs = 250

/**
 * Delays the start of the indicator but not its end. An analysis of 200 ms shows nothing, since
 * the cleanup clears the timer before 250 ms; one of 1000 ms shows it for about the last 750 ms.
 */
function useIsWaiting(isAnalysing: boolean): boolean {
  const [isWaiting, setWaiting] = useState(false)
  useEffect(() => {
    // When the analysis ends, a timer of 0 ms sets the state back to false. Left at true, it would
    // make the next analysis show the indicator at once, without the delay.
    const timer = setTimeout(() => setWaiting(isAnalysing), isAnalysing ? showDelayMs : 0)
    return () => clearTimeout(timer)
  }, [isAnalysing])
  return isWaiting && isAnalysing
}

interface GuidedTransferDialogProps extends TransferProps {
  readonly goal: PatternGoal
  readonly onClose: (outcome: GuidedTransferOutcome) => void
}

function GuidedTransferDialog({ photo, part, transfer, goal, onClose }: GuidedTransferDialogProps) {
  const titleId = useId()
  const state = useStore(transfer.state)
  const isWaiting = useIsWaiting(state.isAnalysing)
  const [isZoomed, setZoomed] = useState(false)
  const [isPeeking, setPeeking] = useState(false)
  // The handler is made once, in the state initialiser, so that renders during an import keep
  // using the same guarded function. It therefore holds the transfer, goal and onClose of the
  // first render.
  const [importAs] = useState(() =>
    oneDialogAtATime(async (outcome: GuidedTransferOutcome) => {
      // A setting changed a moment ago may still wait for its debounce. finish() converts it at
      // once, so the imported beads match the controls rather than the older preview.
      const made = await transfer.finish()
      // A failed conversion or a declined import leaves the dialog open, with the settings as they
      // are, so that the user can try again.
      if (!made || !(await goal.apply(made.piece))) return
      showSuccessMessage(`✅ Imported ${made.usedColorCount} colors`)
      onClose(outcome)
    }),
  )
  // May belong to earlier settings while a new pattern is being made; the old one stays in view
  // meanwhile. It is null until the first conversion succeeds, and until then the photograph is
  // shown and both import buttons are disabled.
  const pattern = state.lastPattern?.piece ?? null
  const preview = { photo, part, pattern, isWaiting }
  // Has to come after the hooks, which must run in the same order in each render. Closing the
  // zoomed view returns to the dialog and is no outcome.
  if (isZoomed) return <ZoomedTransfer {...preview} transfer={transfer} onClose={() => setZoomed(false)} />
  return (
    <Dialog
      aria-labelledby={titleId}
      // Returns to the image editor, where the photograph was cropped.
      onClose={() => onClose('backToEditor')}
      ignoresBackdropTap
      slotProps={{ paper: { className: styles.paper } }}
    >
      <header className={styles.bar}>
        <Press className={styles.back} onClick={() => onClose('backToEditor')}>
          <ArrowBack />
          <span>Back to crop</span>
        </Press>
        {isWaiting && <CircularProgress size={18} aria-label="Analyzing image" />}
        <h1 id={titleId} dir="ltr">
          Image → Pattern
        </h1>
      </header>
      <Press className={styles.preview} aria-label="Tap preview to zoom" onClick={() => setZoomed(true)}>
        <TransferPreview {...preview} showsPhoto={isPeeking || !pattern} />
      </Press>
      <div className={styles.looks}>
        <HoldToPeekButton isPeeking={isPeeking} onPeek={setPeeking} />
        <Press className={styles.look} onClick={() => setZoomed(true)}>
          <ZoomIn />
          Tap preview to zoom
        </Press>
      </div>
      <div className={styles.controls} {...clearOfMessages}>
        <SizeSteppers transfer={transfer} />
        <StitchSwitch transfer={transfer} />
        <div className={styles.fields}>
          <SourceField transfer={transfer} />
          <AlgorithmField transfer={transfer} />
        </div>
      </div>
      <footer className={styles.actions} {...clearOfMessages}>
        <Button disabled={isWaiting} onClick={() => onClose('cancelled')}>
          {translateKey('guided_transfer.cancel')}
        </Button>
        <small>{translateKey('guided_transfer.import_label')}</small>
        <Button
          variant="contained"
          disabled={!pattern}
          {...whileBusy(isWaiting)}
          onClick={() => importAs('importedGridOnly')}
        >
          {translateKey('guided_transfer.import_grid_only')}
        </Button>
        <Button
          variant="outlined"
          disabled={!pattern}
          {...whileBusy(isWaiting)}
          onClick={() => importAs('importedGridAndImage')}
        >
          {translateKey('guided_transfer.import_grid_and_image')}
        </Button>
      </footer>
    </Dialog>
  )
}

interface HoldToPeekButtonProps {
  readonly isPeeking: boolean
  readonly onPeek: (isPeeking: boolean) => void
}

/** Shows the photograph while it is held. */
function HoldToPeekButton({ isPeeking, onPeek }: HoldToPeekButtonProps) {
  const press = (event: PointerEvent<HTMLButtonElement>) => {
    // Keeps the pointer events coming to this button when the finger slides off it. Otherwise the
    // release could happen elsewhere and the photograph would stay in view.
    event.currentTarget.setPointerCapture(event.pointerId)
    onPeek(true)
  }
  const release = () => onPeek(false)
  return (
    <Press
      className={classes(styles.look, isPeeking && styles.held)}
      onPointerDown={press}
      onPointerUp={release}
      onPointerCancel={release}
      onLostPointerCapture={release}
      onKeyDown={({ key }) => key === ' ' && onPeek(true)}
      onKeyUp={release}
      onBlur={release}
      onContextMenu={(event) => event.preventDefault()}
    >
      {isPeeking ? <VisibilityOff /> : <Visibility />}
      Hold to peek source image
    </Press>
  )
}

interface ZoomedTransferProps extends TransferProps {
  readonly pattern: Parameters<typeof TransferPreview>[0]['pattern']
  readonly isWaiting: boolean
  readonly onClose: () => void
}

/** The pattern in full-screen size, with the controls that change it most. */
function ZoomedTransfer({ transfer, onClose, ...preview }: ZoomedTransferProps) {
  const titleId = useId()
  // Lives as long as the zoomed view, so opening that view anew begins with an unmoved picture.
  const [view, setView] = useState<PanZoom>(unmoved)
  return (
    <Dialog
      aria-labelledby={titleId}
      onClose={onClose}
      slotProps={{ paper: { className: classes(styles.paper, styles.zoomed) } }}
    >
      <header className={styles.bar}>
        <IconPress
          icon={<Close />}
          label={translateKey('guided_transfer.exit_zoom_tooltip')}
          onClick={onClose}
        />
        <h1 id={titleId}>{translateKey('guided_transfer.adjust_pattern')}</h1>
      </header>
      <div className={styles.preview}>
        <PanZoomView view={view} onChange={setView} least={1} most={8}>
          <TransferPreview {...preview} showsPhoto={!preview.pattern} zoom={view.scale} />
        </PanZoomView>
      </div>
      <div className={styles.controls}>
        <SizeSteppers transfer={transfer} />
      </div>
    </Dialog>
  )
}

function SizeSteppers({ transfer }: Pick<TransferProps, 'transfer'>) {
  const { piece, targetColorCount } = useStore(transfer.state).settings
  // resize() takes both sides, so each stepper passes the other side as it is in the settings now.
  // With 29 by 50, raising the rows to 30 asks for 30 by 50.
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  const sides = { least: smallestGridSide, most: largestGridSide }
  return (
    <div className={styles.steppers}>
      <NumberStepper
        label="Rows"
        value={rows}
        {...sides}
        onChange={(next) => transfer.resize(next, columns)}
      />
      <NumberStepper
        label="Cols"
        value={columns}
        {...sides}
        onChange={(next) => transfer.resize(rows, next)}
      />
      <NumberStepper
        label="Colors"
        value={targetColorCount}
        least={2}
        most={50}
        onChange={(next) => transfer.change({ targetColorCount: next })}
      />
    </div>
  )
}

function StitchSwitch({ transfer }: Pick<TransferProps, 'transfer'>) {
  // A tap on the stitch already chosen is ignored below, because changeStitch() would create new
  // settings and so start another conversion.
  const { style: chosen } = useStore(transfer.state).settings.piece
  return (
    <div className={styles.stitches} role="radiogroup" aria-label="Stitch">
      {(Object.keys(photoStyles) as PhotoStyle[]).map((style) => (
        <Press
          key={style}
          role="radio"
          aria-checked={style === chosen}
          onClick={() => style !== chosen && transfer.changeStitch(style)}
        >
          {photoStyles[style]}
        </Press>
      ))}
    </div>
  )
}

function SourceField({ transfer }: Pick<TransferProps, 'transfer'>) {
  // The values of these three stores are not used. The subscriptions draw the field again when one
  // of the stores changes, so that the counts below are worked out anew.
  useStore(colorDatabase)
  useStore(publishedStock)
  useStore(paletteProvider)
  const { source } = useStore(transfer.state).settings
  return (
    <SelectField
      size="small"
      label="Palette"
      value={source}
      onChange={({ target }) => transfer.change({ source: target.value as PhotoColorSource })}
    >
      {offeredColourSources().map((offered) => {
        // A source with a count of 0 cannot be chosen, since a conversion with an empty palette
        // ends in an error message instead of a pattern.
        const count = sourceColours(offered).length
        return (
          <MenuItem key={offered} value={offered} disabled={count === 0}>
            {`${photoColorSources[offered]} (${count})`}
          </MenuItem>
        )
      })}
    </SelectField>
  )
}

function AlgorithmField({ transfer }: Pick<TransferProps, 'transfer'>) {
  const { algorithm } = useStore(transfer.state).settings
  return (
    <SelectField
      size="small"
      label="Algorithm"
      value={algorithm}
      onChange={({ target }) => transfer.change({ algorithm: target.value as QuantizationAlgorithm })}
    >
      {Object.entries(quantizationAlgorithms).map(([offered, name]) => (
        <MenuItem key={offered} value={offered}>
          {name}
        </MenuItem>
      ))}
    </SelectField>
  )
}
