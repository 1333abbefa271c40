/*
 * What measurements do inside the page, with the application's own code. Built on its own: the application that
 * is measured does not know of it.
 */
import { attachCompactPattern } from '../src/model/compact-pattern'
import { newDesignDocument } from '../src/model/design-document'
import { flushBoxes, openLocalBoxes, storeBox } from '../src/platform/storage/boxes'
import { beadGrid } from './bead-grid'

export { countFrames, frameRate, openLargeCanvas, seenTouchTimes, timeUndo } from './large-canvas'
export { framesPainted } from './painted-frames'

/** Stores designs as saving does, in both boxes. */
export async function fillLibrary(count: number, side: number): Promise<void> {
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
    })
    designs[id] = attachCompactPattern(design, grid).data
  }
  await storeBox('designs').change({ put: designs })
  await storeBox('personal_designs').change({ put: designs })
  await flushBoxes()
}
