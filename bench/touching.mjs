/** A new device with the large canvas on its screen, and its touch screen as the browser reports it. */
async function openCanvas({ openPage, inPage }, finger) {
  const page = await openPage()
  await inPage(page, 'openLargeCanvas', finger)
  // Until all pictures of beads are there.
  await page.waitForTimeout(3000)
  const session = await page.context().newCDPSession(page)
  const gesture = (name, options) =>
    session.send(`Input.synthesize${name}Gesture`, { x: 206, y: 450, gestureSourceType: 'touch', ...options })
  const touch = (type, ...touchPoints) => session.send('Input.dispatchTouchEvent', { type, touchPoints })
  return { page, gesture, touch }
}

/** Half of the times are shorter. */
const usual = (times) => `${times.toSorted((a, b) => a - b)[times.length >> 1].toFixed(1)} ms`

async function paintBeads({ page, touch }) {
  for (let bead = 0; bead < 31; bead += 1) {
    await touch('touchStart', { x: 40 + 11 * bead, y: 250 + 13 * bead })
    await page.waitForTimeout(50)
    await touch('touchEnd')
    await page.waitForTimeout(50)
  }
}

/** From a touch to the frame that shows the painted bead. */
export async function pointerToPixels(tools) {
  const canvas = await openCanvas(tools, 'paints')
  await paintBeads(canvas)
  return usual(await tools.inPage(canvas.page, 'seenTouchTimes'))
}

export async function undoTime(tools) {
  const canvas = await openCanvas(tools, 'paints')
  await paintBeads(canvas)
  const times = []
  for (let step = 0; step < 25; step += 1) times.push(await tools.inPage(canvas.page, 'timeUndo'))
  return usual(times)
}

/** While a finger pushes the grid about and two fingers zoom. */
export async function panAndZoomRate(tools) {
  const { page, gesture } = await openCanvas(tools, 'pans')
  await tools.inPage(page, 'countFrames')
  for (const way of [1, -1]) {
    await gesture('Scroll', { xDistance: 150 * way, yDistance: 300 * way, speed: 500, preventFling: true })
    await gesture('Pinch', { scaleFactor: 2 ** way, relativeSpeed: 300 })
  }
  return `${Math.round(await tools.inPage(page, 'frameRate'))} frames a second`
}
