import { createElement } from 'react'
import { createRoot } from 'react-dom/client'
import { setCurrentColour } from '../src/colour/palette/palette-state'
import { colorLettersProvider, realisticBeadStyleProvider } from '../src/editor/state/display-switches'
import { beginWithGrid } from '../src/editor/state/edit-pipeline'
import { setEditorStitchStyle } from '../src/editor/state/stitch-state'
import { setPanMode } from '../src/editor/state/tool-modes'
import { undo } from '../src/editor/state/undo-steps'
import { CanvasLayers } from '../src/editor/view/canvas-layers'
import { showGridView } from '../src/editor/view/view-transform'
import { beadGrid } from './bead-grid'

/** Shows only the editor's canvas, with 300 × 300 realistic beads and letters. */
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

/**
 * For comparison: shows a single picture as large as the screen, which follows the finger. Nothing could be faster
 * here.
 */
export function openPicture(): void {
  const canvas = document.createElement('canvas')
  canvas.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; touch-action: none'
  canvas.width = innerWidth * devicePixelRatio
  canvas.height = innerHeight * devicePixelRatio
  document.body.replaceChildren(canvas)
  const picture = new OffscreenCanvas(canvas.width, canvas.height)
  picture.getContext('2d')!.fillRect(0, 0, canvas.width / 2, canvas.height / 2)
  const shown = picture.transferToImageBitmap()
  const context = canvas.getContext('2d')!
  const show = ({ clientX, clientY }: PointerEvent) =>
    requestAnimationFrame(() => {
      context.clearRect(0, 0, canvas.width, canvas.height)
      context.drawImage(shown, clientX, clientY)
    })
  canvas.addEventListener('pointerdown', show)
  canvas.addEventListener('pointermove', show)
}

/** Resolves when the current changes have been sent to the screen. */
function frameSent(): Promise<number> {
  const message = new MessageChannel()
  return new Promise((resolve) => {
    message.port1.onmessage = () => resolve(performance.now())
    // A message that is sent while a frame is rendered arrives after that frame.
    requestAnimationFrame(() => message.port2.postMessage(null))
  })
}

/** In milliseconds, from each touch to the frame that shows its result. */
const touchTimes: number[] = []

export const seenTouchTimes = () => touchTimes

window.addEventListener(
  'pointerdown',
  async ({ timeStamp }) => touchTimes.push((await frameSent()) - timeStamp),
  { capture: true },
)

/** In milliseconds, until the grid shows the state before the last change. */
export async function timeUndo(): Promise<number> {
  const start = performance.now()
  undo()
  return (await frameSent()) - start
}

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

/** Frames per second since `countFrames` was called. */
export const frameRate = () => (1000 * frames.count) / (frames.to - frames.from)
