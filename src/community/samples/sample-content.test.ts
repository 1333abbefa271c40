/*
 * Checks the sample content in two ways. The first test builds the real documents and reads the
 * designs back as the app would, to find gaps in the hand-written text. The second installs two
 * small versions one after the other in a local database and compares what each leaves there.
 */
import 'fake-indexeddb/auto'
import { expect, test } from 'vitest'
import { isEmptyBeadColor } from '../../basics/argb'
import { gridAsColors } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { provideLocalContent } from '../../platform/cloud/local/local-content'
import { localDatabase } from '../../platform/cloud/local/local-database'
import { localDocuments } from '../../platform/cloud/local/local-documents'
import { addSampleContent } from '../../platform/cloud/local/sample-content'
import { sampleDocuments } from './sample-content'

test('the samples are complete: known beads, existing designs, every stitch', async () => {
  const documents = await sampleDocuments()
  const named = (collection: string) =>
    Object.entries(documents).filter(([path]) => path.startsWith(`${collection}/`))
  const designs = named('designs').map(([, record]) => DesignDocument.fromMap(record))
  expect(designs.length).toBeGreaterThanOrEqual(60)
  for (const design of designs) {
    const grid = gridAsColors(design)
    // The last row must contain a bead, so a pattern does not end in an empty row. The design's
    // name is passed along to tell which one failed.
    expect(
      grid.at(-1)!.some((colour) => !isEmptyBeadColor(colour)),
      design.name,
    ).toBe(true)
    // One distinct length means that all rows are equally long, so a missing letter is noticed.
    expect(new Set(grid.map((row) => row.length)).size, design.name).toBe(1)
  }
  const listed = named('collections').flatMap(([, { designIds }]) => designIds)
  // Two designs with the same id would share one path and leave fewer documents than listed ids.
  expect(listed).toHaveLength(designs.length)
  expect(new Set(designs.map((design) => layoutOfDesign(design).stitchStyle)).size).toBe(7)
})

test('a new version replaces the sample designs and keeps the existing collections', async () => {
  const database = localDatabase('samples')
  const documents = localDocuments(database, () => ({ uid: null, role: 'server' }))
  // Offers a version of the samples, installs it and returns the records of the rose and the
  // collection.
  const bring = async (version: number, name: string) => {
    const load = async () => ({ 'designs/rose': { name }, 'collections/spring': { name } })
    provideLocalContent(async () => ({ functions: {}, samples: { version, load } }))
    await addSampleContent(database, documents)
    const found = await Promise.all(['designs/rose', 'collections/spring'].map((path) => documents.get(path)))
    return found.map(({ data }) => data!)
  }
  const [, before] = await bring(1, 'Old')
  const [rose, spring] = await bring(2, 'New')
  expect([rose.name, spring.name]).toEqual(['New', 'Old'])
  // The collection keeps its content but gets a new time. A sync asks for documents by that time,
  // so it will report the collection again.
  expect(spring.lastUpdated).not.toEqual(before.lastUpdated)
})
