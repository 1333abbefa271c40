import type { Rect, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { PanZoom, ZoomLimits } from '../../ui/pictures/pan-zoom'

/** The part of the editor that the scratch grid may cover. */
export type PanelArea = Size

/** In narrow areas the docked pane covers the full width. */
export const isNarrowArea = ({ width }: PanelArea) => width < 600

export function dockedWidth({ width }: PanelArea): number {
  if (width < 600) return width
  if (width < 900) return Math.min(560, 0.72 * width)
  return Math.min(600, (width < 1200 ? 0.5 : 0.38) * width)
}

const margin = 12
/** The size in pixels of the corner that resizes the window. */
export const resizeCorner = 44

export function initialFloatingRect({ width, height }: PanelArea): Rect {
  const isPhone = width < 600 && width < height
  const maxWidth = Math.max(260, width - 2 * margin)
  const maxHeight = Math.max(220, height - 2 * margin)
  return {
    left: margin,
    top: margin,
    width: clamp(isPhone ? maxWidth : 0.42 * width, Math.min(300, maxWidth), Math.min(620, maxWidth)),
    height: clamp((isPhone ? 0.42 : 0.72) * height, Math.min(260, maxHeight), Math.min(720, maxHeight)),
  }
}

/** Limits the window to its maximum size and keeps it in view. */
export function clampFloatingRect({ width, height, ...place }: Rect, area: PanelArea): Rect {
  const size = {
    width: clamp(width, Math.min(320, area.width), Math.max(420, 1.8 * area.width)),
    height: clamp(height, Math.min(240, area.height), Math.max(360, 1.8 * area.height)),
  }
  return keptInView({ ...place, ...size }, area)
}

/** Keeps enough of the window visible to grab it. */
function keptInView({ left, top, width, height }: Rect, area: PanelArea): Rect {
  const within = (start: number, size: number, available: number) => {
    const inView = Math.min(size, clamp(0.35 * available, 56, 112))
    return clamp(start, inView - size, available - inView)
  }
  return { left: within(left, width, area.width), top: within(top, height, area.height), width, height }
}

/** The window after a gesture has moved or resized it. */
export function stretchedRect(start: Rect, { x, y, scale }: PanZoom, area: PanelArea): Rect {
  // Two fingers that only move the window never keep exactly the same distance.
  if (Math.abs(scale - 1) <= 0.01)
    return keptInView({ ...start, left: start.left + x, top: start.top + y }, area)
  const stretched = {
    left: start.left * scale + x,
    top: start.top * scale + y,
    width: start.width * scale,
    height: start.height * scale,
  }
  return clampFloatingRect(stretched, area)
}

/** The limits of a single two-finger resize. */
export const stretchLimits: ZoomLimits = { least: 0.6, most: 2.5 }

/** The scale at which the whole drawing is visible with a margin. */
export function fittedScale(view: Size, drawing: Size): number {
  return clamp(0.7 * Math.min(view.width / drawing.width, view.height / drawing.height), 0.3, 50)
}
