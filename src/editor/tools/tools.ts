/*
 * Decides which tool a touch goes to and keeps competing tools from being on together. A point is
 * looked up once, the first active tool that handles it lends its actions, and painting is the
 * fallback. The active tool is not stored: the isOn of the tools is asked for each touch. Loading
 * the module subscribes to these states, and the subscriptions switch other tools off.
 */
import type { Point } from '../../basics/rect'
import { derived } from '../../basics/store'
import { cellUnder } from '../view/open-canvas'
import { paintStroke } from '../view/paint-stroke'
import { eyeDropper, fill, huefind } from './colour-tools'
import { gridControl, line } from './grid-control'
import { instructionRecording } from './instruction-recording'
import { layoutEditing } from './layout-editing'
import { legend } from './legend'
import { mirror, mirrorAxis } from './mirror'
import { imageStretch, paletteEditing, star } from './panels-only'
import { paste } from './paste'
import { repeat } from './repeat'
import { selectedBeads, selection } from './selection'
import type { GridTouch, Tool } from './tool'
import { weaving } from './weaving'

/** All tools by priority: a touch goes to the first active tool that accepts it. */
const tools = {
  weaving,
  legend,
  paste,
  selectedBeads,
  layoutEditing,
  instructionRecording,
  line,
  mirrorAxis,
  eyeDropper,
  fill,
  repeat,
  selection,
  paletteEditing,
  imageStretch,
  huefind,
  gridControl,
  mirror,
  star,
} as const satisfies Record<string, Tool>

export type ToolName = keyof typeof tools

/**
 * Object.entries keeps the order in which the tools are written, so that order is the priority.
 */
const all = Object.entries(tools) as [ToolName, Tool][]
const painting: Pick<Tool, 'tap' | 'stroke'> = { stroke: paintStroke }

/** A touch with the actions of the tool that receives it. Without such a tool, the touch paints. */
export interface ToolTouch extends GridTouch, Pick<Tool, 'tap' | 'stroke'> {}

export function toolTouchAt(at: Point): ToolTouch {
  const touch = { at, cell: cellUnder(at) }
  // A tool without tap or stroke, such as selection, is passed over even while it is on.
  const tool = all.find(
    ([, { isOn, tap, stroke, accepts = () => true }]) => (tap || stroke) && isOn() && accepts(touch),
  )
  const { tap, stroke } = tool?.[1] ?? painting
  return { ...touch, tap, stroke }
}

/** Runs the action of a tap, from a finger or the keyboard. */
export function finishTap({ tap, stroke, ...touch }: ToolTouch): void {
  // A tool with a stroke gets a tap as a stroke that starts and ends at one point; its tap is then
  // not called.
  if (stroke) {
    stroke.start(touch.at)
    stroke.end()
  } else {
    tap?.(touch)
  }
}

export const tapGridAt = (at: Point) => finishTap(toolTouchAt(at))

/** The tool whose panel is open. */
export const activeToolbarProvider = derived(
  (): ToolName | 'none' =>
    all.find(([, { needs, isOn }]) => needs.includes('panel') && isOn())?.[0] ?? 'none',
)

export function closeActiveToolbar(): void {
  const open = activeToolbarProvider.getState()
  if (open !== 'none') tools[open].turnOff()
}

for (const [name, tool] of all) {
  derived(tool.isOn).subscribe((isOn) => {
    for (const [other, { isOn: isOtherOn, turnOff, parent, needs }] of all) {
      if (other === name || !isOtherOn()) continue
      const belongsTogether = parent === name || tool.parent === other
      // Paste and selection both need touch but are child and parent, so they stay on together.
      // Repeat and selection share panel and touch without being related, so they exclude each
      // other.
      const competes = needs.some((need) => tool.needs.includes(need)) && !belongsTogether
      // Switching on ends competitors, switching off ends children: when repeat displaces
      // selection, the subscription of selection then ends paste.
      if (isOn ? competes : parent === name) turnOff()
    }
  })
}
