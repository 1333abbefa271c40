/*
 * Opens the finished piece in the 3D preview, once with WebGL and once with WebGL refused. A
 * canvas has no elements to look for, so a screenshot is judged by how many different colours it
 * holds: a shaded piece has far more than an empty view. The counts are polled because the drawing
 * appears some time after the buttons.
 */
import { expect, type Page, test } from '@playwright/test'
import { openEditor } from './steps'

/** Counts the colours in the middle third of the screen. A blank view has only a few. */
async function countColours(page: Page): Promise<number> {
  // The screenshot is taken in Node but decoded in the browser, so it travels as base64 text.
  const picture = (await page.screenshot({ type: 'png' })).toString('base64')
  return page.evaluate(async (picture) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${picture}`)).blob())
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
    canvas.drawImage(image, 0, 0)
    // For a screenshot 900 pixels high, rows 300 to 599 are read, over the full width.
    const third = Math.round(image.height / 3)
    const { data } = canvas.getImageData(0, third, image.width, third)
    // The four bytes of a pixel are read as one 32-bit number, so equal colours give equal numbers
    // and the set keeps one of each.
    return new Set(new Uint32Array(data.buffer)).size
  }, picture)
}

test('the finished piece: opened, bent into a ring, saved as a picture, there after a reload', async ({
  page,
}) => {
  // Three waits below may take up to a minute each, more than Playwright's default limit for a
  // whole test.
  test.setTimeout(180_000)
  await openEditor(page)
  const editor = page.getByRole('application', { name: 'Your design' })
  // Going back before the view has started leads to the editor.
  await page.getByRole('button', { name: '3D Preview' }).click()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(editor).toBeVisible()

  await page.getByRole('button', { name: '3D Preview' }).click()
  const share = page.getByRole('button', { name: 'Save & Share' })
  await expect(share).toBeEnabled({ timeout: 60_000 })
  await expect(page.getByRole('button', { name: 'Flat', pressed: true })).toBeVisible()

  await page.getByRole('button', { name: 'Full Circle' }).click()
  // The new form must be chosen before the colours are counted, or the count could still belong to
  // the flat piece.
  await expect(page.getByRole('button', { name: 'Full Circle', pressed: true })).toBeVisible()
  await expect.poll(() => countColours(page), { timeout: 60_000 }).toBeGreaterThan(200)

  const download = page.waitForEvent('download')
  await share.click()
  expect((await download).suggestedFilename()).toMatch(/^orvane_3d_preview_\d+\.png$/)
  await expect(page.getByText('Saved to your device')).toBeVisible()

  await page.reload()
  await expect(share).toBeEnabled({ timeout: 60_000 })
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(editor).toBeVisible()
})

test('a browser that cannot draw in space gets the projected preview, which turns with a finger', async ({
  page,
}) => {
  // Runs before the page's own scripts on each load, so the editor meets the changed getContext
  // from the start.
  await page.addInitScript(() => {
    const getContext = HTMLCanvasElement.prototype.getContext as (...request: unknown[]) => unknown
    // A plain function and not an arrow, because this must be the canvas that was asked. The
    // beginning webgl covers webgl2 as well, and null is what a browser returns for a context it
    // cannot give. Other requests, such as 2d, reach the real method.
    HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...request: unknown[]) {
      return String(request[0]).startsWith('webgl') ? null : getContext.apply(this, request)
    } as typeof HTMLCanvasElement.prototype.getContext
  })
  await openEditor(page)
  await page.getByRole('button', { name: '3D Preview' }).click()
  await expect(page.getByText('This browser cannot draw in 3D.')).toBeVisible()
  await expect(page.getByText('Drag to turn, pinch to zoom')).toBeVisible()
  await expect.poll(() => countColours(page)).toBeGreaterThan(100)

  await page.getByRole('button', { name: 'Vertical Cylinder' }).click()
  const before = await page.screenshot()
  await page.mouse.move(180, 300)
  await page.mouse.down()
  // The 50 pixels to the right arrive as four separate moves, like those of a finger being
  // dragged.
  await page.mouse.move(230, 300, { steps: 4 })
  await page.mouse.up()
  // Compares the whole screen byte by byte and waits until it differs from the picture taken
  // before the drag.
  await expect.poll(async () => before.equals(await page.screenshot())).toBe(false)

  await page.getByRole('button', { name: 'Increase Bead Size' }).click()
  await expect(page.getByText('80%')).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
})
