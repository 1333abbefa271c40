import { cdp } from 'vitest/browser'

interface Session {
  send(method: string, parameters: object): Promise<unknown>
}

export type Finger = readonly [x: number, y: number]

/** Converts a point of the test's own page, which is a scaled frame, to the page around it. */
function onScreen([x, y]: Finger) {
  const { left, top, width } = window.frameElement!.getBoundingClientRect()
  const scale = width / window.innerWidth
  return { x: left + scale * x, y: top + scale * y }
}

let fingersDown = 0

/** Sends real touch events. Each call lists all fingers that are now on the screen. */
export async function touch(...fingers: readonly Finger[]): Promise<void> {
  const type = fingers.length === 0 ? 'touchEnd' : fingers.length > fingersDown ? 'touchStart' : 'touchMove'
  fingersDown = fingers.length
  const touchPoints = fingers.map((at, id) => ({ ...onScreen(at), id }))
  await (cdp() as Session).send('Input.dispatchTouchEvent', { type, touchPoints })
  // Browsers deliver moves at the start of a frame.
  await new Promise(requestAnimationFrame)
}

/** Draws a line with a pen. */
export async function drawWithPen(from: Finger, to: Finger): Promise<void> {
  const steps = [
    ['mousePressed', from],
    ['mouseMoved', to],
    ['mouseReleased', to],
  ] as const
  for (const [type, at] of steps) {
    const pen = { type, ...onScreen(at), pointerType: 'pen', button: 'left', buttons: 1, clickCount: 1 }
    await (cdp() as Session).send('Input.dispatchMouseEvent', pen)
    await new Promise(requestAnimationFrame)
  }
}
