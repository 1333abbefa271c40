import type { CloudDocuments, CloudRecord, RemoteValue } from '../cloud'

/** A cloud function that runs in the browser. It can read the documents of all users. */
type ServerFunction = (
  input: CloudRecord,
  caller: { readonly uid: string | null },
  documents: CloudDocuments,
) => Promise<CloudRecord>

/** What features add to the local cloud. Loaded when it is first needed. */
export interface LocalContent {
  readonly functions: Readonly<Record<string, ServerFunction>>
  /** Public documents of every local cloud, by path. A new version adds missing ones and replaces designs. */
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

/** Must be called before the cloud is opened. There, `values` override the product's default remote values. */
export function provideLocalContent(
  provided: () => Promise<LocalContent>,
  values: Readonly<Record<string, RemoteValue>> = {},
): void {
  load = provided
  remoteValues = values
}

export const localContent = () => load()
export const providedRemoteValues = () => remoteValues
