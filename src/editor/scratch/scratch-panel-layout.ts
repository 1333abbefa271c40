import { clamp } from '../../model/rounding'
import type { Rect } from '../../ui/pictures/rect'

/** The part of the editor that the scratch grid may cover. */
export interface PanelArea {
  readonly width: number
  readonly height: number
}

/** Narrower areas are covered whole by the docked pane. */
export const isNarrowArea = ({ width }: PanelArea) => width < 600

export function dockedWidth({ width }: PanelArea): number {
  if (width < 600) return width
  if (width < 900) return Math.min(560, 0.72 * width)
  return Math.min(600, (width < 1200 ? 0.5 : 0.38) * width)
}

const margin = 12

export function firstFloatingRect({ width, height }: PanelArea): Rect {
  const isPhone = width < 600 && width < height
  const mostWidth = Math.max(260, width - 2 * margin)
  const mostHeight = Math.max(220, height - 2 * margin)
  return {
    left: margin,
    top: margin,
    width: clamp(isPhone ? mostWidth : 0.42 * width, Math.min(300, mostWidth), Math.min(620, mostWidth)),
    height: clamp((isPhone ? 0.42 : 0.72) * height, Math.min(260, mostHeight), Math.min(720, mostHeight)),
  }
}

/** Moved or resized as far as it may: some of it always stays in view. */
export function clampFloatingRect(wanted: Rect, area: PanelArea): Rect {
  const width = clamp(wanted.width, 320, Math.max(420, 1.8 * area.width))
  const height = clamp(wanted.height, 240, Math.max(360, 1.8 * area.height))
  const [left, top] = [
    [wanted.left, width, area.width],
    [wanted.top, height, area.height],
  ].map(([start, size, room]) => {
    const inView = Math.min(size, clamp(0.35 * room, 56, 112))
    return clamp(start, inView - size, room - inView)
  })
  return { left, top, width, height }
}

/** The window as two fingers have moved and stretched it since they touched it. */
export function pinchedRect(
  start: Rect,
  moved: { readonly x: number; readonly y: number },
  scale: number,
  area: PanelArea,
): Rect {
  const factor = Math.abs(scale - 1) > 0.01 ? clamp(scale, 0.6, 2.5) : 1
  const [width, height] = [start.width * factor, start.height * factor]
  return clampFloatingRect({ left: start.left + moved.x, top: start.top + moved.y, width, height }, area)
}

/** How the grid lies in the middle of the pane, with some room around it. */
export function fittedView(
  { width, height }: PanelArea,
  { rows, columns }: { readonly rows: number; readonly columns: number },
): { readonly scale: number; readonly x: number; readonly y: number } {
  const scale = clamp(Math.min((0.7 * height) / (rows * 1.6), (0.7 * width) / (columns * 1.24)), 0.3, 50)
  return { scale, x: (width / 2) * (1 - scale), y: (height / 2) * (1 - scale) }
}
