import { isRecord } from '../../basics/record-readers'
import { logError } from '../../platform/log'
import { deviceFiles } from '../../platform/storage/device-files'
import { reportFailedWrite } from '../../platform/storage/failed-writes'
import { ownFile } from '../../platform/storage/own-entries'
import { hasEditor } from './editor-lock'
import { sessionEntry } from './session-entry'
import { type TracingImageState, tracingImageProvider } from './tracing-image'

/** The photograph's position and settings. Its bytes are too large for this entry and are stored in a file. */
const entry = sessionEntry('tracing_image', {
  delayMs: { min: 100, max: 1000 },
  text: placeText,
  failures: { write: 'Error saving the tracing image: ', clear: 'Error clearing the tracing image: ' },
})

function placeText(): string {
  const { imageBytes: _, sample: __, stretchMode: ___, ...stored } = tracingImageProvider.getState()
  return JSON.stringify(stored)
}

const fileName = () => ownFile('tracing')

/** Restores the photograph of the last visit and stores later changes. Returns the function that stops it. */
export function keepTracingImage(): () => void {
  const { imageBytes } = tracingImageProvider.getState()
  if (imageBytes === null) {
    void restoreTracingImage()
  } else if (imageBytes !== storedBytes) {
    // The photograph was chosen while the editor was closed.
    void storeBytes(imageBytes)
    entry.writeSoon()
  }
  const stop = tracingImageProvider.subscribe((now, before) => {
    if (now.imageBytes !== before.imageBytes) void storeBytes(now.imageBytes)
    if (now.imageBytes) entry.writeSoon()
  })
  return () => {
    stop()
    void entry.flush()
  }
}

/** The content of the file. */
let storedBytes: TracingImageState['imageBytes'] = null

async function storeBytes(bytes: TracingImageState['imageBytes']): Promise<void> {
  const file = fileName()
  if (!file || !hasEditor()) return
  try {
    if (bytes) {
      await deviceFiles().write(file, bytes)
    } else {
      await entry.clear()
      await deviceFiles().delete(file)
    }
    storedBytes = bytes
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
    storedBytes = imageBytes
    const place = readPlace(stored)
    tracingImageProvider.setState({ ...place, isVisible: now.isVisible && place.isVisible, imageBytes })
  } catch (error) {
    logError('Error loading the tracing image: ', error)
  }
}

/** Keeps only fields with the expected type. */
function readPlace(stored: Record<string, unknown>): Partial<TracingImageState> {
  const defaults = tracingImageProvider.getInitialState()
  const valid = Object.entries(stored).filter(
    ([name, value]) => typeof value === typeof defaults[name as keyof TracingImageState] && name !== 'place',
  )
  const { place } = stored
  const isPlace = Array.isArray(place) && place.length === 6 && place.every(Number.isFinite)
  return {
    ...Object.fromEntries(valid),
    place: isPlace ? (place as unknown as TracingImageState['place']) : null,
  }
}
