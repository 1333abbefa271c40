/** The largest design as a piece in space, from its grid to the buffers of the graphics card. */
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
  const { contexts, megabytes } = await inPage(page, 'openOften', 20)
  await page.context().close()
  return `${contexts} contexts, ${megabytes.toFixed(1)} MB`
}
