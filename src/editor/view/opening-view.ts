import type { Point, Size } from '../../basics/rect'
import { derived } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { heightBelow, legendForm, legendRoom } from '../painters/colour-legend'
import { openCanvas, openLegend } from './open-canvas'
import { gridFrameProvider } from './seen-part'
import { gridRotationProvider, gridView, showGridView, turnedPan } from './view-transform'

/** Space around the piece in pixels, for its dimensions and the row and column numbers. */
const margin = { top: 46, left: 34, right: 10, bottom: 12 }
/** Pixels per drawing unit at which a finger reliably hits a bead. Small pieces are not enlarged beyond `most`. */
const touchable = 12
const most = 20
/** The legend always reserves this number of lines, so that the first colours do not move the piece. */
const fewestLines = 4

/** The view that was last set automatically. If the current view differs, the user has moved it. */
let given: PanZoom | null = null

interface OwnView {
  readonly view: PanZoom
  readonly turns: number
}

/**
 * During guided weaving the view follows the current step. This is the view to restore afterwards; `own` is null when
 * the whole piece was shown.
 */
let lent: { readonly own: OwnView | null } | null = null

/** Gives control of the view to guided weaving. */
export function lendView(): void {
  const isOwn = given !== null && !isUnmoved(given)
  lent ??= { own: isOwn ? { view: gridView(), turns: gridRotationProvider.getState() } : null }
}

/** Restores the view from before guided weaving. The grid may have been rotated since. */
export function takeViewBack(): void {
  if (!lent) return
  const { own } = lent
  lent = null
  if (own) showGridView(turnedSince(own))
  else showWholePiece()
}

function turnedSince({ view, turns }: OwnView): PanZoom {
  let pan: Point = view
  for (let quarter = turns; quarter % 4 !== gridRotationProvider.getState(); quarter++) pan = turnedPan(pan)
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
  const below = form === 'below' ? Math.min(heightBelow(Math.max(colours, fewestLines)), frame.height / 4) : 0
  const bottom = margin.bottom + below
  const room = {
    width: Math.max(40, frame.width - margin.left - right),
    height: Math.max(40, frame.height - margin.top - bottom),
  }
  const [acrossFits, downFits] = [room.width / piece.width, room.height / piece.height]
  const whole = Math.min(acrossFits, downFits)
  const isLong = piece.height > 2 * piece.width
  const scale = Math.min(most, isLong ? Math.max(whole, Math.min(acrossFits, touchable)) : whole)
  const [width, height] = [scale * piece.width, scale * piece.height]
  const x = margin.left + (room.width - width) / 2
  const y = margin.top + Math.max(0, room.height - height) / 2
  return { x: x + (width - frame.width) / 2, y: y + (height - frame.height) / 2, scale }
}

/** Sets the view for a newly opened design. */
export function showWholePiece(): void {
  if (lent) {
    lent = { own: null }
    return
  }
  const frame = gridFrameProvider.getState()
  if (frame.width * frame.height === 0) return
  given = openingView(openCanvas().shownSize, frame, openLegend().length)
  showGridView(given)
}

/**
 * For a change that turns the open design into another piece: it will be shown whole, even if the user has moved the
 * view.
 */
export function showWholePieceSoon(): void {
  queueMicrotask(showWholePiece)
}

/** Changes with the size and rotation of the piece, not with its colours. */
const shownForm = derived(() => {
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
    if (!given || lent) return
    const turned = { ...given, ...turnedPan(given) }
    if (isUnmoved(given) || isUnmoved(turned)) showWholePiece()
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
  const stop = shownForm.subscribe(fitSoon)
  return () => {
    size.disconnect()
    stop()
  }
}

function isUnmoved({ x, y, scale }: PanZoom): boolean {
  const now = gridView()
  return now.x === x && now.y === y && now.scale === scale
}
