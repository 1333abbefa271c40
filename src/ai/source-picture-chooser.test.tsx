/*
 * Tests the chooser for the source picture in a real browser page. The picker for files is mocked,
 * while the dialog, the decoding and the scaling are real. Each test starts the chooser without
 * awaiting it, presses a button in the dialog, and then awaits the answer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pickPictureFile } from '../platform/device/pick-file'
import { decodePicture, encodePng } from '../platform/device/picture-codec'
import { DialogHost } from '../ui/messages/dialog-host'
import { shownMessage } from '../ui/messages/messages'
import { showAiImageSourceChooser } from './source-picture-chooser'

vi.mock('../platform/device/pick-file')

// The dialogs are drawn by this host, so there would be no button to press without it.
beforeEach(async () => void (await render(<DialogHost />)))

/**
 * Buttons are found by translation key, such as 'ai_source.camera_title', because the tests see
 * keys in place of texts.
 */
const take = (source: string) => page.getByRole('button', { name: `ai_source.${source}_title` }).click()

test('the picture under the design is taken as it is', async () => {
  const tracing = new Uint8Array([1])
  const picture = showAiImageSourceChooser(tracing)
  await take('tracing_image')
  // `toBe` compares identity, so the bytes must come back as the same array and not as a copy.
  expect(await picture).toBe(tracing)
})

test('a large photograph comes as large as the model can use it', async () => {
  const canvas = new OffscreenCanvas(4096, 1024)
  canvas.getContext('2d')
  const photograph = await encodePng(canvas)
  vi.mocked(pickPictureFile).mockResolvedValueOnce(new File([photograph], 'a.png'))
  const picture = showAiImageSourceChooser()
  await take('camera')
  // The longest side is limited to 2048. From 4096 × 1024 this gives a factor of 0.5, so 2048 ×
  // 512.
  expect(await decodePicture(new Blob([(await picture)!]))).toMatchObject({ width: 2048, height: 512 })
  expect(pickPictureFile).toHaveBeenCalledWith('camera')
})

test('a file that is no picture is said to be none; turning back says nothing', async () => {
  vi.mocked(pickPictureFile).mockResolvedValueOnce(new File(['no picture'], 'a.png'))
  const unreadable = showAiImageSourceChooser()
  await take('gallery')
  // An unreadable file also resolves to null, so the message is what tells it from turning back.
  expect(await unreadable).toBeNull()
  expect(shownMessage.getState()?.text).toBe('ai_source.picker_error')
  const left = showAiImageSourceChooser()
  await page.getByRole('button', { name: 'app.cancel' }).click()
  expect(await left).toBeNull()
})
