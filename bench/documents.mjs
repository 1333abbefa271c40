/**
 * Measures the time from a tap on "Generate PDF" to the finished file, with letters on the beads, and the longest time
 * between two frames.
 */
export const patternDocument = (side) => async (tools) => {
  const page = await tools.openPage()
  await tools.inPage(page, 'signUpWithLibrary', 1, side)
  await page.goto(new URL('/designers', page.url()).href)
  await page.getByRole('button', { name: 'My designs' }).click()
  await page.locator('main .card').click()
  await page.getByRole('button', { name: /^Open/ }).click()
  await page.getByRole('button', { name: 'Skip' }).click() // the hints for new users
  await page.getByRole('button', { name: 'Export to PDF' }).click()
  await page.getByRole('checkbox', { name: /^Letters on the beads/ }).click()
  const [time, pause] = await page.getByRole('button', { name: 'Generate PDF' }).evaluate(async (button) => {
    const start = performance.now()
    button.click()
    let last = start
    let longest = 0
    while (!document.body.textContent.includes('What would you like to do?')) {
      const frame = await new Promise(requestAnimationFrame)
      longest = Math.max(longest, frame - last)
      last = frame
    }
    return [performance.now() - start, longest]
  })
  return `${(time / 1000).toFixed(2)} s, longest pause ${Math.round(pause)} ms`
}
