/*
 * Checks that a photograph for tracing is seen only with the design it was added to, both while
 * the editor stays open and after a reload. A reload is imitated by leaving the editor, resetting
 * the store in memory and entering again, so the photograph can then come only from the device.
 * The last test covers a failed write.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { DesignDocument } from '../../model/design-document'
import type { Cloud } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { deviceFiles } from '../../platform/storage/device-files'
import { watchFailedWrites } from '../../platform/storage/failed-writes'
import { openInEditor } from './incoming-design'
import { stitchOf } from './stitch-state'
import { isPhotographVisible, setTracingImageFromBytes, tracingImageProvider } from './tracing-image'
import { keepTracingImage } from './tracing-image-session'

// The stored photograph belongs to a user, and this uid is the end of the path `tracing/ann` that
// the tests look up.
connectCloud({ accounts: { current: () => ({ uid: 'ann' }) } } as unknown as Cloud)

const tracing = tracingImageProvider.getState
const open = (id: string | null, isResumed = false) =>
  openInEditor({
    grid: filledGrid(3, 3),
    stitch: stitchOf('loom', null),
    document: id ? DesignDocument.fromMap({ id }) : null,
    isResumed,
  })

/**
 * Kept outside the tests so that `afterEach` can also stop the keeper when a test fails midway.
 */
let leaveEditor = () => {}
const enterEditor = () => (leaveEditor = keepTracingImage())

afterEach(() => leaveEditor())

/** Opens a design, adds a photograph, and closes the editor as a reload does. */
async function reloadWithPhotograph() {
  await open('rose')
  enterEditor()
  setTracingImageFromBytes(Uint8Array.of(1))
  await vi.waitFor(async () => expect(await deviceFiles().details('tracing/ann')).not.toBeNull())
  leaveEditor()
  await new Promise((resolve) => setTimeout(resolve, 200))
  // Replaces the whole state. Without this the photograph would still be in memory, and the tests
  // would not show that it was read back.
  tracingImageProvider.setState(tracingImageProvider.getInitialState(), true)
}

// The columns are the case, the id of the design opened next, whether it is resumed, and whether
// the photograph is then visible.
test.each<[string, string | null, boolean, boolean]>([
  ['the same design', 'rose', false, true],
  ['another design', 'lily', false, false],
  ['a new design', null, false, false],
  ['the session, not saved yet', null, true, true],
])('a photograph to trace belongs to its design. Then comes %s', async (_, id, isResumed, isSeen) => {
  await open('rose')
  setTracingImageFromBytes(Uint8Array.of(1))
  await open(id, isResumed)
  expect(isPhotographVisible(tracing())).toBe(isSeen)

  await reloadWithPhotograph()
  await open(id, isResumed)
  enterEditor()
  // The bytes come back in every case, even for another design; only the visibility differs.
  await vi.waitFor(() => expect(tracing().imageBytes).not.toBeNull())
  expect(isPhotographVisible(tracing())).toBe(isSeen)
})

test('a photograph that finds no room on the device is told of, and none comes back in its place', async () => {
  await reloadWithPhotograph()
  enterEditor()
  await vi.waitFor(() => expect(tracing().imageBytes).not.toBeNull())
  const heard = vi.fn()
  const stop = watchFailedWrites(heard)
  // Only the next write fails, as on a full disk.
  vi.spyOn(deviceFiles(), 'write').mockRejectedValueOnce(new DOMException('', 'QuotaExceededError'))
  setTracingImageFromBytes(Uint8Array.of(2))
  await vi.waitFor(() => expect(heard).toHaveBeenCalledWith('disk-full'))
  stop()
  // The first photograph must go as well, or the next reload would bring it back in place of the
  // second.
  await vi.waitFor(async () => expect(await deviceFiles().details('tracing/ann')).toBeNull())
})
