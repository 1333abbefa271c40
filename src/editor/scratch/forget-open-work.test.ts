/*
 * Plays two accounts taking turns on one device and checks that each finds its own open grid
 * again. The fake cloud built by sharedDevice reports a user to the code that follows the page
 * owner, and forgetOpenWork runs when an owner leaves. Signing in then restores the working state
 * of the new owner, so the test paints one cell per user and reads that cell after each switch.
 */
import { afterAll, expect, onTestFinished, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import type { Cloud } from '../../platform/cloud/cloud'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { followOwner, pageOwner, whenOwnerLeaves } from '../../platform/storage/own-entries'
import { openGrid } from '../state/grid-store'
import { openInEditor } from '../state/incoming-design'
import { paintCell } from '../state/painting'
import { stitchOf } from '../state/stitch-state'
import { keepWorkingState, restoreEditorWorkingState } from '../state/working-state'
import { forgetOpenWork } from './forget-open-work'

/**
 * connectCloud replaces a cloud that the whole module shares, so the first one is put back at the
 * end.
 */
const nobody = cloud()
afterAll(() => connectCloud(nobody))

/** Simulates a device with several accounts. Returns the function that changes the signed-in user. */
function sharedDevice() {
  let user: { readonly uid: string } | null = null
  let notify = (_: typeof user) => {}
  const accounts = {
    current: () => user,
    // A new listener hears the current user at once and later users through notify, which holds
    // the latest listener.
    watch(listener: typeof notify) {
      notify = listener
      listener(user)
      return () => {}
    },
  }
  connectCloud({ accounts } as unknown as Cloud)
  const stops = [followOwner(), whenOwnerLeaves({ forget: forgetOpenWork })]
  onTestFinished(() => {
    for (const stop of stops) stop()
  })
  return async (uid: string | null) => {
    user = uid === null ? null : { uid }
    notify(user)
    // The owner follows the account with a delay. Restoring before the change has arrived would
    // run while the former user still owns the page.
    await vi.waitFor(() => expect(pageOwner()).toBe(uid))
    if (uid) await restoreEditorWorkingState()
  }
}

async function paint(colour: number) {
  await openInEditor({ grid: filledGrid(4, 4), stitch: stitchOf('peyote', null) })
  paintCell(1, 2, colour)
}

test('people who share a device each find their own work, whether or not the one before signed out here', async () => {
  const signIn = sharedDevice()
  const [red, blue] = [0xffff0000, 0xff0000ff]
  await signIn('ann')
  const stopKeeping = keepWorkingState()
  await paint(red)
  // Ben takes over without Ann signing out, while Ben himself signs out before Ann returns, so
  // both ways of leaving are covered.
  await signIn('ben')
  expect(openGrid()[1][2]).not.toBe(red)
  await paint(blue)
  await signIn(null)
  expect(openGrid()[1][2]).not.toBe(blue)
  await signIn('ann')
  expect(openGrid()[1][2]).toBe(red)
  await signIn('ben')
  expect(openGrid()[1][2]).toBe(blue)
  stopKeeping()
})
