import { expect, test } from 'vitest'
import { isEmptyBeadColor } from '../../basics/argb'
import { gridAsColors } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { sampleDocuments } from './sample-content'

test('the samples are whole: beads that exist, designs that are found, every stitch', async () => {
  const documents = await sampleDocuments()
  const named = (collection: string) =>
    Object.entries(documents).filter(([path]) => path.startsWith(`${collection}/`))
  const designs = named('designs').map(([, record]) => DesignDocument.fromMap(record))
  expect(designs.length).toBeGreaterThanOrEqual(60)
  for (const design of designs) {
    const grid = gridAsColors(design)
    expect(grid.flatMap((row) => [...row]).some((colour) => !isEmptyBeadColor(colour))).toBe(true)
    expect(new Set(grid.map((row) => row.length)).size, design.name).toBe(1)
  }
  const listed = named('collections').flatMap(([, { designIds }]) => designIds)
  expect(listed).toHaveLength(designs.length)
  expect(new Set(designs.map((design) => layoutOfDesign(design).stitchStyle)).size).toBe(7)
})
