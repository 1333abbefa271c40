/*
 * Turns a tap into a paste: the touched screen point becomes a grid point, then one relative to
 * the cells, and the clipboard state receives it with the cell pitch.
 */
import { handleTapToPaste } from '../state/clipboard-content'
import { tapToPasteMode } from '../state/tool-modes'
import { openCanvas } from '../view/open-canvas'
import type { Tool } from './tool'

/** Places the copied beads at the touched cell. */
export const paste: Tool = {
  isOn: tapToPasteMode.getState,
  turnOff: () => tapToPasteMode.setState(false),
  needs: ['touch'],
  parent: 'selection',
  tap: ({ at }) => {
    const canvas = openCanvas()
    const { point, cells } = canvas.pointAmongCells(canvas.screenToGrid(at))
    handleTapToPaste(point, cells)
  },
}
