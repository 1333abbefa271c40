/** Builds the 3-D piece of the largest design, from its grid to the buffers of the graphics card. */
export async function buildingTime({ openPage, inPage }) {
  const page = await openPage()
  const milliseconds = await inPage(page, 'buildPiece', 300, 300)
  await page.context().close()
  return `${Math.round(milliseconds)} ms`
}

export async function costOfTurning({ openPage, inPage }) {
  const page = await openPage()
  const ratio = await inPage(page, 'turningCost', 200, 25)
  await page.context().close()
  return `${ratio.toFixed(1)} times`
}

export async function contextsLeft({ openPage, inPage }) {
  const page = await openPage()
  const browser = await page.context().newCDPSession(page)
  const megabytes = async () => {
    await browser.send('HeapProfiler.collectGarbage')
    return (await browser.send('Runtime.getHeapUsage')).usedSize / 2 ** 20
  }
  await inPage(page, 'openOften', 2) // loads everything that stays in memory anyway
  const before = await megabytes()
  const contexts = await inPage(page, 'openOften', 20)
  const more = (await megabytes()) - before
  await page.context().close()
  return `${contexts} contexts, ${more.toFixed(1)} MB`
}
