/*
 * Plays the cloud by hand to check what the profile stream shows. When watchUserProfile starts a
 * watch, the fake one keeps its two callbacks in tell and fail, and a test calls these as if the
 * server had answered or refused. The results are read from the store, through shown, and from the
 * box on the device.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Cloud, CloudDocument, CloudDocuments } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { userProfileStream, watchUserProfile } from './profile-stream'

let uid: string | null
let tell: (document: Partial<CloudDocument>) => void
let fail: (error: unknown) => void

const watch: CloudDocuments['watch'] = (path, next, failed) => {
  // A new watch replaces the callbacks of the one before. The id is the path without its first six
  // characters: 'users/ann' gives 'ann'.
  tell = (document) =>
    next({ id: path.slice(6), data: null, fromCache: false, hasPendingWrites: false, ...document })
  fail = failed
  return () => {}
}

beforeEach(() => {
  uid = 'ann'
  // The account is looked up at each call, so a changed uid counts from the next watchUserProfile
  // on.
  connectCloud({ accounts: { current: () => uid && { uid } }, documents: { watch } } as unknown as Cloud)
  watchUserProfile()
})

const shown = () => {
  const { status, profile } = userProfileStream.getState()
  return profile ? profile.displayName : status
}

test('only what the server has confirmed is shown', () => {
  expect(shown()).toBe('loading')
  tell({ data: { displayName: 'Ann' } })
  // A write that is still pending only leads to a look at the device copy, and that only while
  // loading, so 'Ann' stays.
  tell({ data: { displayName: 'Anna' }, hasPendingWrites: true })
  expect(shown()).toBe('Ann')
  tell({ data: { displayName: 'Anna' } })
  expect(shown()).toBe('Anna')
  // Nothing is awaited before this line, so the box has to hold the new value while its write is
  // still running.
  expect(storeBox('userProfile').get('currentUser')).toEqual({ id: 'ann', displayName: 'Anna' })
  // An empty answer that is not from the cache means that the profile is gone, so the copy has to
  // go too.
  tell({ data: null })
  expect(shown()).toBe('none')
  expect(storeBox('userProfile').has('currentUser')).toBe(false)
})

test.each([
  ['the copy of this user', 'ann', 'Ann'],
  ['nothing of another user', 'bob', 'loading'],
])('a start without a connection shows %s', async (_, id, expected) => {
  // The watch began before this copy was stored, so only the empty cached answer below makes the
  // stream look for it.
  await storeBox('userProfile').put('currentUser', { id, displayName: 'Ann' })
  tell({ data: null, fromCache: true })
  expect(shown()).toBe(expected)
  expect(storeBox('userProfile').has('currentUser')).toBe(true)
})

test('a connection that hangs holds up nobody whose profile is on the device', async () => {
  await storeBox('userProfile').put('currentUser', { id: 'ann', displayName: 'Ann' })
  watchUserProfile()
  expect(shown()).toBe('Ann')
})

test('a failure shows only when there is nothing better', () => {
  fail(new Error('refused'))
  expect(shown()).toBe('failed')
  // Starting again sets the status back to 'loading' and hands out new callbacks.
  watchUserProfile()
  tell({ data: { displayName: 'Ann' } })
  fail(new Error('refused'))
  expect(shown()).toBe('Ann')
})

test('nobody and guests have no profile', () => {
  // The loop assigns the shared uid itself, which the fake account reads.
  for (uid of [null, 'guest_user']) {
    watchUserProfile()
    expect(shown()).toBe('none')
  }
})
