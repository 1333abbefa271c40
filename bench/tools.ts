/*
 * What measurements do inside the page, with the application's own code. Built on its own: the application that
 * is measured does not know of it.
 */
import { attachCompactPattern } from '../src/model/compact-pattern'
import { newDesignDocument } from '../src/model/design-document'
import type { Grid } from '../src/model/grid'
import { flushBoxes, openLocalBoxes, storeBox } from '../src/platform/storage/boxes'

/** Stores designs as saving does, in both boxes. */
export async function fillLibrary(count: number, side: number): Promise<void> {
  await openLocalBoxes()
  const designs: Record<string, unknown> = {}
  for (let index = 0; index < count; index += 1) {
    const id = `bench-${String(index).padStart(4, '0')}`
    const grid = beadGrid(side, index)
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

const colours = [0xff1d3557, 0xff457b9d, 0xffa8dadc, 0xfff1faee, 0xffe63946, 0xffffb703, 0xff2a9d8f]

/** Each design differs, and has the grain of a photograph. */
function beadGrid(side: number, seed: number): Grid {
  let grain = seed + 1
  return Array.from({ length: side }, (_, row) =>
    Uint32Array.from({ length: side }, (_, column) => {
      grain = (grain * 48_271) % 0x7fffffff
      const wave = Math.sin((row + seed) / 6) + Math.cos((column - seed) / 9)
      return colours[Math.floor((wave + 2) * 1.5 + grain / 0x7fffffff) % colours.length]
    }),
  )
}
