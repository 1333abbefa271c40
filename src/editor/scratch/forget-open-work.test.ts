import { afterAll, expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import type { Cloud } from '../../platform/cloud/cloud'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openGrid } from '../state/grid-store'
import { openInEditor } from '../state/incoming-design'
import { paintCell } from '../state/painting'
import { stitchOf } from '../state/stitch-state'
import { keepWorkingState, restoreEditorWorkingState } from '../state/working-state'
import { forgetOpenWork } from './forget-open-work'

const nobody = cloud()
afterAll(() => connectCloud(nobody))

async function signIn(uid: string | null) {
  connectCloud({ accounts: { current: () => uid && { uid } } } as unknown as Cloud)
  if (!uid) await forgetOpenWork()
  else await restoreEditorWorkingState()
}

async function paint(colour: number) {
  const stopKeeping = keepWorkingState()
  await openInEditor({ grid: filledGrid(4, 4), stitch: stitchOf('peyote', null) })
  paintCell(1, 2, colour)
  stopKeeping()
  await new Promise((resolve) => setTimeout(resolve))
}

test('people who share a device each find their own work in the editor', async () => {
  const [red, blue] = [0xffff0000, 0xff0000ff]
  await signIn('ann')
  await paint(red)
  await signIn(null)
  expect(openGrid()[1][2]).not.toBe(red)
  await signIn('ben')
  expect(openGrid()[1][2]).not.toBe(red)
  await paint(blue)
  await signIn(null)
  await signIn('ann')
  expect(openGrid()[1][2]).toBe(red)
  await signIn(null)
  await signIn('ben')
  expect(openGrid()[1][2]).toBe(blue)
})
