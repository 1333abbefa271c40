/*
 * Runs the whole wizard in a real browser, from opening it with a picture to saving the result,
 * including failures, leaving early and a missing model. The image model comes from a Firebase
 * cloud opened on test servers, while saving a file is mocked. Before each test the normal model
 * is connected and the message hidden; a test then swaps the model to steer what the next request
 * does. Buttons and titles are found by their translation keys, since these appear untranslated
 * here.
 */
import { ThemeProvider } from '@mui/material/styles'
import { createMemoryRouter, RouterProvider } from 'react-router'
import { beforeAll, beforeEach, expect, inject, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { Cloud } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openFirebaseCloud } from '../../platform/cloud/firebase/firebase-cloud'
import { project } from '../../platform/cloud/firebase/test-project.fixture'
import { encodePng } from '../../platform/device/picture-codec'
import { saveFile } from '../../platform/device/save-file'
import { hideMessage, shownMessage } from '../../ui/messages/messages'
import { connectNavigator, routePaths } from '../../ui/navigation'
import { orvaneTheme } from '../../ui/theme'
import { openAiProductEditor } from '../ai-entries'
import { ProductEditorScreen } from './product-editor-screen'

// Replaces saveFile with a mock, so nothing is downloaded and the tests can read the file that was
// passed to it.
vi.mock('../../platform/device/save-file')

let imageModel: Cloud['imageModel']
let picture: Uint8Array<ArrayBuffer>

// Opening the cloud and encoding the black 200 by 200 picture happen once, as the tests do not
// alter either of them.
beforeAll(async () => {
  imageModel = (await openFirebaseCloud(project, inject('cloudServers'))).imageModel
  const canvas = new OffscreenCanvas(200, 200)
  canvas.getContext('2d')!.fillRect(0, 0, 200, 200)
  picture = await encodePng(canvas)
  // Skips the pauses between attempts, which are tested elsewhere.
  const wait = window.setTimeout.bind(window)
  // The real timer was bound before this spy replaces it; otherwise the mock would call itself
  // without end. Other delays pass through unchanged, and the recorded calls let a test check how
  // long a message stays.
  vi.spyOn(window, 'setTimeout').mockImplementation(((run: () => void, time = 0) =>
    wait(run, time === 2000 || time === 4000 ? 0 : time)) as typeof setTimeout)
})

/**
 * Connects a cloud with just the parts these tests use: a signed-in user, the model and one remote
 * value. That value is the given name whichever key is asked for, and names such as "exhausted" or
 * "refusing" make the model fail in that way.
 */
const connectModel = (model: Cloud['imageModel'], name = 'painter') =>
  connectCloud({
    accounts: { current: () => ({ uid: 'ann' }) },
    imageModel: model,
    remoteValues: { text: () => name },
  } as unknown as Cloud)

beforeEach(() => {
  connectModel(imageModel)
  hideMessage()
})

async function openWizard() {
  const router = createMemoryRouter([
    { path: '/', element: <h1>Home</h1> },
    { path: routePaths.aiProductEditor, element: <ProductEditorScreen /> },
  ])
  // Has to come before the wizard is opened, so that navigation from outside React reaches this
  // router. Going back two pages becomes navigate(-2).
  connectNavigator({
    go: (location, options) => void router.navigate(location, options),
    back: (pages) => void router.navigate(-pages),
    canGoBack: () => true,
    location: () => router.state.location,
  })
  await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <RouterProvider router={router} />
    </ThemeProvider>,
  )
  // The app starts on the home page and opens the wizard from there, so closing the wizard leads
  // to the title "Home".
  openAiProductEditor({ picture, sizeCm: { width: 5.24, height: 2.62 }, stitch: 'peyote' })
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const title = (name: string) => expect.element(page.getByRole('heading', { name, exact: true })).toBeVisible()

/**
 * One after another, because a button may not exist until the press before it has opened its page.
 */
async function press(...names: readonly string[]) {
  for (const name of names) await button(name).click()
}

/**
 * Ends on the hardware page, which exists for earrings but not for the default bracelet.
 */
const toHardware = [
  'ai_editor.product_earrings',
  'ai_editor.next',
  'ai_editor.scene_wedding',
  'ai_editor.next',
]

test('from a piece to its picture, which is on the device before the wizard closes', async () => {
  const asked = vi.spyOn(imageModel, 'generate')
  await openWizard()
  // Goes back from the hardware page to the first page and forward again without choosing anew;
  // the prompt below shows that the choices were kept.
  await press(...toHardware, 'ai_editor.hardware_earringHook', 'app.back', 'app.back')
  await press('ai_editor.next', 'ai_editor.next', 'ai_editor.generate_image')
  await title('ai_editor.your_result')
  const { prompt, picture: sent } = asked.mock.calls[0][0]
  expect(sent).toEqual(picture)
  // The measured 5.24 by 2.62 cm reaches the prompt as 5.0 by 2.5.
  for (const words of ['5.0 cm wide by 2.5 cm high', 'peyote stitch', 'hook earrings', 'Context: Wedding'])
    expect(prompt).toContain(words)

  await press('ai_editor.use_image')
  await title('Home')
  const [file] = vi.mocked(saveFile).mock.lastCall!
  expect(file.name).toMatch(/^orvane_ai_earrings_\d+\.png$/)
  expect(file.bytes).not.toEqual(picture) // it has a watermark
})

test('a failure is told on whatever page it happens, and the page stays', async () => {
  await openWizard()
  // Swapped after the wizard has opened, so that the request fails and not the opening.
  connectModel(imageModel, 'exhausted')
  await press('ai_editor.next', 'ai_editor.generate_image')
  // On the scene page the error stands in the page itself; on the hardware and result pages below
  // it comes as a message.
  await expect.element(page.getByRole('alert')).toHaveTextContent('API quota exceeded')

  connectModel(imageModel, 'refusing')
  await press('app.back', ...toHardware, 'ai_editor.generate_image')
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toMatch(/^No image was generated/))
  expect(setTimeout).toHaveBeenCalledWith(hideMessage, 15_000) // long enough for users who are looking elsewhere
  await title('ai_editor.accessory_type')

  connectModel(imageModel)
  await press('ai_editor.generate_image')
  await title('ai_editor.your_result')
  connectModel(imageModel, 'exhausted')
  await press('ai_editor.regenerate')
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toMatch(/^API quota exceeded/))
  // The earlier result is still there, because a failed attempt sets the error and leaves the
  // result alone.
  await title('ai_editor.your_result')
})

test('who leaves meanwhile hears of the result, and finds it', async () => {
  let finish = () => {}
  // Holds the model back until finish is called, so that the wizard is surely closed before the
  // picture arrives.
  const isAllowed = new Promise<void>((resolve) => {
    finish = resolve
  })
  const generate: typeof imageModel.generate = (request) => isAllowed.then(() => imageModel.generate(request))
  connectModel({ ...imageModel, generate })
  await openWizard()
  await press('ai_editor.next', 'ai_editor.generate_image', 'app.close')
  await title('Home')
  finish()
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toBe('ai_editor.ready'))
  // Runs the action of the message directly. It opens the wizard again, which then moves on by
  // itself to the result page.
  shownMessage.getState()!.action!.run()
  await title('ai_editor.your_result')
})

test('a picture that is closed unseen by any device waits, and one that was saved does not', async () => {
  await openWizard()
  await press('ai_editor.next', 'ai_editor.generate_image')
  await title('ai_editor.your_result')
  // Closes without saving, so the result counts as unsaved although the user has seen it.
  await press('app.close')
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toBe('ai_editor.ready'))
  shownMessage.getState()!.action!.run()
  await title('ai_editor.your_result')
  hideMessage()

  await press('ai_editor.use_image')
  await title('Home')
  // Had the wizard announced the result again on closing, "ready" would have replaced this
  // message.
  expect(shownMessage.getState()?.text).toBe('export.saved_to_device')
})

test('without an image model the first page says so before anybody has chosen anything', async () => {
  connectModel({ ...imageModel, isConfigured: false })
  await openWizard()
  await expect.element(page.getByText('ai_editor.not_configured')).toBeVisible()
  // The query does not wait, so it comes after the text is visible; earlier it could pass on a
  // page that is still empty.
  expect(button('ai_editor.next').query()).toBeNull()
})
