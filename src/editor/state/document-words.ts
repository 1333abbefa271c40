import type { Argb } from '../../basics/argb'
import { isRecord, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { createStore } from '../../basics/store'
import { beforeLeavingDesign } from './open-design'

/** The texts that the user has typed for a bead. */
export interface WrittenMaterial {
  readonly code: string
  readonly name: string
}

/** Texts about the whole piece that replace the document's default ones. */
export interface DocumentMetadata {
  readonly dimensions: string | null
  readonly stitch: string | null
  readonly sizeCm: string | null
  readonly sizeIn: string | null
}

export const noMetadata: DocumentMetadata = { dimensions: null, stitch: null, sizeCm: null, sizeIn: null }

/** What the user has typed in the export dialog for the open design. It is reused for the next document. */
export interface DocumentWords {
  readonly notes: string | null
  readonly materials: ReadonlyMap<Argb, WrittenMaterial>
  readonly metadata: DocumentMetadata
}

const noWords: DocumentWords = { notes: null, materials: new Map(), metadata: noMetadata }

export const documentWords = createStore<DocumentWords>(noWords)

beforeLeavingDesign(() => documentWords.setState(noWords, true))

export const documentWordsRecord = ({ notes, materials, metadata }: DocumentWords): StoredRecord => ({
  notes,
  metadata,
  materials: [...materials].map(([colour, written]) => ({ colour, ...written })),
})

export function readDocumentWords(stored: unknown): DocumentWords {
  if (!isRecord(stored)) return noWords
  const metadata = isRecord(stored.metadata) ? stored.metadata : {}
  const materials = Array.isArray(stored.materials) ? stored.materials.filter(isRecord) : []
  const text = (value: unknown) => readRecordText(value) ?? ''
  return {
    notes: readRecordText(stored.notes),
    materials: new Map(
      materials.map(({ colour, code, name }) => [Number(colour), { code: text(code), name: text(name) }]),
    ),
    metadata: {
      dimensions: readRecordText(metadata.dimensions),
      stitch: readRecordText(metadata.stitch),
      sizeCm: readRecordText(metadata.sizeCm),
      sizeIn: readRecordText(metadata.sizeIn),
    },
  }
}
