import type { Point } from '../../basics/rect'

/**
 * The position of a picture in its frame: a point of the picture is shown at its coordinates times `scale`, plus `x`
 * and `y`.
 */
export interface PanZoom {
  readonly x: number
  readonly y: number
  readonly scale: number
}

export const unmoved: PanZoom = { x: 0, y: 0, scale: 1 }

export interface ZoomLimits {
  readonly least: number
  readonly most: number
}

/** Zooms around a point of the frame. */
export function zoomAbout(view: PanZoom, point: Point, factor: number, { least, most }: ZoomLimits): PanZoom {
  const scale = Math.min(Math.max(view.scale * factor, least), most)
  const change = scale / view.scale
  return { x: point.x - (point.x - view.x) * change, y: point.y - (point.y - view.y) * change, scale }
}

/** The zoom factor for a movement of the mouse wheel. */
export function wheelZoom({ deltaY, ctrlKey }: Pick<WheelEvent, 'deltaY' | 'ctrlKey'>): number {
  // Browsers report a trackpad pinch as small wheel movements with the control key pressed.
  return Math.exp(-deltaY / (ctrlKey ? 100 : 400))
}

/** Keeps a picture that is larger than its frame from leaving part of the frame empty. */
export function keptInFrame(
  view: PanZoom,
  frame: { readonly width: number; readonly height: number },
): PanZoom {
  const within = (start: number, length: number) => {
    const room = length * (1 - view.scale)
    return Math.min(Math.max(start, Math.min(room, 0)), Math.max(room, 0))
  }
  return { ...view, x: within(view.x, frame.width), y: within(view.y, frame.height) }
}

/** Tracks one or two fingers on a picture. */
export class PanZoomGesture {
  private readonly fingers = new Map<number, Point>()

  get fingerCount(): number {
    return this.fingers.size
  }

  put(finger: number, at: Point): void {
    this.fingers.set(finger, at)
  }

  lift(finger: number): void {
    this.fingers.delete(finger)
  }

  /** The new view after a finger has moved: two fingers zoom and pan, one pans. */
  move(finger: number, to: Point, view: PanZoom, limits: ZoomLimits): PanZoom {
    const from = this.fingers.get(finger)
    if (!from) return view
    const other = [...this.fingers].find(([id]) => id !== finger)?.[1]
    this.fingers.set(finger, to)
    if (!other) return { ...view, x: view.x + to.x - from.x, y: view.y + to.y - from.y }
    const middle = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
    const [before, after] = [middle(from, other), middle(to, other)]
    const panned = { ...view, x: view.x + after.x - before.x, y: view.y + after.y - before.y }
    const distance = Math.hypot(from.x - other.x, from.y - other.y)
    return zoomAbout(
      panned,
      after,
      distance > 0 ? Math.hypot(to.x - other.x, to.y - other.y) / distance : 1,
      limits,
    )
  }
}
