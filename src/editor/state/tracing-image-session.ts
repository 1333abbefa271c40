import { isRecord } from '../../basics/record-readers'
import { logError } from '../../platform/log'
import { deviceFiles } from '../../platform/storage/device-files'
import { reportFailedWrite } from '../../platform/storage/failed-writes'
import { ownFile } from '../../platform/storage/own-entries'
import { sessionEntry } from './session-entry'
import { hasEditor } from './session-keeper'
import { type TracingImageState, tracingImageProvider } from './tracing-image'

/** The photograph's position and settings. Its bytes are too large for this entry and are stored in a file. */
const entry = sessionEntry('tracing_image', {
  wait: { shortest: 100, longest: 1000 },
  text: placeText,
  failures: { write: 'Error saving the tracing image: ', clear: 'Error clearing the tracing image: ' },
})

function placeText(): string {
  const { imageBytes: _, sample: __, stretchMode: ___, ...kept } = tracingImageProvider.getState()
  return JSON.stringify(kept)
}

const fileName = () => ownFile('tracing')

/** Restores the photograph of the last visit and stores later changes. Returns the function that stops it. */
export function keepTracingImage(): () => void {
  const { imageBytes } = tracingImageProvider.getState()
  if (imageBytes === null) {
    void restoreTracingImage()
  } else if (imageBytes !== keptBytes) {
    // The photograph was chosen while the editor was closed.
    void keepBytes(imageBytes)
    entry.writeSoon()
  }
  const stop = tracingImageProvider.subscribe((now, before) => {
    if (now.imageBytes !== before.imageBytes) void keepBytes(now.imageBytes)
    if (now.imageBytes) entry.writeSoon()
  })
  return () => {
    stop()
    void entry.flush()
  }
}

/** The content of the file. */
let keptBytes: TracingImageState['imageBytes'] = null

async function keepBytes(bytes: TracingImageState['imageBytes']): Promise<void> {
  const file = fileName()
  if (!file || !hasEditor()) return
  try {
    if (bytes) {
      await deviceFiles().write(file, bytes)
    } else {
      await entry.clear()
      await deviceFiles().delete(file)
    }
    keptBytes = bytes
  } catch (error) {
    reportFailedWrite(error)
    // Otherwise a reload would show the previous photograph.
    await deviceFiles()
      .delete(file)
      .catch((failure) => logError('Error clearing the tracing image: ', failure))
  }
}

async function restoreTracingImage(): Promise<void> {
  const file = fileName()
  const text = entry.read()
  if (!file || typeof text !== 'string' || tracingImageProvider.getState().imageBytes) return
  try {
    const stored: unknown = JSON.parse(text)
    if (!isRecord(stored) || !(await deviceFiles().details(file))) return
    const imageBytes = await deviceFiles().readBytes(file)
    // The user may have chosen another photograph in the meantime.
    const now = tracingImageProvider.getState()
    if (now.imageBytes || file !== fileName()) return
    keptBytes = imageBytes
    const place = readPlace(stored)
    tracingImageProvider.setState({ ...place, isVisible: now.isVisible && place.isVisible, imageBytes })
  } catch (error) {
    logError('Error loading the tracing image: ', error)
  }
}

/** Keeps only fields with the expected type. */
function readPlace(stored: Record<string, unknown>): Partial<TracingImageState> {
  const first = tracingImageProvider.getInitialState()
  const sound = Object.entries(stored).filter(
    ([name, value]) => typeof value === typeof first[name as keyof TracingImageState] && name !== 'place',
  )
  const { place } = stored
  const isPlace = Array.isArray(place) && place.length === 6 && place.every(Number.isFinite)
  return {
    ...Object.fromEntries(sound),
    place: isPlace ? (place as unknown as TracingImageState['place']) : null,
  }
}
