import type { Point, Size } from '../../basics/rect'
import { derived } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { heightBelow, legendForm, legendRoom } from '../painters/colour-legend'
import { openCanvas, openLegend } from './open-canvas'
import { gridFrameProvider } from './seen-part'
import { gridRotationProvider, gridView, showGridView, turnedPan } from './view-transform'

/** Around the piece, in pixels: for its size and the numbers of its columns, and for those of its rows. */
const margin = { top: 46, left: 34, right: 10, bottom: 12 }
/** Pixels of a drawing unit, with which a finger never misses a bead. Even the smallest piece needs no more than most. */
const touchable = 12
const most = 20
/** Lines of the legend that have room from the start, so that the first colours don't push the piece away. */
const fewestLines = 4

/** What the open design was last given. Whoever moves the view has a better one. */
let given: PanZoom | null = null

interface OwnView {
  readonly view: PanZoom
  readonly turns: number
}

/** While somebody weaves, the view follows the needle. This is what the user comes back to: the whole piece for null. */
let lent: { readonly own: OwnView | null } | null = null

/** From now on the view is the needle's, and nobody here moves it. */
export function lendView(): void {
  const isOwn = given !== null && !isUnmoved(given)
  lent ??= { own: isOwn ? { view: gridView(), turns: gridRotationProvider.getState() } : null }
}

/** Shows what the user saw before the view was lent. The grid may have been turned since. */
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

/** The whole piece with its legend. A long one begins at its top and fills the width, with beads that can be touched. */
export function openingView(piece: Size, frame: Size, colours: number): PanZoom {
  const form = legendForm(piece, frame)
  const right = form === 'beside' ? legendRoom.beside : form === 'column' ? legendRoom.column : margin.right
  // A long legend goes on below the view.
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

/** What a design opens with. */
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

/** For a change that makes another piece of the open one: it will be shown whole, wherever the view was moved. */
export function showWholePieceSoon(): void {
  queueMicrotask(showWholePiece)
}

/** Changes with the size of the piece and with its turns, not with its colours. */
const shownForm = derived(() => {
  const { width, height } = openCanvas().shownSize
  return `${width} ${height} ${gridRotationProvider.getState()}`
})

/**
 * A piece that was shown whole stays whole when it or the phone is turned, and when rows are added: until the user
 * has moved it. The answer ends it.
 */
export function keepPieceInView(frame: HTMLElement): () => void {
  let isWaiting = false
  const refit = () => {
    isWaiting = false
    if (!given || lent) return
    const turned = { ...given, ...turnedPan(given) }
    if (isUnmoved(given) || isUnmoved(turned)) showWholePiece()
  }
  // Some changes take several steps: the piece is sound after the last one.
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
