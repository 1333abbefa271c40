/*
 * Functions that measurements call in the page. They use the application's own code but are built separately, so the
 * measured application does not contain them.
 */
import { attachCompactPattern } from '../src/model/compact-pattern'
import { newDesignDocument } from '../src/model/design-document'
import { writeOnboardingCompletedVersion } from '../src/onboarding/one-time-flags'
import { cloud, connectCloud } from '../src/platform/cloud/current-cloud'
import { openLocalCloud } from '../src/platform/cloud/local/local-cloud'
import { flushBoxes, openLocalBoxes, storeBox } from '../src/platform/storage/boxes'
import { openPreferences } from '../src/platform/storage/preferences'
import { beadGrid } from './bead-grid'

export { buildPiece, openOften, turningCost } from './finished-piece'
export {
  countFrames,
  frameRate,
  openLargeCanvas,
  openPicture,
  seenTouchTimes,
  timeUndo,
} from './large-canvas'
export { framesPainted } from './painted-frames'
export { timePhotograph } from './photograph'
export { wordChartTimes } from './word-chart'

/** Signs up a user who has finished the onboarding and has many designs. */
export async function signUpWithLibrary(count: number, side: number): Promise<void> {
  connectCloud(await openLocalCloud())
  const { account } = await cloud().accounts.register('ann@example.com', 'needle')
  await openPreferences()
  await writeOnboardingCompletedVersion()
  await fillLibrary(count, side, account.uid)
}

/** Stores designs in both boxes, as saving does. */
export async function fillLibrary(count: number, side: number, designerId?: string): Promise<void> {
  await openLocalBoxes()
  const designs: Record<string, unknown> = {}
  for (let index = 0; index < count; index += 1) {
    const id = `bench-${String(index).padStart(4, '0')}`
    const grid = beadGrid(side, side, index)
    const design = newDesignDocument({
      id,
      name: `Design ${index}`,
      grid,
      stitchStyle: 'peyote',
      createdAt: new Date(2026, 0, 1, 0, index),
      designerId,
    })
    designs[id] = attachCompactPattern(design, grid).data
  }
  await storeBox('designs').change({ put: designs })
  await storeBox('personal_designs').change({ put: designs })
  await flushBoxes()
}
