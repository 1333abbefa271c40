/*
 * Builds the documents of the sample cloud, keyed by their path. The designs are parsed from a
 * text, grouped by the collection they name and reached only through it, while the collections
 * lead to their designers. Each design is turned into a grid and then into a record in the form
 * the cloud stores. The bead colours have to be registered before that, since the grids are looked
 * up in them.
 */
import { catalogueBeadByCode, registerBuiltInBeadColours } from '../../colour/colour-database'
import { attachCompactPattern } from '../../model/compact-pattern'
import { newDesignDocument } from '../../model/design-document'
import type { CloudRecord } from '../../platform/cloud/cloud'
import { deployment } from '../../platform/deployment'
import text from './designs.txt?raw'
import { sampleBrand, sampleCollections, sampleOffers, samplePeople } from './people'
import { gridOfSample, readDesigns, type SampleDesign, stitchOfSample } from './read-designs'

/**
 * A fixed day, 1 January 2026, so the samples do not depend on when they are built.
 */
const createdAt = new Date(2026, 0, 1)

/** The public content of the cloud in the browser: designers with their collections and designs, and a brand. */
export async function sampleDocuments(): Promise<Record<string, CloudRecord>> {
  // Must come first: `designRecord` looks up each bead code and relies on finding it.
  await registerBuiltInBeadColours()
  const designs = readDesigns(text)
  const inCollection = (id: string) => designs.filter(({ collection }) => collection === id)
  // Adds up the designs in all collections of a designer. Without a collection the count is 0.
  const countOf = (designer: string) =>
    sampleCollections
      .filter(({ designerId }) => designerId === designer)
      .reduce((count, { id }) => count + inCollection(id).length, 0)

  const documents: Record<string, CloudRecord> = {}
  for (const designer of [...samplePeople, sampleBrand])
    documents[`designers/${designer.id}`] = {
      ...designer,
      designCount: countOf(designer.id),
      isPersonal: false,
      joinedAt: createdAt,
    }
  for (const collection of sampleCollections) {
    const designIds = inCollection(collection.id).map(({ id }) => id)
    documents[`collections/${collection.id}`] = {
      ...collection,
      designIds,
      viewCount: 0,
      isPublic: true,
      createdAt,
    }
    // A design that names a collection missing from `sampleCollections` gets no document and is
    // not counted.
    for (const design of inCollection(collection.id))
      documents[`designs/${design.id}`] = designRecord(design, collection.designerId)
  }
  // The id is taken out of the record and used for the path and the picture. The index, from 0,
  // sets the order of display.
  sampleOffers.forEach(({ id, ...offer }, displayOrder) => {
    const imageUrl = new URL(`/offers/${id}.jpg`, deployment.partnerShop).href
    const brand = { brandKey: 'corvel', imageUrl, destinationUrl: deployment.partnerShop }
    documents[`brandOffers/${id}`] = { ...offer, ...brand, displayOrder, isActive: true }
  })
  return documents
}

function designRecord(sample: SampleDesign, designerId: string): CloudRecord {
  const grid = gridOfSample(sample, (code) => catalogueBeadByCode(code)!.colour)
  const { descriptor, layout } = stitchOfSample(sample)
  const design = newDesignDocument({
    id: sample.id,
    name: sample.name,
    grid,
    stitchStyle: descriptor.stitchStyle,
    staggerLayout: layout,
    patternId: descriptor.id,
    createdAt,
    designerId,
    collectionId: sample.collection,
    isPublic: true,
    tags: sample.tags,
  })
  // The beads remain readable without `gridColors`, through the compact pattern attached here.
  // `lying` is only written for horizontal designs, as spreading `false` adds nothing.
  const { data } = attachCompactPattern(design, grid).with({
    gridColors: undefined, // the cloud does not allow nested lists
    ...(sample.isHorizontal && { lying: true }),
  })
  return data
}
