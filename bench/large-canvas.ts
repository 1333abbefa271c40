import { createElement } from 'react'
import { createRoot } from 'react-dom/client'
import { setCurrentColour } from '../src/colour/palette/palette-state'
import { colorLettersProvider, realisticBeadStyleProvider } from '../src/editor/state/display-switches'
import { beginWithGrid } from '../src/editor/state/edit-pipeline'
import { setEditorStitchStyle } from '../src/editor/state/stitch-state'
import { setPanMode } from '../src/editor/state/tool-modes'
import { CanvasLayers } from '../src/editor/view/canvas-layers'
import { showGridView } from '../src/editor/view/view-transform'
import { beadGrid } from './bead-grid'

/** The editor's canvas alone on the screen, with 300 × 300 realistic beads and letters. */
export function openLargeCanvas(finger: 'paints' | 'pans'): void {
  setEditorStitchStyle('peyote')
  realisticBeadStyleProvider.setState(true)
  colorLettersProvider.setState(true)
  beginWithGrid({ grid: beadGrid(300, 300, 1) })
  setCurrentColour(0xff000000)
  setPanMode(finger === 'pans')
  showGridView({ x: 0, y: 0, scale: 4 })
  const place = document.createElement('div')
  place.style.cssText = 'position: fixed; inset: 0; background: white'
  document.body.replaceChildren(place)
  createRoot(place).render(createElement(CanvasLayers))
}

const touchTimes: number[] = []

/** Notes the milliseconds from each touch to the frame that shows what it did. */
export function timeTouches(): void {
  const frameIsOut = new MessageChannel()
  frameIsOut.port1.onmessage = ({ data: began }) => touchTimes.push(performance.now() - began)
  const listen = ({ timeStamp }: PointerEvent) => {
    // A message that is sent while a frame is made arrives after it.
    requestAnimationFrame(() => frameIsOut.port2.postMessage(timeStamp))
  }
  window.addEventListener('pointerdown', listen, { capture: true })
}

/** Half of all touches were faster. */
export const usualTouchTime = () => touchTimes.sort((a, b) => a - b)[touchTimes.length >> 1]

let frames = { count: 0, from: 0, to: 0 }

export function countFrames(): void {
  frames = { count: -1, from: performance.now(), to: 0 }
  const next = (now: number) => {
    if (frames.count < 0) frames.from = now
    frames.to = now
    frames.count += 1
    requestAnimationFrame(next)
  }
  requestAnimationFrame(next)
}

/** Since they are counted, in a second. */
export const frameRate = () => (1000 * frames.count) / (frames.to - frames.from)
