import type { CloudDocuments, CloudRecord, RemoteValue } from '../cloud'

/** What a server does for whoever asks. It sees the documents of everybody. */
type ServerFunction = (
  input: CloudRecord,
  caller: { readonly uid: string | null },
  documents: CloudDocuments,
) => Promise<CloudRecord>

/** What rooms above give the cloud in the browser to offer. It is loaded when it is first needed. */
export interface LocalContent {
  readonly functions: Readonly<Record<string, ServerFunction>>
  /** Public documents that every local cloud holds, by path. A new version brings what is missing, and its designs. */
  readonly samples: {
    readonly version: number
    readonly load: () => Promise<Readonly<Record<string, CloudRecord>>>
  }
}

let load = async (): Promise<LocalContent> => ({
  functions: {},
  samples: { version: 0, load: async () => ({}) },
})

let remoteValues: Readonly<Record<string, RemoteValue>> = {}

/** Call it before the cloud is opened. `values` are in force there in place of the product's defaults. */
export function provideLocalContent(
  provided: () => Promise<LocalContent>,
  values: Readonly<Record<string, RemoteValue>> = {},
): void {
  load = provided
  remoteValues = values
}

export const localContent = () => load()
export const operatorsValues = () => remoteValues
