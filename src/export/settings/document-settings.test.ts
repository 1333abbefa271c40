/*
 * Checks how document choices survive a save and a load, and how typed corrections are told apart
 * from the original texts. The storage tests run on in-memory stores opened before each test, and
 * share one piece and its starting settings as the current state. Most of them write a raw record
 * first and then look at what loading makes of it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { openMemoryBoxes, storeBox } from '../../platform/storage/boxes'
import { openMemoryPreferences, preference, setPreference } from '../../platform/storage/preferences'
import { pieceOf } from '../../stitch/piece'
import { materialOverrides, metadataOverrides } from './document-corrections'
import { resolveDocumentMetadata } from './document-metadata'
import { pageFormats } from './page-format'
import { loadDocumentSettings, saveDocumentSettings } from './saved-document-settings'
import { maxLogoBytes } from './shop-logo'
import { startingSettings } from './starting-settings'

beforeEach(async () => void (await Promise.all([openMemoryBoxes(), openMemoryPreferences()])))

const piece = pieceOf(filledGrid(10, 20, 0xffcc0000), { style: 'peyote' })
/**
 * Also the fallback for loading: fields that are not saved are expected to come back with these
 * values.
 */
const first = startingSettings({ piece, designName: 'Test', quarterTurns: 5, has3dImage: false })
const key = 'patternDocumentDialog.savedSettings'
const possible = { beadImagesAvailable: false, gridPagesAllowed: true }
/**
 * Writes to the plain preferences, not to the encrypted box, so each call also goes through the
 * move of an old copy. A string is stored as it is, which allows text that is not a record.
 */
const load = async (saved: unknown, given = possible) => {
  await setPreference(key, typeof saved === 'string' ? saved : JSON.stringify(saved))
  return loadDocumentSettings(first, given)
}

test('the choices of a document come back with the next one', async () => {
  const logoImage = new Uint8Array([1, 2, 250])
  const chosen = { ...first, gridPageCount: 3, pageFormat: pageFormats.a4, shopName: ' Beads ', logoImage }
  await saveDocumentSettings(chosen)
  // The name is trimmed when it is saved, so " Beads " returns as "Beads".
  expect(loadDocumentSettings(first, possible)).toEqual({ ...chosen, shopName: 'Beads' })
  // One byte over the limit leaves the logo out of the record, and loading then falls back to the
  // null logo of the starting settings.
  await saveDocumentSettings({ ...chosen, logoImage: new Uint8Array(maxLogoBytes + 1) })
  expect(loadDocumentSettings(first, possible)!.logoImage).toBeNull()
})

test('choices that an older version left unsealed are sealed when they are read', async () => {
  expect(await load({ shopName: 'Beads' })).toMatchObject({ shopName: 'Beads' })
  // Loading does not wait for the move to the encrypted box, so the test polls. The plain copy is
  // deleted last, so once it is gone the box is filled.
  await vi.waitFor(() => expect(preference(key)).toBeUndefined())
  expect(storeBox('settings').get(key)).toContain('Beads')
  expect(loadDocumentSettings(first, possible)).toMatchObject({ shopName: 'Beads' })
})

// Numbers are cut to whole ones and limited to 4, while '3' is no number and gives the current 1.
// 'A4' fails because the name must match in case, and bead images stay off because they are not
// available here.
test.each([
  [{ gridPageCount: 7 }, { gridPageCount: 4 }],
  [{ gridPageCount: 2.9 }, { gridPageCount: 2 }],
  [{ gridPageCount: '3' }, { gridPageCount: 1 }],
  [{ pageSize: 'A4' }, { pageFormat: pageFormats.letter }],
  [{ useBeadImages: true }, { useBeadImages: false }],
  [
    { shopName: 5, colorPrint: 'no' },
    { shopName: null, colorPrint: true },
  ],
])('%j is read as %j', async (saved, expected) => expect(await load(saved)).toMatchObject(expected))

test('what is no record of choices is thrown away', async () => {
  expect(await load('[1]')).toBeNull()
  expect(preference(key)).toBeUndefined()
  expect(await load({ gridPageCount: 3 }, { ...possible, gridPagesAllowed: false })).toMatchObject({
    gridPageCount: 1,
  })
})

test('only what was really changed is corrected', () => {
  const material = { color: 1, code: 'DB1', name: 'Red', count: 1, symbol: 'A' }
  const written = (code: string, name: string) =>
    materialOverrides([material], new Map([[1, { code, name }]]))
  // The trailing space is trimmed before comparing, so nothing differs and the colour gets no
  // entry at all.
  expect(written('DB1 ', 'Red').size).toBe(0)
  // An emptied name is kept as '' and not null, since null would mean the original name.
  expect(written('DB1', '').get(1)).toEqual({ code: null, name: '' })
  const own = resolveDocumentMetadata(piece)
  expect(own).toMatchObject({ dimensions: '20 x 20', stitch: 'Peyote', sizeCm: '1.6 x 2.5' })
  // Unlike a bead name, an emptied size becomes null, so only the inches remain as a correction.
  expect(metadataOverrides({ ...own, stitch: ' Peyote ', sizeCm: '', sizeIn: '1 x 1' }, own)).toEqual({
    dimensions: null,
    stitch: null,
    sizeCm: null,
    sizeIn: '1 x 1',
  })
})
