/*
 * Drives the picture dialog in a browser against the Firebase cloud whose servers the test setup
 * provides. The image model and a small PNG are made once, and a test that needs other behaviour
 * connects a changed copy of the model before it renders the dialog host. The last cases leave the
 * dialog out and check only which message a failing model leads to.
 */
import { beforeAll, beforeEach, expect, inject, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { openFirebaseCloud } from '../platform/cloud/firebase/firebase-cloud'
import { project } from '../platform/cloud/firebase/test-project.fixture'
import { encodePng } from '../platform/device/picture-codec'
import { saveFile } from '../platform/device/save-file'
import { DialogHost } from '../ui/messages/dialog-host'
import { aiErrorMessage } from './ai-error-message'
import { showAiImageDialog } from './ai-image-screen'

// With saving mocked, no file is written and the calls can be counted.
vi.mock('../platform/device/save-file')

let imageModel: Cloud['imageModel']
let picture: Uint8Array<ArrayBuffer>

beforeAll(async () => {
  imageModel = (await openFirebaseCloud(project, inject('cloudServers'))).imageModel
  const canvas = new OffscreenCanvas(8, 8)
  canvas.getContext('2d')!.fillRect(0, 0, 8, 8)
  picture = await encodePng(canvas)
})

/**
 * The name answers each remote value that is read, so it becomes the model id of the request.
 */
const connectModel = (model: Cloud['imageModel'], name = 'painter') =>
  connectCloud({ imageModel: model, remoteValues: { text: () => name } } as unknown as Cloud)

beforeEach(() => connectModel(imageModel))

const button = (name: string) => page.getByRole('button', { name, exact: true })

test('words become a picture, which is on the device before the page hands it over', async () => {
  const asked = vi.spyOn(imageModel, 'generate')
  await render(<DialogHost />)
  const kept = showAiImageDialog([{ name: 'Rose', colour: '#ff0000' }], picture)
  await page.getByRole('textbox').fill('On a fox')
  // The last switch adds the beads and starts off. The one for the picture starts on, so the
  // request carries both.
  await page.getByRole('switch').last().click()
  await button('ai_image.generate').click()
  // The picture is either still loading or not saved yet, and in both cases closing asks first.
  await button('app.close').click()
  await expect.element(page.getByText('ai_image.leave_title')).toBeVisible()
  await button('app.cancel').click()
  await button('common.done').click()
  expect(await kept).toEqual(picture)
  // Done saves a picture that was not downloaded before, and does so once.
  expect(saveFile).toHaveBeenCalledOnce()
  expect(asked.mock.calls[0][0]).toMatchObject({
    prompt: '**Miyuki Delica Bead Specifications:**\n- Rose, base color (#ff0000)\n\n\nOn a fox',
    picture,
  })
})

test('a blank wish asks nobody, and a long question can be given up', async () => {
  // This promise never settles, so the dialog keeps loading until the user stops it.
  const generate = vi.fn<Cloud['imageModel']['generate']>(() => new Promise(() => {}))
  connectModel({ ...imageModel, generate })
  await render(<DialogHost />)
  void showAiImageDialog([], picture)
  await page.getByRole('textbox').fill(' ')
  await button('ai_image.generate').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Please enter a prompt')
  expect(generate).not.toHaveBeenCalled()
  await page.getByRole('textbox').fill('On a fox')
  await button('ai_image.generate').click()
  await button('ai_image.stop').click()
  await expect.element(button('ai_image.generate')).toBeEnabled()
  expect(generate.mock.calls[0][0].signal?.aborted).toBe(true)
  // Stopping led back to the idle state, so closing needs no confirmation.
  await button('app.close').click()
})

test('without an image model the page says so and cannot ask', async () => {
  connectModel({ ...imageModel, isConfigured: false })
  await render(<DialogHost />)
  void showAiImageDialog([], picture)
  await expect.element(page.getByRole('note')).toHaveTextContent('ai_editor.not_configured')
  await expect.element(button('ai_image.generate')).toBeDisabled()
  await button('app.close').click()
})

test.each([
  ['refusing', /^No image was generated/],
  ['exhausted', /^API quota exceeded/],
])('what the user reads of a model that is %s', async (model, message) => {
  // Asks the model directly, without the retries and their pauses.
  const failure = await imageModel.generate({ model, prompt: 'Red' }).catch(aiErrorMessage)
  expect(failure).toMatch(message)
})
