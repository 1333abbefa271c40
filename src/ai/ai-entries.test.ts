/*
 * Checks when a picture is asked for before the product editor opens. Each test connects a small
 * cloud with or without an image model, passes a mock as the question and looks at whether the
 * navigator was told to move. The navigator mock and `sourcePicture` are shared, so both are set
 * anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { tracingImageProvider } from '../editor/state/tracing-image'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { connectNavigator } from '../ui/navigation'
import { openAiEditorFromGridEditor } from './ai-entries'
import { sourcePicture } from './source-picture'

const picture = new Uint8Array([1])
const go = vi.fn()

beforeEach(() => {
  go.mockReset()
  sourcePicture.setState(null, true)
  connectNavigator({
    go,
    back: () => {},
    canGoBack: () => true,
    location: () => ({ pathname: '/home', search: '' }),
  })
})

const connectModel = (isConfigured: boolean) =>
  connectCloud({ accounts: { current: () => null }, imageModel: { isConfigured } } as unknown as Cloud)

test('from the editor the photograph under the design is offered; who turns back stays', async () => {
  connectModel(true)
  tracingImageProvider.setState({ imageBytes: picture })
  // The first call answers like a cancelled question and the second with a picture, so one mock
  // covers both turning back and going on.
  const ask = vi.fn().mockResolvedValueOnce(null).mockResolvedValueOnce(picture)
  await openAiEditorFromGridEditor(ask)
  expect(ask).toHaveBeenCalledWith(picture)
  expect(go).not.toHaveBeenCalled()
  await openAiEditorFromGridEditor(ask)
  expect(sourcePicture.getState()).toEqual({ picture })
  expect(go).toHaveBeenCalledOnce()
})

test('without an image model nobody looks for a picture first', async () => {
  connectModel(false)
  const ask = vi.fn()
  await openAiEditorFromGridEditor(ask)
  expect(ask).not.toHaveBeenCalled()
  expect(go).toHaveBeenCalledOnce()
})
