import { expect, test } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { filledGrid, withBead } from '../../basics/grid'
import { attachCompactPattern } from '../../model/compact-pattern'
import { newDesignDocument } from '../../model/design-document'
import { storeBox } from '../../platform/storage/boxes'
import { openInEditor } from './incoming-design'
import { paintCell } from './painting'
import { stitchOf } from './stitch-state'
import { hasUnsavedBeads } from './unsaved-work'

test('only coloured beads that no stored design holds are worth a question', async () => {
  const white = filledGrid(4, 4, opaqueWhite)
  const stitch = stitchOf('loom', null)
  await openInEditor({ grid: white, stitch })
  expect(hasUnsavedBeads()).toBe(false)

  const grid = withBead(white, 1, 1, 0xffff0000)
  const document = newDesignDocument({
    id: 'rose',
    name: 'Rose',
    grid,
    stitchStyle: 'loom',
    createdAt: new Date(),
  })
  await openInEditor({ grid, stitch, document })
  expect(hasUnsavedBeads()).toBe(true)
  await storeBox('personal_designs').put('rose', attachCompactPattern(document, grid).data)
  expect(hasUnsavedBeads()).toBe(false)
  paintCell(2, 2, 0xff00ff00)
  expect(hasUnsavedBeads()).toBe(true)
})
