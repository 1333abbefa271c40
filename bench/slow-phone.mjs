/** A common phone is about four times slower than a desktop computer. */
const slowdown = 4

/** Opens the editor for a returning user, on a throttled processor that measures its work. */
async function openSlowEditor({ openPage, inPage }) {
  const page = await openPage()
  await inPage(page, 'signUpWithLibrary', 1, 50)
  await page.goto(new URL('/home', page.url()).href)
  await page.getByRole('button', { name: 'Skip' }).click()
  const processor = await page.context().newCDPSession(page)
  await processor.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await processor.send('Performance.enable', { timeDomain: 'threadTicks' })
  /**
   * Milliseconds spent on scripts, styles and layout. Drawing is left out, because it is done by the graphics card,
   * which is missing here.
   */
  const workTime = async () => {
    const { metrics } = await processor.send('Performance.getMetrics')
    const seconds = (name) => metrics.find((metric) => metric.name === name).value
    return 1000 * (seconds('ScriptDuration') + seconds('RecalcStyleDuration') + seconds('LayoutDuration'))
  }
  return { page, workTime }
}

const median = (times) => Math.round(times.toSorted((a, b) => a - b)[times.length >> 1])

/** Measures the time from opening the address to a grid that can be painted on. */
export async function slowStart(tools) {
  const { page, workTime } = await openSlowEditor(tools)
  const times = []
  for (let run = 0; run < 5; run += 1) {
    await page.reload({ waitUntil: 'commit' })
    await page.waitForFunction(() => document.querySelector('[role=application] canvas')?.width > 300)
    times.push(await workTime())
    await page.waitForTimeout(1500)
  }
  return `${median(times)} ms`
}

/** Measures the taps that cause the most work, each until nothing more happens. */
export async function slowTouches(tools) {
  const { page, workTime } = await openSlowEditor(tools)
  const timeOf = async (touch) => {
    const before = await workTime()
    await touch()
    await page.waitForTimeout(600)
    return (await workTime()) - before
  }
  const tapTool = (name) => page.getByRole('button', { name, exact: true }).tap()
  const grid = await page.getByRole('application').boundingBox()
  const paint = (step) => page.touchscreen.tap(grid.x + 100 + 26 * step, grid.y + grid.height / 2)
  const results = []
  for (const name of ['Palette', 'Mirror', 'Select', 'a bead', 'Undo']) {
    const times = []
    for (let step = 0; step < 5; step += 1) {
      times.push(await timeOf(() => (name === 'a bead' ? paint(step) : tapTool(name))))
      if (!['a bead', 'Undo'].includes(name)) await tapTool(name)
    }
    results.push(`${name} ${median(times)}`)
  }
  return `${results.join(', ')} ms`
}
