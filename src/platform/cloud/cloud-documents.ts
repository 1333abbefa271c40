/** A placeholder in written data for a value that only the cloud can compute. */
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
  /** Null when the document does not exist. */
  readonly data: CloudRecord | null
  /** True when the data comes from this device's cache and the server has not confirmed it. */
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

/** Sorts by the field, then by id. */
interface Order {
  readonly field: string
  readonly descending?: boolean
  /** For paging: the field value and the id of the last document of the previous page. */
  readonly after?: { readonly value: unknown; readonly id: string }
}

/** 'server' never reads the device's cache: without a connection it fails with "unavailable". */
export type ReadSource = 'default' | 'server'

export interface SetOptions {
  /** Keeps the other fields. `true` also merges nested maps; with 'whole fields' each given field is replaced. */
  readonly merge?: boolean | 'whole fields'
}

export interface CloudTransaction {
  get(path: string): Promise<CloudDocument>
  set(path: string, data: CloudRecord, options?: SetOptions): void
  update(path: string, fields: CloudRecord): void
  delete(path: string): void
}

/** Paths look like "users/abc" or "users/abc/settings/designFolders". */
export interface CloudDocuments {
  newId(): string
  get(path: string, source?: ReadSource): Promise<CloudDocument>
  /** Returns the documents that exist and may be read, in the order of `ids`. For many ids use `documentsByIds`. */
  getAll(collection: string, ids: readonly string[], source?: ReadSource): Promise<readonly CloudDocument[]>
  /** Offline, the device's cache may be incomplete or empty. Pass 'server' where that matters. */
  query(query: CloudQuery, source?: ReadSource): Promise<readonly CloudDocument[]>
  /** Counts on the server. */
  count(query: CloudQuery): Promise<number>
  /** Resolves when the server has accepted the write. Offline that may never happen: see `withDeadline`. */
  set(path: string, data: CloudRecord, options?: SetOptions): Promise<void>
  /** Fails with "not-found" when there is no such document. */
  update(path: string, fields: CloudRecord): Promise<void>
  delete(path: string): Promise<void>
  transaction<T>(work: (transaction: CloudTransaction) => Promise<T>): Promise<T>
  /**
   * Calls `next` with the document now and after each change. Null data with `fromCache` only means that this device
   * has no copy. Returns the function that stops it.
   */
  watch(path: string, next: (document: CloudDocument) => void, failed: (error: unknown) => void): () => void
}
