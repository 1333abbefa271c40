/*
 * What measurements do inside the page, with the application's own code. Built on its own: the application that
 * is measured does not know of it.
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

/** Somebody who has answered the first questions and made many designs. */
export async function signUpWithLibrary(count: number, side: number): Promise<void> {
  connectCloud(await openLocalCloud())
  const { account } = await cloud().accounts.register('ann@example.com', 'needle')
  await openPreferences()
  await writeOnboardingCompletedVersion()
  await fillLibrary(count, side, account.uid)
}

/** Stores designs as saving does, in both boxes. */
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
