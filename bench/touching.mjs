/** Shows something to touch on a new device. Returns functions that send touches as a real touch screen would. */
async function openDevice({ openPage, inPage }, ...content) {
  const page = await openPage()
  await inPage(page, ...content)
  // Waits until all pictures of beads are drawn.
  await page.waitForTimeout(3000)
  const session = await page.context().newCDPSession(page)
  const gesture = (name, options) =>
    session.send(`Input.synthesize${name}Gesture`, { x: 206, y: 450, gestureSourceType: 'touch', ...options })
  const touch = (type, ...touchPoints) => session.send('Input.dispatchTouchEvent', { type, touchPoints })
  return { page, gesture, touch }
}

const median = (times) => times.toSorted((a, b) => a - b)[times.length >> 1].toFixed(1)

async function touchBeads({ page, touch }) {
  for (let bead = 0; bead < 31; bead += 1) {
    await touch('touchStart', { x: 40 + 11 * bead, y: 250 + 13 * bead })
    await page.waitForTimeout(50)
    await touch('touchEnd')
    await page.waitForTimeout(50)
  }
}

async function touchTime(tools, ...content) {
  const device = await openDevice(tools, ...content)
  await touchBeads(device)
  return median(await tools.inPage(device.page, 'seenTouchTimes'))
}

/** Measures the time from a touch to the frame that shows the painted bead. */
export async function pointerToPixels(tools) {
  const bead = await touchTime(tools, 'openLargeCanvas', 'paints')
  return `${bead} ms (a mere picture: ${await touchTime(tools, 'openPicture')} ms)`
}

export async function undoTime(tools) {
  const device = await openDevice(tools, 'openLargeCanvas', 'paints')
  await touchBeads(device)
  const times = []
  for (let step = 0; step < 25; step += 1) times.push(await tools.inPage(device.page, 'timeUndo'))
  return `${median(times)} ms`
}

async function movingRate(tools, ...content) {
  const { page, gesture } = await openDevice(tools, ...content)
  await tools.inPage(page, 'countFrames')
  for (const way of [1, -1]) {
    await gesture('Scroll', { xDistance: 150 * way, yDistance: 300 * way, speed: 500, preventFling: true })
    await gesture('Pinch', { scaleFactor: 2 ** way, relativeSpeed: 300 })
  }
  return Math.round(await tools.inPage(page, 'frameRate'))
}

/** Measures the frame rate while a finger pans the grid and two fingers zoom it. */
export async function panAndZoomRate(tools) {
  const grid = await movingRate(tools, 'openLargeCanvas', 'pans')
  return `${grid} frames a second (a mere picture: ${await movingRate(tools, 'openPicture')})`
}
