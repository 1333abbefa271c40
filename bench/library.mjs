/** Opens the home page for a user with a full library. */
async function openHome({ openPage, inPage }, designs, side) {
  const page = await openPage()
  await inPage(page, 'signUpWithLibrary', designs, side)
  await page.goto(new URL('/designers', page.url()).href)
  await page.getByRole('button', { name: 'My designs' }).waitFor()
  return page
}

/** In milliseconds, from a press on the button to the frame that shows the element. */
const timeUntil = (button, shown) =>
  button.evaluate(async (pressed, selector) => {
    const start = performance.now()
    pressed.click()
    while (!document.querySelector(selector)) await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, shown)

/** Measures the list of all designs: opening, scrolling and searching it. */
export async function libraryOfThousands(tools) {
  const page = await openHome(tools, 2000, 50)
  const opening = await timeUntil(page.getByRole('button', { name: 'My designs' }), 'main .card')
  const session = await page.context().newCDPSession(page)
  await tools.inPage(page, 'countFrames')
  for (const yDistance of [-8000, 4000]) {
    const gesture = { x: 206, y: 450, yDistance, speed: 3000, gestureSourceType: 'touch' }
    await session.send('Input.synthesizeScrollGesture', gesture)
  }
  const frames = await tools.inPage(page, 'frameRate')
  const search = await page.getByRole('searchbox').evaluate(async (field) => {
    const start = performance.now()
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value').set.call(field, '1999')
    field.dispatchEvent(new Event('input', { bubbles: true }))
    while (document.querySelectorAll('main .card').length > 1) await new Promise(requestAnimationFrame)
    return performance.now() - start
  })
  return `${Math.round(opening)} ms, ${Math.round(frames)} frames a second, ${Math.round(search)} ms`
}

/** Measures the time from a tap on "Open" until the editor shows the design. */
export async function openLargeDesign(tools) {
  const page = await openHome(tools, 1, 300)
  await page.getByRole('button', { name: 'My designs' }).click()
  await page.locator('main .card').click()
  const opening = await timeUntil(page.getByRole('button', { name: /^Open/ }), '[role=application] canvas')
  return `${Math.round(opening)} ms`
}
