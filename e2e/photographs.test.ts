/*
 * Brings photographs into the editor through the file chooser and follows them as a pattern, as a
 * layer to trace, from the home page and as broken files. The pictures are drawn in the browser
 * with four plainly coloured quarters, so the colour of a single bead tells which quarter landed
 * there and whether a turn was applied. Results are read from the grid's description of a bead.
 * Changes are worked out and stored with a delay, which is why pauses come before some of the
 * checks and reloads.
 */
import { crc32 } from 'node:zlib'
import { expect, type Page, test } from '@playwright/test'
import { beadAt, openEditor, takeBeads, touchBead } from './steps'

/** Draws a picture with four coloured quarters and returns it as a PNG file. */
async function drawPicture(page: Page, width: number, height: number): Promise<Buffer> {
  const bytes = await page.evaluate(
    async ([width, height]) => {
      const canvas = new OffscreenCanvas(width, height)
      const context = canvas.getContext('2d')!
      // The quarters are filled in the order upper left, upper right, lower left, lower right:
      // red, green, blue, yellow. In a picture of 200 × 100, index 2 gives x = 0 and y = 50, so
      // blue is at the lower left.
      for (const [index, colour] of ['#c00', '#0a0', '#00c', '#fc0'].entries()) {
        context.fillStyle = colour
        const [x, y] = [(index % 2) * (width / 2), Math.floor(index / 2) * (height / 2)]
        context.fillRect(x, y, width / 2, height / 2)
      }
      // Spread into a plain array of numbers, which evaluate can hand over to Node, where
      // Buffer.from makes bytes of them again.
      return [...new Uint8Array(await (await canvas.convertToBlob()).arrayBuffer())]
    },
    [width, height],
  )
  return Buffer.from(bytes)
}

async function pickPicture(page: Page, buffer: Buffer, mimeType = 'image/png') {
  // Has to be waiting before the click, or the chooser could open unnoticed. The file's name has
  // no extension, so only the MIME type calls it a picture, even where the bytes are none.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: 'Gallery' }).click()
  await (await chooser).setFiles({ name: 'picture', mimeType, buffer })
}

test('a photograph is cut and turned, tried out in other sizes and beads, and becomes the design until undo', async ({
  page,
}) => {
  await openEditor(page)
  await page.getByRole('button', { name: 'Photo', exact: true }).click()
  await pickPicture(page, await drawPicture(page, 200, 100))
  await page.getByRole('button', { name: 'Turn right' }).click()
  await page.getByRole('button', { name: 'Make a pattern' }).click()

  const rows = page.getByRole('group', { name: 'Rows' })
  await expect(rows).toContainText('80')
  await rows.getByRole('button', { name: 'Rows −' }).click()
  await page.getByRole('radio', { name: 'Peyote' }).click()
  await page.getByRole('combobox', { name: 'Palette' }).click()
  await page.getByRole('option', { name: 'Preciosa (4)' }).click()
  await page.getByRole('button', { name: 'Back to crop' }).click()
  await page.getByRole('button', { name: 'Make a pattern' }).click()
  await page.getByRole('combobox', { name: 'Palette' }).click()
  await page.getByRole('option', { name: 'Preciosa (4)' }).click()
  await page.waitForTimeout(1500) // the beads are updated with a delay
  await page.getByRole('button', { name: 'Pattern', exact: true }).click()

  // After the turn to the right, the lower left quarter is at the top left.
  await expect.poll(() => beadAt(page, 1, 1)).toContain('Crystal AB')
  // Red was drawn at the upper left, so the turn brings it to the upper right, where column 40
  // lies.
  expect(await beadAt(page, 1, 40)).toContain('Opaque Red')
  // One step back is enough to remove the whole pattern from the design.
  await page.getByRole('button', { name: 'Undo' }).click()
  expect(await beadAt(page, 1, 1)).not.toContain('Crystal AB')
})

test('a photograph lies under the grid to be traced: aligned, sampled, transferred, and there after a reload', async ({
  page,
}) => {
  await openEditor(page)
  await page.getByRole('button', { name: 'Photo', exact: true }).click()
  await pickPicture(page, await drawPicture(page, 100, 100))
  await page.getByRole('button', { name: 'Trace by hand' }).click()
  await page.getByRole('button', { name: 'Stretch' }).click()
  await page.getByRole('button', { name: 'Auto-align' }).click()
  await page.getByRole('button', { name: 'Done' }).click()

  await page.getByRole('button', { name: 'Pick', exact: true }).click()
  await touchBead(page, 2, 2)
  await page.getByRole('switch', { name: 'Lock to Grid' }).click()
  // Bead 2, 2 lies over the red upper left quarter. The bead touched after it, 9, 9, must then
  // carry a red.
  await touchBead(page, 9, 9)
  const picked = await beadAt(page, 9, 9)
  expect(picked).toMatch(/red/i)

  await page.getByRole('button', { name: 'Transfer' }).click()
  await page.getByRole('button', { name: 'See the result' }).click()
  await page.getByRole('button', { name: 'Put into the grid' }).click()
  // The transfer works from the photograph: bead 1, 1 gets exactly the red that was picked, while
  // bead 9, 9 loses the one it had.
  await expect.poll(() => beadAt(page, 1, 1)).toBe(picked)
  expect(await beadAt(page, 9, 9)).not.toBe(picked)

  await page.getByRole('button', { name: 'Hide', exact: true }).click()
  await page.waitForTimeout(1500) // changes are stored within a second
  await page.reload()
  // A button named Show is there after the reload only if the photograph was stored together with
  // its being hidden. The lock to the grid must have been kept with it.
  await page.getByRole('button', { name: 'Show', exact: true }).click()
  await expect(page.getByRole('switch', { name: 'Lock to Grid' })).toBeChecked()
})

test('from the home page, a photograph to trace joins the open design, and a pattern asks before it begins a new one', async ({
  page,
}) => {
  await openEditor(page)
  await takeBeads(page, 'DB0727')
  await touchBead(page, 2, 2)
  // This bead marks the open design. Finding it again later tells that the photograph joined this
  // design and did not replace it.
  const painted = await beadAt(page, 2, 2)
  const goHome = async () => {
    await page.getByRole('button', { name: 'Menu' }).click()
    await page.getByRole('button', { name: 'Back to the designers' }).click()
    await page.waitForURL(/designers/)
  }
  await goHome()
  // The reload clears the page's memory, so the open design has to come back from storage.
  await page.reload()
  await page.getByRole('button', { name: 'Photo to pattern' }).click()
  await pickPicture(page, await drawPicture(page, 100, 100))
  await page.getByRole('button', { name: 'Trace by hand' }).click()
  await expect.poll(() => beadAt(page, 2, 2)).toBe(painted)
  await page.waitForTimeout(1500) // changes are stored within a second
  await page.reload()
  await page.getByRole('button', { name: 'Hide', exact: true }).click()

  await goHome()
  await page.getByRole('button', { name: 'Photo to pattern' }).click()
  await pickPicture(page, await drawPicture(page, 100, 100))
  await page.getByRole('button', { name: 'Make a pattern' }).click()
  await page.getByRole('button', { name: 'Pattern', exact: true }).click()
  // The pattern would take the place of a design that already holds a bead, so it has to be
  // confirmed here.
  await page.getByRole('button', { name: 'Create', exact: true }).click()
  // Row 60 at the left edge falls into the lower left quarter, which was drawn in blue.
  await expect.poll(() => beadAt(page, 60, 1)).toContain('Cobalt')
  // There is nothing to undo in a new design, unlike in the first test, where the pattern went
  // into the open one and could be taken back.
  await expect(page.getByRole('button', { name: 'Undo' })).toBeDisabled()
})

test('files that are no sound pictures are named as such, and the next one opens', async ({ page }) => {
  await openEditor(page)
  const picture = await drawPicture(page, 60, 60)
  // The file's header claims a size of 12,000 × 12,000 pixels.
  const enormous = Buffer.from(picture)
  // In a PNG file the width stands at byte 16 and the height at byte 20, both as 32-bit numbers
  // with the highest byte first.
  enormous.writeUInt32BE(12_000, 16)
  enormous.writeUInt32BE(12_000, 20)
  // The checksum at byte 29 covers the header's type and data, bytes 12 to 28. With the old
  // checksum the file would count as damaged, and the message about its size would not be what is
  // tested.
  enormous.writeUInt32BE(crc32(enormous.subarray(12, 29)), 29)
  // The second file ends after byte 19, right behind the width, so its header is cut off in the
  // middle.
  for (const [file, message] of [
    [Buffer.from('no picture'), 'no picture that can be opened'],
    [picture.subarray(0, 20), 'no picture that can be opened'],
    [enormous, 'too large for this device'],
  ] as const) {
    await page.getByRole('button', { name: 'Photo', exact: true }).click()
    await pickPicture(page, file)
    await expect(page.getByText(message)).toBeVisible()
  }
  await page.getByRole('button', { name: 'Photo', exact: true }).click()
  // With 2 × 2 pixels each quarter is a single pixel, the smallest picture that still has all four
  // colours.
  await pickPicture(page, await drawPicture(page, 2, 2))
  await page.getByRole('button', { name: 'Make a pattern' }).click()
  await page.getByRole('button', { name: 'Pattern', exact: true }).click()
  await expect.poll(() => beadAt(page, 1, 1)).toMatch(/red/i)
})
