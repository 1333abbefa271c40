/*
 * Tests how bead sizes stored by users are read, checked and offered beside the built-in ones.
 * Catalogues are written as raw JSON under a key for each user, then read back through the
 * catalogue functions, which follow the current sign-in. Each test starts with a new local cloud
 * and empty boxes.
 */
import 'fake-indexeddb/auto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { openMemoryBoxes, storeBox } from '../../platform/storage/boxes'
import { allBeadSizeEntries, defaultBeadSizeEntry, readBeadSizeEntry } from './bead-size-catalogue'
import { findBuiltInBeadSize, offeredBuiltInBeadSizes } from './bead-sizes'

/**
 * The width is text on purpose: reading must turn it into the number 1.3.
 */
const mine = { id: 'mine', label: '13/0', widthMm: '1.3', heightMm: 1.5 }

beforeEach(async () => {
  // The random name keeps accounts and sign-ins of one test out of the next.
  connectCloud(await openLocalCloud(`beads-${Math.random()}`))
  await openMemoryBoxes()
})
afterEach(() => vi.restoreAllMocks())

/**
 * The user "local" owns the catalogue that applies while nobody is signed in.
 */
const store = (user: string, catalogue: unknown) =>
  storeBox('settings').put(`bead_size_catalog:${user}`, JSON.stringify(catalogue))

test('sizes that the user added are offered, damaged ones and those of others are not', () => {
  // Only the first entry survives. The others claim to be built in, are 10.5 mm wide, or are no
  // record at all.
  store('local', {
    customEntries: [mine, { ...mine, source: 'builtin' }, { ...mine, widthMm: 10.5 }, 'nonsense'],
    defaultEntryId: 'mine',
  })
  store('somebody', { defaultEntryId: 'builtin_miyuki_delica_8_0' })
  expect(allBeadSizeEntries().map(({ id }) => id)).toEqual([
    ...offeredBuiltInBeadSizes(false).map(({ id }) => id),
    'mine',
  ])
  // The brand and product line were not stored; they are filled in on reading.
  expect(defaultBeadSizeEntry()).toMatchObject({ widthMm: 1.3, brandId: 'custom', productLine: 'delica' })
})

test('each user has a catalogue of their own', async () => {
  store('local', { customEntries: [mine], defaultEntryId: 'mine' })
  const { account } = await cloud().accounts.register('weaver@example.com', 'secret')
  // Registering also signs in. The new account has no catalogue yet, so it gets the usual 11/0 and
  // not the local default.
  expect(defaultBeadSizeEntry()).toMatchObject({ label: '11/0', widthMm: 1.27 })
  store(account.uid, { defaultEntryId: 'builtin_miyuki_delica_8_0' })
  expect(defaultBeadSizeEntry().label).toBe('8/0')
  await cloud().accounts.signOut()
  expect(defaultBeadSizeEntry().id).toBe('mine')
})

test('a catalogue that cannot be read is logged, and new designs get a Delica', () => {
  const warning = vi.spyOn(console, 'warn').mockImplementation(() => {})
  // A lone brace is invalid JSON, so parsing fails and the built-in default has to step in.
  storeBox('settings').put('bead_size_catalog:local', '{')
  expect(defaultBeadSizeEntry().id).toBe('builtin_miyuki_delica_11_0')
  expect(warning).toHaveBeenCalledWith(expect.stringContaining('[BeadSizeCatalog] Error loading catalog: '))
})

// Each row overrides fields of a valid entry. A brand must match as a whole, so "Toho Beads"
// becomes custom, and a brandId wins over the brand in whatever case it is written. The label can
// reveal the product line, as with Aiko, and an unknown product line becomes roundSeed while the
// shape stays delica.
test.each([
  [{ brand: 'Toho' }, { brandId: 'toho' }],
  [{ brand: 'Toho Beads' }, { brandId: 'custom' }],
  [{ brand: 'Toho', brandId: 'PRECIOSA' }, { brandId: 'preciosa' }],
  [{ shape: 'roundedSeed' }, { shape: 'round', productLine: 'roundSeed' }],
  [{ label: 'Aiko 11/0' }, { productLine: 'aiko' }],
  [{ productLine: 'Treasure' }, { productLine: 'treasure' }],
  [{ productLine: 'Custom' }, { productLine: 'custom' }],
  [{ productLine: 'something else' }, { shape: 'delica', productLine: 'roundSeed' }],
])('an entry with %j is read as %j', (stored, expected) => {
  expect(readBeadSizeEntry({ ...mine, ...stored })).toMatchObject(expected)
})

test('the partner brand is offered when it is shown, the old size never', () => {
  expect(offeredBuiltInBeadSizes(true).at(-1)?.brand).toBe('Corvel')
  expect(offeredBuiltInBeadSizes(true)).toHaveLength(6)
  // The legacy size is left out of the offer but can still be found by its id.
  expect(findBuiltInBeadSize('builtin_orvane_11_0_legacy')).toMatchObject({ widthMm: 1.24, source: 'legacy' })
})
