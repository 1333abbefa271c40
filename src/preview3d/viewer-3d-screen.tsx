/*
 * Shows the open design in 3-D, with buttons to change its shape, share a picture, export a
 * document or pass a picture to the AI tools. The screen waits for the piece, then `LoadedViewer`
 * owns the chosen view and hands it to `usePieceViewer`, which runs the drawing. The shape strip
 * only reports a new view upwards. Refs to the controls let the viewer centre the piece in the
 * space they leave free. Captures need a finished viewer, so the buttons stay disabled until there
 * is one and while a capture is running.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Edit from '@mui/icons-material/Edit'
import LayersOutlined from '@mui/icons-material/LayersOutlined'
import PictureAsPdf from '@mui/icons-material/PictureAsPdfOutlined'
import Share from '@mui/icons-material/Share'
import { type ReactNode, useRef, useState } from 'react'
import { assetAddress } from '../platform/assets'
import { logError } from '../platform/log'
import type { Piece } from '../stitch/piece'
import { IconPress } from '../ui/controls/icon-press'
import { classes, Press } from '../ui/controls/press'
import { useFlowHost } from '../ui/flow-host'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { clearOfMessages } from '../ui/messages/message-place'
import { closePage } from '../ui/navigation'
import { isPhoneInLandscape } from '../ui/screen-shape'
import { useStore } from '../ui/use-store'
import { backdrop } from './backdrop'
import { firstViewOf, type PieceView } from './piece-in-space'
import {
  hasLeafHalves,
  type LeafEarringLayers,
  nextLeafLayers,
  type PreviewShape,
  shapesOf,
} from './preview-shape'
import { shapeIcons } from './shape-icons'
import { shareCapture } from './share-capture'
import { useOpenPiece } from './use-open-piece'
import { usePieceViewer } from './use-piece-viewer'
import styles from './viewer-3d-screen.module.css'

/** Shows the open design as a finished piece that the user can rotate. */
export function Viewer3dScreen() {
  // Null while the design is being restored, which shows the loading ring.
  const piece = useOpenPiece()
  const background = `linear-gradient(${backdrop.above}, ${backdrop.below})`
  return (
    <main className={styles.page} style={{ background }}>
      {piece ? <LoadedViewer piece={piece} /> : <Loading />}
    </main>
  )
}

/**
 * Separate from the screen so that its state can start from a piece that is already there.
 */
function LoadedViewer({ piece }: { piece: Piece }) {
  const [view, setView] = useState<PieceView>(() => firstViewOf(piece))
  const container = useRef<HTMLDivElement>(null)
  const bar = useRef<HTMLElement>(null)
  const strip = useRef<HTMLDivElement>(null)
  const aiActions = useRef<HTMLDivElement>(null)
  // The order matters to `coveredHeights`: first the room, then the bar at the top, then whatever
  // may cover the bottom.
  const viewer = usePieceViewer(container, piece, view, () =>
    coveredHeights(container, bar, strip, aiActions),
  )
  const { host, busy } = useFlowHost()
  // `viewer!` holds because the button is disabled while the viewer is null. `shareCapture`
  // reports failures itself, so this does not go through `runCapture`.
  const save = () =>
    shareCapture(() => viewer!.capture(), {
      ...host,
      // Browsers open a share sheet only shortly after a tap, and a capture can outlast that.
      // Confirming this dialog supplies a fresh one.
      askForTap: () =>
        confirm({
          title: translateKey('viewer_3d.save_and_share'),
          text: translateKey('export.ready_to_share'),
          action: translateKey('export.action_share'),
        }),
    })

  // Remembers which kind of capture is running, so that the export button shows its ring only for
  // its own.
  const [pendingCapture, setPendingCapture] = useState<'document' | 'ai' | null>(null)
  // Covers the capture, the loading of the module and the start of its use. A failure in any of
  // them becomes a message, and the buttons are released either way.
  const runCapture = async (purpose: 'document' | 'ai', use: () => Promise<void>) => {
    setPendingCapture(purpose)
    try {
      await use()
    } catch (error) {
      logError('The piece could not be captured: ', error)
      host.showMessage(translateKey('viewer_3d.capture_failed'), { tone: 'red' })
    } finally {
      setPendingCapture(null)
    }
  }
  const exportDocument = () =>
    runCapture('document', async () => {
      const picture = await viewer!.capture()
      const { exportOpenDesign } = await import('../export/export-open-design')
      // Not awaited, so the buttons are released once the export has started, and its later errors
      // do not reach `runCapture`.
      void exportOpenDesign(picture)
    })
  const editWithAi = () =>
    runCapture('ai', async () => {
      // Uses `captureWholePiece` rather than the `capture` of the other two buttons. The stitch is
      // added because the picture alone does not carry it.
      const portrait = await viewer!.captureWholePiece()
      const { openAiProductEditor } = await import('../ai/ai-entries')
      openAiProductEditor({ ...portrait, stitch: piece.style })
    })
  const customAiPrompt = () =>
    runCapture('ai', async () => {
      const { picture } = await viewer!.captureWholePiece()
      const { customAiPromptFrom3d } = await import('../ai/ai-image-screen')
      // Receives the grid as well as the picture. Not awaited, as with the document export.
      void customAiPromptFrom3d(picture, piece.grid)
    })
  const isLying = useStore(isPhoneInLandscape)
  // Blocks all four capture buttons together, so two captures cannot be started at once from here.
  const isBusy = !viewer || busy || pendingCapture !== null

  return (
    <>
      <div ref={container} className={styles.room} data-ready={viewer !== null}>
        {viewer ? <Watermarks /> : <Loading />}
      </div>
      <header ref={bar} className={styles.bar}>
        <IconPress
          icon={<ArrowBack className={styles.arrow} />}
          label={translateKey('app.back')}
          onClick={closePage}
        />
        <h1 className={styles.title}>{translateKey('viewer_3d.title')}</h1>
        <ShapeStrip strip={strip} piece={piece} view={view} setView={setView} isReady={viewer !== null} />
        <Press className={styles.action} disabled={isBusy} aria-busy={busy} onClick={save}>
          {busy ? <span className={styles.busy} /> : <Share />}
          {translateKey('viewer_3d.save_and_share')}
        </Press>
        <Press
          className={styles.action}
          disabled={isBusy}
          aria-busy={pendingCapture === 'document'}
          onClick={exportDocument}
        >
          {pendingCapture === 'document' ? <span className={styles.busy} /> : <PictureAsPdf />}
          {translateKey('export.tooltip_export_pattern')}
        </Press>
      </header>
      <div
        ref={aiActions}
        className={styles.aiActions}
        data-above={stripRows(piece)}
        // In landscape, a phone has space for messages beside the buttons.
        {...(!isLying && clearOfMessages)}
      >
        <Press disabled={isBusy} aria-haspopup="dialog" onClick={customAiPrompt}>
          <Edit />
          {translateKey('ai_manual_edit_button')}
        </Press>
        <Press disabled={isBusy} onClick={editWithAi}>
          <AutoAwesome />
          {translateKey('ai_edit_button')}
        </Press>
      </div>
      <div className={styles.brand} dir="ltr">
        <img src={logo()} alt="" width={24} height={24} />
        Orvane®
      </div>
    </>
  )
}

/**
 * A function, so the address is looked up while rendering and not when the module loads.
 */
const logo = () => assetAddress('assets/vector_logo_needle.png')

/**
 * The heights that controls cover at the top and the bottom. Narrow controls are ignored, because the piece fits beside
 * them.
 */
function coveredHeights(...elements: readonly { readonly current: HTMLElement | null }[]) {
  // Elements that are not rendered, such as the strip of a piece with one shape, come out as
  // undefined.
  const [room, bar, ...below] = elements.map(({ current }) => current?.getBoundingClientRect())
  if (!room) return { top: 0, bottom: 0 }
  // A part counts if it is wider than a third of the room and starts in its lower half. In a room
  // 900 wide, a strip of 250 is ignored.
  const tops = below.flatMap((part) =>
    part && part.width > room.width / 3 && part.top > room.top + room.height / 2 ? [part.top] : [],
  )
  // The highest part decides: with the room ending at 800 and parts starting at 700 and 640, the
  // bottom inset is 160. Including `room.bottom` in the minimum gives 0 when no part counts.
  return { top: bar?.height ?? 0, bottom: room.bottom - Math.min(room.bottom, ...tops) }
}

/** The lines of text in the shape strip, or 0 without a strip. With many shapes, their names need two. */
function stripRows(piece: Piece): 0 | 1 | 2 {
  const { length } = shapesOf(piece)
  // One shape leaves nothing to choose, so there is no strip. Two or three shapes give 1, four or
  // more give 2.
  return length < 2 ? 0 : length > 3 ? 2 : 1
}

/**
 * Translation keys. The `Record` type makes the compiler demand a name for each new shape.
 */
const shapeNames: Readonly<Record<PreviewShape, string>> = {
  flat: 'viewer_3d.flat',
  circle: 'viewer_3d.circle',
  arch: 'viewer_3d.arch',
  ornament: 'viewer_3d.ornament',
  leafEarring: 'viewer_3d.leaf_earring',
  russianLeaf: 'viewer_3d.russian_leaf',
  loomV: 'viewer_3d.loom_v',
  triangle: 'viewer_3d.triangle',
  star5: 'viewer_3d.star_5',
  star6: 'viewer_3d.star_6',
  warpedSquare: 'viewer_3d.warped_square',
  foldedWarpedSquare: 'viewer_3d.folded_square',
}

/**
 * The last two are named after the half that lies outside, so `firstInnerSecondOuter` reads as the
 * second one outer.
 */
const layerNames: Readonly<Record<LeafEarringLayers, string>> = {
  firstHalfBoth: 'viewer_3d.first_half_both',
  secondHalfBoth: 'viewer_3d.second_half_both',
  firstOuterSecondInner: 'viewer_3d.first_outer',
  firstInnerSecondOuter: 'viewer_3d.second_outer',
}

interface ShapeStripProps {
  /**
   * Created by `LoadedViewer`, which measures the strip through it.
   */
  readonly strip: React.RefObject<HTMLDivElement | null>
  readonly piece: Piece
  readonly view: PieceView
  /**
   * Takes a complete view, so callers must pass on the part that they do not change.
   */
  readonly setView: (view: PieceView) => void
  readonly isReady: boolean
}

function ShapeStrip({ strip, piece, view, setView, isReady }: ShapeStripProps) {
  const shapes = shapesOf(piece)
  // The ref then stays null, and `coveredHeights` skips the strip.
  if (stripRows(piece) === 0) return null
  // `leafLayers` is kept when another shape is chosen, so the leaf earring returns with the same
  // layers as before.
  const { shape, leafLayers } = view
  return (
    <div
      ref={strip}
      className={classes(styles.strip, stripRows(piece) === 2 && styles.wideNames)}
      {...clearOfMessages}
    >
      {shape === 'leafEarring' && hasLeafHalves(piece) && (
        <Press
          className={styles.layers}
          disabled={!isReady}
          onClick={() => setView({ shape, leafLayers: nextLeafLayers(leafLayers) })}
        >
          <LayersOutlined fontSize="small" />
          {translateKey(layerNames[leafLayers])}
        </Press>
      )}
      {shapes.map((other) => (
        <ShapeButton
          key={other}
          icon={shapeIcons[other](other === shape)}
          name={translateKey(shapeNames[other])}
          isShown={other === shape}
          disabled={!isReady}
          onClick={() => setView({ shape: other, leafLayers })}
        />
      ))}
    </div>
  )
}

interface ShapeButtonProps {
  readonly icon: ReactNode
  readonly name: string
  readonly isShown: boolean
  readonly disabled: boolean
  readonly onClick: () => void
}

/**
 * The remaining props, `disabled` and `onClick`, go straight to `Press`. `aria-pressed` tells
 * screen readers which shape is shown.
 */
function ShapeButton({ icon, name, isShown, ...button }: ShapeButtonProps) {
  return (
    <Press className={styles.shape} aria-pressed={isShown} {...button}>
      <span className={styles.shapeIcon}>{icon}</span>
      {name}
    </Press>
  )
}

/**
 * Used twice in a row: until the piece is restored, then until its viewer is ready. The `status`
 * role lets screen readers announce it.
 */
function Loading() {
  return (
    <div className={styles.loading} role="status">
      <span className={styles.ring} />
      {translateKey('viewer_3d.loading')}
    </div>
  )
}

/** Covers the whole picture with the product's logo, faint enough not to distract from the piece. */
function Watermarks() {
  // These are page elements over the canvas and not part of a capture, which is why `shareCapture`
  // adds a watermark of its own. The list never changes, so the index is a sufficient key.
  return (
    <div className={styles.watermarks} dir="ltr" aria-hidden>
      {Array.from({ length: 50 }, (_, index) => (
        <span key={index}>
          <img src={logo()} alt="" width={32} height={32} />
          Orvane®
        </span>
      ))}
    </div>
  )
}
