/*
 * Keeps the choices of one pattern document for the next one, as JSON text under a single key.
 * Saving picks the lasting fields and writes them to the encrypted box. Loading parses that text,
 * checks each field and lays the result over the current settings, so fields that are never
 * stored, such as the notes, stay as the caller gave them. A plain copy in the preferences serves
 * as a fallback and is moved over in passing. Failures to write or clear are logged instead of
 * thrown.
 */
import { isRecord } from '../../basics/record-readers'
import { clamp } from '../../basics/rounding'
import { logError } from '../../platform/log'
import { ownBox } from '../../platform/storage/own-entries'
import type { PatternDocumentSettings } from './document-settings'
import { nameOfPageFormat, pageFormatFromName } from './page-format'
import { maxLogoBytes } from './shop-logo'
import type { initialSavedSettings } from './starting-settings'

const key = 'patternDocumentDialog.savedSettings'

/**
 * Saves to the encrypted settings, because the text contains the maker's contact details. Older versions saved it
 * unencrypted in the preferences; that copy is deleted.
 */
async function saveEncrypted(text: string): Promise<void> {
  // The order matters: if this write fails, the plain copy is not deleted and the choices are not
  // lost.
  await ownBox('settings').put(key, text)
  await ownBox('preferences').delete(key)
}

type SavedSettings = Pick<PatternDocumentSettings, keyof typeof initialSavedSettings>

/**
 * On/off fields that are copied by name in both directions. `useBeadImages` is handled apart,
 * because loading also depends on whether such images are available.
 */
const switches = [
  'includeGridImage',
  'includeThumbnail',
  'includeBeadList',
  'includeMetadata',
  'showBeadLetters',
  'hideEmptyCells',
  'hideDimensions',
  'showGridSidebar',
  'showStartBeadMarker',
  'useImageGrid',
  'colorPrint',
  'includePageNumbers',
] as const satisfies readonly (keyof SavedSettings)[]

const texts = ['shopName', 'creatorName', 'contactInfo'] as const

interface AvailableOptions {
  readonly beadImagesAvailable: boolean
  readonly gridPagesAllowed: boolean
}

/** The settings of the last document, or null when there are none. Fields that cannot be read get their default. */
export function loadDocumentSettings(
  current: PatternDocumentSettings,
  possible: AvailableOptions,
): PatternDocumentSettings | null {
  const unencrypted = ownBox('preferences').get<string>(key)
  // The encrypted text wins when both copies exist.
  const text = ownBox('settings').get<string>(key) ?? unencrypted
  if (!text) return null
  try {
    const saved: unknown = JSON.parse(text)
    if (isRecord(saved)) {
      // Not awaited, so that loading stays synchronous. If the move fails, the settings are still
      // returned and the next load tries again.
      if (unencrypted)
        saveEncrypted(text).catch((error) =>
          logError('The choices for documents are not sealed yet: ', error),
        )
      return applyDocumentSettings(saved, current, possible)
    }
  } catch (error) {
    logError('The saved choices for documents cannot be read: ', error)
  }
  // Reached by text that is not valid JSON and by JSON that is not a record. Removing it keeps the
  // next load from failing on it again.
  void clearSavedDocumentSettings()
  return null
}

function applyDocumentSettings(
  saved: Readonly<Record<string, unknown>>,
  current: PatternDocumentSettings,
  { beadImagesAvailable, gridPagesAllowed }: AvailableOptions,
): PatternDocumentSettings {
  // Only real booleans count: 'no' or 1 gives the current value.
  const isOn = (name: keyof SavedSettings) =>
    typeof saved[name] === 'boolean' ? saved[name] : (current[name] as boolean)
  const pages = typeof saved.gridPageCount === 'number' ? saved.gridPageCount : current.gridPageCount
  // Later entries override the spread of `current`. An empty or unreadable text becomes null here,
  // not the current text. A page count of 2.9 becomes 2, and 7 becomes 4.
  return {
    ...current,
    ...Object.fromEntries(switches.map((name) => [name, isOn(name)])),
    ...Object.fromEntries(
      texts.map((name) => [name, typeof saved[name] === 'string' && saved[name] ? saved[name] : null]),
    ),
    useBeadImages: beadImagesAvailable && isOn('useBeadImages'),
    gridPageCount: gridPagesAllowed ? clamp(Math.trunc(pages), 1, 4) : 1,
    pageFormat: pageFormatFromName(saved.pageSize),
    logoImage: readLogo(saved.logoImageBase64, current.logoImage),
  }
}

function readLogo(value: unknown, current: SavedSettings['logoImage']): SavedSettings['logoImage'] {
  // No saved logo keeps the current one, whereas text that is not valid base64 gives null.
  if (typeof value !== 'string' || value === '') return current
  try {
    return Uint8Array.from(atob(value), (character) => character.charCodeAt(0))
  } catch {
    return null
  }
}

/** Never rejects, because the document can be created without saving its settings. */
export async function saveDocumentSettings(settings: PatternDocumentSettings): Promise<void> {
  const { logoImage, pageFormat, gridPageCount, useBeadImages } = settings
  // Missing texts are saved as '' and read back as null. A logo over the size limit is left out,
  // and the other choices are still saved.
  const saved = {
    schemaVersion: 1,
    includeLegend: false,
    ...Object.fromEntries(switches.map((name) => [name, settings[name]])),
    useBeadImages,
    gridPageCount,
    pageSize: nameOfPageFormat(pageFormat),
    ...Object.fromEntries(texts.map((name) => [name, settings[name]?.trim() ?? ''])),
    ...(logoImage && logoImage.length <= maxLogoBytes && { logoImageBase64: base64Of(logoImage) }),
  }
  try {
    await saveEncrypted(JSON.stringify(saved))
  } catch (error) {
    logError('The choices for documents could not be saved: ', error)
  }
}

function base64Of(bytes: Uint8Array): string {
  let text = ''
  // Every byte becomes an argument of the call, and engines limit how many a call may have. Hence
  // slices of 32,768 bytes: 70,000 bytes take three rounds.
  for (let start = 0; start < bytes.length; start += 0x8000) {
    text += String.fromCharCode(...bytes.subarray(start, start + 0x8000))
  }
  return btoa(text)
}

export async function clearSavedDocumentSettings(): Promise<void> {
  // Catches its own errors, so the loader can start it without waiting.
  try {
    await Promise.all([ownBox('settings').delete(key), ownBox('preferences').delete(key)])
  } catch (error) {
    logError('The saved choices for documents could not be removed: ', error)
  }
}
