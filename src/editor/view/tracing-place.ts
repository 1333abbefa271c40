import { type Affine, combineTransforms, inverse, transformPoint } from '../../basics/affine'
import { type Point, type Rect, rectFromCorners, type Size } from '../../basics/rect'
import { containRect } from '../../ui/pictures/contain-rect'
import { type PanZoom, type ZoomLimits, zoomAbout } from '../../ui/pictures/pan-zoom'
import { visitBeads } from '../painters/pattern-places'
import type { TracingImageState } from '../state/tracing-image'
import type { CanvasGeometry } from './canvas-geometry'

/** The transform from the grid's drawing to the screen, relative to the centre of the view. */
function screenTransform(canvas: CanvasGeometry): Affine {
  const origin = canvas.gridToScreen({ x: 0, y: 0 })
  const across = canvas.gridToScreen({ x: 1, y: 0 })
  const down = canvas.gridToScreen({ x: 0, y: 1 })
  return [across.x - origin.x, across.y - origin.y, down.x - origin.x, down.y - origin.y, origin.x, origin.y]
}

type Placed = Pick<TracingImageState, 'place' | 'stretchX' | 'stretchY'>

/**
 * The transform from the photograph, with sides of length 1, to the grid's drawing. It is stretched from its top left
 * corner.
 */
export function photoToGrid({ place, stretchX, stretchY }: Placed): Affine | null {
  return place && combineTransforms([stretchX, 0, 0, stretchY, 0, 0], place)
}

export function photoToScreen(placed: Placed, canvas: CanvasGeometry): Affine | null {
  const toGrid = photoToGrid(placed)
  return toGrid && combineTransforms(toGrid, screenTransform(canvas))
}

/** Places the photograph upright over a part of the screen. */
function placeOver({ left, top, width, height }: Rect, canvas: CanvasGeometry): Affine {
  return combineTransforms([width, 0, 0, height, left, top], inverse(screenTransform(canvas)))
}

/** The largest place that fits the view. */
export function fittedPlace(photo: Size, view: Size, canvas: CanvasGeometry): Affine {
  const { left, top, width, height } = containRect(photo.width, photo.height, view)
  return placeOver({ left: left - view.width / 2, top: top - view.height / 2, width, height }, canvas)
}

/** The place that covers the beads exactly. Null when there are none. */
export function alignedPlace(canvas: CanvasGeometry): Affine | null {
  const { places } = canvas
  const { cellWidth, cellHeight } = places.star ?? places.geometry
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  visitBeads(places, { left: 0, top: 0, ...places.size }, (_row, _column, x, y) => {
    left = Math.min(left, x - cellWidth / 2)
    top = Math.min(top, y - cellHeight / 2)
    right = Math.max(right, x + cellWidth / 2)
    bottom = Math.max(bottom, y + cellHeight / 2)
  })
  if (left > right) return null
  const corners = [
    canvas.gridToScreen({ x: left, y: top }),
    canvas.gridToScreen({ x: right, y: bottom }),
  ] as const
  return placeOver(rectFromCorners(...corners), canvas)
}

/** The photograph's place as pan and zoom: at zoom 1 it fits the view. */
export function placeAsView(place: Affine, photo: Size, view: Size, canvas: CanvasGeometry): PanZoom {
  const screen = combineTransforms(place, screenTransform(canvas))
  const corner = transformPoint(screen, { x: 0, y: 0 })
  const fitted = containRect(photo.width, photo.height, view)
  return { ...corner, scale: Math.hypot(screen[0], screen[1]) / fitted.width }
}

/** The place after a gesture has changed pan and zoom. */
export function movedPlace(place: Affine, from: PanZoom, to: PanZoom, canvas: CanvasGeometry): Affine {
  const scale = to.scale / from.scale
  const move: Affine = [scale, 0, 0, scale, to.x - from.x * scale, to.y - from.y * scale]
  const screen = screenTransform(canvas)
  return combineTransforms(combineTransforms(combineTransforms(place, screen), move), inverse(screen))
}

export const photoZoomLimits: ZoomLimits = { least: 0.1, most: 50 }

export const zoomedPhoto = (view: PanZoom, at: Point, factor: number) =>
  zoomAbout(view, at, factor, photoZoomLimits)

/** The pixel of the photograph at a screen point, or null outside it. */
export function photoPixelAt(toScreen: Affine, at: Point, photo: Size): Point | null {
  const { x, y } = transformPoint(inverse(toScreen), at)
  if (x < 0 || y < 0 || x >= 1 || y >= 1) return null
  return { x: Math.floor(x * photo.width), y: Math.floor(y * photo.height) }
}
