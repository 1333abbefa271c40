/** Stands in written data for what only the cloud can fill in. */
export class FieldChange {
  private constructor(
    readonly kind: 'serverTime' | 'delete' | 'arrayUnion' | 'arrayRemove',
    readonly items: readonly unknown[] = [],
  ) {}

  static readonly serverTime = new FieldChange('serverTime')
  static readonly delete = new FieldChange('delete')
  static arrayUnion(...items: unknown[]): FieldChange {
    return new FieldChange('arrayUnion', items)
  }
  static arrayRemove(...items: unknown[]): FieldChange {
    return new FieldChange('arrayRemove', items)
  }
}

export type CloudRecord = Record<string, unknown>

export interface CloudDocument {
  readonly id: string
  /** None when the document does not exist. */
  readonly data: CloudRecord | null
  /** True while the answer comes from this device and the server has not confirmed it. */
  readonly fromCache: boolean
  readonly hasPendingWrites: boolean
}

export type Condition = readonly [
  field: string,
  comparison: '==' | '<' | '<=' | '>' | '>=' | 'array-contains' | 'in',
  value: unknown,
]

export interface CloudQuery {
  readonly collection: string
  readonly where?: readonly Condition[]
  readonly orderBy?: Order
  readonly limit?: number
}

/** By a field, and where that is the same by the ids. */
interface Order {
  readonly field: string
  readonly descending?: boolean
  /** The last document of the portion before: its value of the field, and its id. */
  readonly after?: { readonly value: unknown; readonly id: string }
}

/** 'server' never answers from the device's copy: without a connection it fails with "unavailable". */
export type ReadSource = 'default' | 'server'

export interface SetOptions {
  /** Keeps what is there and joins maps at every depth; with 'whole fields' each given field is replaced. */
  readonly merge?: boolean | 'whole fields'
}

export interface CloudTransaction {
  get(path: string): Promise<CloudDocument>
  set(path: string, data: CloudRecord, options?: SetOptions): void
  update(path: string, fields: CloudRecord): void
  delete(path: string): void
}

/** Paths are written "users/abc" or "users/abc/settings/designFolders". */
export interface CloudDocuments {
  newId(): string
  get(path: string, source?: ReadSource): Promise<CloudDocument>
  /** Those that exist and may be read, in the order of their ids here. For many ids see `documentsByIds`. */
  getAll(collection: string, ids: readonly string[], source?: ReadSource): Promise<readonly CloudDocument[]>
  /** Offline, the device's copy may know of no document at all: ask the 'server' where that matters. */
  query(query: CloudQuery, source?: ReadSource): Promise<readonly CloudDocument[]>
  /** Counted by the server. */
  count(query: CloudQuery): Promise<number>
  /** Settles when the server has taken the write: offline that may be never. See `withDeadline`. */
  set(path: string, data: CloudRecord, options?: SetOptions): Promise<void>
  /** Fails with "not-found" when there is no such document. */
  update(path: string, fields: CloudRecord): Promise<void>
  delete(path: string): Promise<void>
  transaction<T>(work: (transaction: CloudTransaction) => Promise<T>): Promise<T>
  /** Tells the document now and after each change. None with `fromCache`: this device has no copy, no more. */
  watch(path: string, next: (document: CloudDocument) => void, failed: (error: unknown) => void): () => void
}
