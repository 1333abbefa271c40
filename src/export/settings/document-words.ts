import type { Argb } from '../../basics/argb'
import { createStore } from '../../basics/store'
import { beforeDesignLeaves } from '../../editor/state/open-design'
import type { WrittenMaterial } from './document-corrections'
import { type DocumentMetadata, noMetadata } from './document-settings'

/** What was typed for documents of the open design. It is there for the next one too. */
interface DocumentWords {
  readonly notes: string | null
  readonly materials: ReadonlyMap<Argb, WrittenMaterial>
  readonly metadata: DocumentMetadata
}

export const documentWords = createStore<DocumentWords>({
  notes: null,
  materials: new Map(),
  metadata: noMetadata,
})

beforeDesignLeaves(() => documentWords.setState(documentWords.getInitialState(), true))
