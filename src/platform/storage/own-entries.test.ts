/*
 * Checks that users who share a device find only their own entries, and that a change of user
 * saves and then resets state in memory. A fake cloud supplies the signed-in user. In each test
 * 'ann' signs in first, so her keys have no suffix, while those of others end with a colon and
 * their uid.
 */
import { afterAll, expect, onTestFinished, test, vi } from 'vitest'
import type { Cloud } from '../cloud/cloud'
import { cloud, connectCloud } from '../cloud/current-cloud'
import { storeBox } from './boxes'
import { followOwner, ownBox, ownerChangeCount, pageOwner, whenOwnerLeaves } from './own-entries'

const nobody = cloud()
afterAll(() => connectCloud(nobody))

/** Signs in a user. Returns a function that changes the user as another tab would. */
function signIn(uid: string) {
  let user: { readonly uid: string } | null = { uid }
  let tell = (_: typeof user) => {}
  const watch = (listener: typeof tell) => {
    tell = listener
    listener(user)
    return () => {}
  }
  connectCloud({ accounts: { current: () => user, watch } } as unknown as Cloud)
  // Stops following when the test ends, which also makes the owner undefined again.
  onTestFinished(followOwner())
  return async (next: string | null) => {
    user = next === null ? null : { uid: next }
    tell(user)
    // The owner changes only after the save and forget steps, which run asynchronously.
    await vi.waitFor(() => expect(pageOwner()).toBe(next))
  }
}

test('each person has their own entries under the same names, and nobody has none', async () => {
  signIn('ann')
  await ownBox('settings').put('notes', 'red')
  const ofBen = ownBox('settings', 'ben')
  expect([ofBen.has('notes'), ofBen.names()]).toEqual([false, []])
  // `notes` is both put and removed here, and 'blue' below shows that the put wins.
  await ofBen.change({ put: { notes: 'blue', more: 1 }, remove: ['notes'] })
  expect([ofBen.names(), ofBen.get('notes'), ownBox('settings').get('notes')]).toEqual([
    ['more', 'notes'],
    'blue',
    'red',
  ])
  await ofBen.delete('notes')
  await ownBox('settings', null).put('notes', 'grey')
  expect([ownBox('settings').get('notes'), ownBox('settings', null).get('notes')]).toEqual(['red', undefined])
})

test('after an update everybody finds what older versions kept under other names', async () => {
  const ofBen = JSON.stringify({ uid: 'ben' })
  const ofAnn = JSON.stringify({ uid: 'ann' })
  await storeBox('personal_designs').change({
    put: { rose: { designerId: 'ann' }, lily: { designerId: 'ben' } },
  })
  // The design named after `progress_` decides the owner: lily is ben's, so its progress moves to
  // `progress_lily:ben`. No design is called public, so that entry stays with ann.
  await storeBox('tutorial_progress').change({
    put: { progress_rose: 1, progress_lily: 2, progress_public: 3 },
  })
  // The plain name holds ben's colours. One change both clears it for him and fills it with ann's.
  await storeBox('color_overrides').change({ put: { color_overrides: ofBen, 'color_overrides:ann': ofAnn } })
  await storeBox('settings').change({
    put: { 'design_folders:ann': 'rings', 'design_folders:ben': 'gifts' },
  })
  await storeBox('metadata').change({
    put: { personal_designs_last_sync: 'today', personal_designs_last_sync_uid: 'ben' },
  })
  signIn('ann')
  const found = (uid: string) => [
    ownBox('tutorial_progress', uid).names(),
    ownBox('color_overrides', uid).get('color_overrides'),
    ownBox('settings', uid).get('design_folders'),
    ownBox('metadata', uid).get('personal_designs_last_sync'),
  ]
  expect(found('ann')).toEqual([['progress_public', 'progress_rose'], ofAnn, 'rings', undefined])
  expect(found('ben')).toEqual([['progress_lily'], ofBen, 'gifts', 'today'])
  expect(found('eve')).toEqual([[], undefined, undefined, undefined])
})

test('a page that goes from one person to the next puts everything away and begins anew', async () => {
  const change = signIn('ann')
  const steps: string[] = []
  // `pageOwner` is read when the step runs, so the text shows who owned the page at that moment.
  const note = (step: string) => () => steps.push(`${step} of ${pageOwner()}`)
  onTestFinished(whenOwnerLeaves({ save: note('work'), forget: note('rest') }))
  const before = ownerChangeCount.getState()
  await change('ben')
  expect([steps, ownerChangeCount.getState() - before]).toEqual([['work of ann', 'rest of null'], 1])
  // The user passes the sign-in page between these two.
  await change(null)
  await change('ann')
  // Ben's leaving left no owner, so ann's arrival does not count as a replacement.
  expect(ownerChangeCount.getState() - before).toBe(1)
})
