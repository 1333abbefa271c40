import type { Point, Size } from '../../basics/rect'
import { derived } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { legendForm, legendHeightBelow, legendRoom } from '../painters/colour-legend'
import { openCanvas, openLegend } from './open-canvas'
import { gridFrameProvider } from './uncovered-part'
import { gridRotationProvider, gridView, rotatePan, showGridView } from './view-transform'

/** Space around the piece in pixels, for its dimensions and the row and column numbers. */
const margin = { top: 46, left: 34, right: 10, bottom: 12 }
/** Pixels per drawing unit at which a finger reliably hits a bead. Small pieces are not enlarged beyond `maxScale`. */
const touchableScale = 12
const maxScale = 20
/** The legend always reserves this number of lines, so that the first colours do not move the piece. */
const minLegendLines = 4

/** The view that was last set automatically. If the current view differs, the user has moved it. */
let automaticView: PanZoom | null = null

interface UserView {
  readonly view: PanZoom
  readonly turns: number
}

/**
 * During guided weaving the view follows the current step. This is the view to restore afterwards; `userView` is null
 * when the whole piece was shown.
 */
let savedView: { readonly userView: UserView | null } | null = null

/** Called before guided weaving controls the view. Further calls keep the first view. */
export function saveUserView(): void {
  const isMovedByUser = automaticView !== null && !isCurrentView(automaticView)
  savedView ??= {
    userView: isMovedByUser ? { view: gridView(), turns: gridRotationProvider.getState() } : null,
  }
}

/** Restores the view from before guided weaving. The grid may have been rotated since. */
export function restoreUserView(): void {
  if (!savedView) return
  const { userView } = savedView
  savedView = null
  if (userView) showGridView(rotatedSince(userView))
  else showWholePiece()
}

function rotatedSince({ view, turns }: UserView): PanZoom {
  let pan: Point = view
  for (let quarter = turns; quarter % 4 !== gridRotationProvider.getState(); quarter++) pan = rotatePan(pan)
  return { ...pan, scale: view.scale }
}

/**
 * The view that shows the whole piece with its legend. A long piece fills the width and starts at its top, with beads
 * that are large enough to touch.
 */
export function openingView(piece: Size, frame: Size, colours: number): PanZoom {
  const form = legendForm(piece, frame)
  const right = form === 'beside' ? legendRoom.beside : form === 'column' ? legendRoom.column : margin.right
  // A long legend continues below the view.
  const below =
    form === 'below' ? Math.min(legendHeightBelow(Math.max(colours, minLegendLines)), frame.height / 4) : 0
  const bottom = margin.bottom + below
  const available = {
    width: Math.max(40, frame.width - margin.left - right),
    height: Math.max(40, frame.height - margin.top - bottom),
  }
  const [widthScale, heightScale] = [available.width / piece.width, available.height / piece.height]
  const fitScale = Math.min(widthScale, heightScale)
  const isLong = piece.height > 2 * piece.width
  const scale = Math.min(
    maxScale,
    isLong ? Math.max(fitScale, Math.min(widthScale, touchableScale)) : fitScale,
  )
  const [width, height] = [scale * piece.width, scale * piece.height]
  const x = margin.left + (available.width - width) / 2
  const y = margin.top + Math.max(0, available.height - height) / 2
  return { x: x + (width - frame.width) / 2, y: y + (height - frame.height) / 2, scale }
}

/** Shows the whole piece, for example when a design was opened. During guided weaving this waits until weaving ends. */
export function showWholePiece(): void {
  if (savedView) {
    savedView = { userView: null }
    return
  }
  const frame = gridFrameProvider.getState()
  if (frame.width * frame.height === 0) return
  automaticView = openingView(openCanvas().shownSize, frame, openLegend().length)
  showGridView(automaticView)
}

/** Shows the whole piece once the current change is complete, even if the user has moved the view. */
export function showWholePieceSoon(): void {
  queueMicrotask(showWholePiece)
}

/** Changes with the size and rotation of the piece, not with its colours. */
const pieceForm = derived(() => {
  const { width, height } = openCanvas().shownSize
  return `${width} ${height} ${gridRotationProvider.getState()}`
})

/**
 * Keeps the whole piece visible when it or the phone is rotated and when rows are added, until the user moves the view.
 * Returns the function that stops it.
 */
export function keepPieceInView(frame: HTMLElement): () => void {
  let isWaiting = false
  const refit = () => {
    isWaiting = false
    if (!automaticView || savedView) return
    const rotated = { ...automaticView, ...rotatePan(automaticView) }
    if (isCurrentView(automaticView) || isCurrentView(rotated)) showWholePiece()
  }
  // Some changes take several steps, so this waits until the last one is done.
  const fitSoon = () => {
    if (isWaiting) return
    isWaiting = true
    queueMicrotask(refit)
  }
  const measure = () => {
    gridFrameProvider.setState({ width: frame.clientWidth, height: frame.clientHeight }, true)
  }
  measure()
  const size = new ResizeObserver(() => {
    measure()
    refit()
  })
  size.observe(frame)
  const stop = pieceForm.subscribe(fitSoon)
  return () => {
    size.disconnect()
    stop()
  }
}

function isCurrentView({ x, y, scale }: PanZoom): boolean {
  const now = gridView()
  return now.x === x && now.y === y && now.scale === scale
}
