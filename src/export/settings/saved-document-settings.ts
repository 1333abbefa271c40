import { isRecord } from '../../basics/record-readers'
import { clamp } from '../../basics/rounding'
import { logError } from '../../platform/log'
import { ownBox } from '../../platform/storage/own-entries'
import type { PatternDocumentSettings } from './document-settings'
import { nameOfPageFormat, pageFormatFromName } from './page-format'
import { largestLogo } from './shop-logo'
import type { firstRememberedSettings } from './starting-settings'

const key = 'patternDocumentDialog.savedSettings'

/** They hold the maker's shop and telephone number, so they are sealed. Older versions had them among the preferences. */
async function store(text: string): Promise<void> {
  await ownBox('settings').put(key, text)
  await ownBox('preferences').delete(key)
}

type Remembered = Pick<PatternDocumentSettings, keyof typeof firstRememberedSettings>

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
] as const satisfies readonly (keyof Remembered)[]

const texts = ['shopName', 'creatorName', 'contactInfo'] as const

interface Possible {
  readonly beadImagesAvailable: boolean
  readonly gridPagesAllowed: boolean
}

/** The choices of the last document, or null when there are none. What cannot be read stays as it is. */
export function loadDocumentSettings(
  current: PatternDocumentSettings,
  possible: Possible,
): PatternDocumentSettings | null {
  const older = ownBox('preferences').get<string>(key)
  const text = ownBox('settings').get<string>(key) ?? older
  if (!text) return null
  try {
    const saved: unknown = JSON.parse(text)
    if (isRecord(saved)) {
      if (older)
        store(text).catch((error) => logError('The choices for documents are not sealed yet: ', error))
      return applyDocumentSettings(saved, current, possible)
    }
  } catch (error) {
    logError('The saved choices for documents cannot be read: ', error)
  }
  void clearSavedDocumentSettings()
  return null
}

function applyDocumentSettings(
  saved: Readonly<Record<string, unknown>>,
  current: PatternDocumentSettings,
  { beadImagesAvailable, gridPagesAllowed }: Possible,
): PatternDocumentSettings {
  const isOn = (name: keyof Remembered) =>
    typeof saved[name] === 'boolean' ? saved[name] : (current[name] as boolean)
  const pages = typeof saved.gridPageCount === 'number' ? saved.gridPageCount : current.gridPageCount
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

function readLogo(value: unknown, current: Remembered['logoImage']): Remembered['logoImage'] {
  if (typeof value !== 'string' || value === '') return current
  try {
    return Uint8Array.from(atob(value), (character) => character.charCodeAt(0))
  } catch {
    return null
  }
}

/** Never fails: the document is made all the same. */
export async function saveDocumentSettings(settings: PatternDocumentSettings): Promise<void> {
  const { logoImage, pageFormat, gridPageCount, useBeadImages } = settings
  const saved = {
    schemaVersion: 1,
    includeLegend: false,
    ...Object.fromEntries(switches.map((name) => [name, settings[name]])),
    useBeadImages,
    gridPageCount,
    pageSize: nameOfPageFormat(pageFormat),
    ...Object.fromEntries(texts.map((name) => [name, settings[name]?.trim() ?? ''])),
    ...(logoImage && logoImage.length <= largestLogo && { logoImageBase64: base64Of(logoImage) }),
  }
  try {
    await store(JSON.stringify(saved))
  } catch (error) {
    logError('The choices for documents could not be saved: ', error)
  }
}

function base64Of(bytes: Uint8Array): string {
  let text = ''
  for (let start = 0; start < bytes.length; start += 0x8000) {
    text += String.fromCharCode(...bytes.subarray(start, start + 0x8000))
  }
  return btoa(text)
}

export async function clearSavedDocumentSettings(): Promise<void> {
  try {
    await Promise.all([ownBox('settings').delete(key), ownBox('preferences').delete(key)])
  } catch (error) {
    logError('The saved choices for documents could not be removed: ', error)
  }
}
