import type { CloudDocuments, CloudRecord } from '../cloud'

/** What a server does for whoever asks. It sees the documents of everybody. */
export type ServerFunction = (
  input: CloudRecord,
  caller: { readonly uid: string | null },
  documents: CloudDocuments,
) => Promise<CloudRecord>

/** What rooms above give the cloud in the browser to offer. It is loaded when it is first needed. */
export interface LocalContent {
  readonly functions: Readonly<Record<string, ServerFunction>>
  /** Public documents that every local cloud holds, by path. A new version brings those that are missing. */
  readonly samples: {
    readonly version: number
    readonly load: () => Promise<Readonly<Record<string, CloudRecord>>>
  }
}

let load = async (): Promise<LocalContent> => ({
  functions: {},
  samples: { version: 0, load: async () => ({}) },
})

export function provideLocalContent(provided: () => Promise<LocalContent>): void {
  load = provided
}

export const localContent = () => load()
