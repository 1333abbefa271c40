/*
 * What the product asks of a cloud. Two adapters answer it: `local/`, a complete cloud inside the browser,
 * and `firebase/`, loaded only when a project is configured.
 */

export interface Cloud {
  readonly accounts: CloudAccounts
  readonly documents: CloudDocuments
  readonly files: CloudFiles
  readonly functions: CloudFunctions
  readonly remoteValues: RemoteValues
  readonly messages: CloudMessages
  readonly events: UsageEvents
  readonly imageModel: ImageModel
}

// Accounts

export type SocialProvider = 'google' | 'apple'

export interface CloudAccount {
  readonly uid: string
  readonly email: string | null
  readonly displayName: string | null
  /** How this account can prove who it is. */
  readonly signInMethods: readonly ('password' | SocialProvider)[]
}

export interface SignInResult {
  readonly account: CloudAccount
  readonly isNewUser: boolean
}

export interface CloudAccounts {
  current(): CloudAccount | null
  /** Tells the present state at once, then each change. Answers the way to stop. */
  watch(listener: (account: CloudAccount | null) => void): () => void
  register(email: string, password: string): Promise<SignInResult>
  signIn(email: string, password: string): Promise<SignInResult>
  /** Fails with the code "popup-closed-by-user" when the user turns back. */
  signInWith(provider: SocialProvider): Promise<SignInResult>
  /** The message is sent by mail; the local cloud shows it on the page instead. */
  sendPasswordReset(email: string): Promise<void>
  confirmPassword(password: string): Promise<void>
  confirmWith(provider: SocialProvider): Promise<void>
  signOut(): Promise<void>
  idToken(): Promise<string | null>
}

// Documents

/** A moment as the cloud keeps it. */
export class CloudTime {
  constructor(
    readonly seconds: number,
    readonly nanoseconds: number,
  ) {}

  static fromDate(date: Date): CloudTime {
    const seconds = Math.floor(date.getTime() / 1000)
    return new CloudTime(seconds, (date.getTime() - seconds * 1000) * 1_000_000)
  }

  toDate(): Date {
    return new Date(this.seconds * 1000 + Math.floor(this.nanoseconds / 1_000_000))
  }
}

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
  readonly orderBy?: { readonly field: string; readonly descending?: boolean }
  readonly limit?: number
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
  /** Those that exist, in the order of their ids here. For many ids see `documentsByIds`. */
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
  watch(path: string, next: (document: CloudDocument) => void, failed: (error: unknown) => void): () => void
}

// Files

export interface FileUpload {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly contentType: string
  readonly metadata?: Readonly<Record<string, string>>
  readonly onProgress?: (sent: number, total: number) => void
}

export interface CloudFiles {
  /** Answers the address from which the file can be read. */
  upload(path: string, upload: FileUpload): Promise<string>
  downloadAddress(path: string): Promise<string>
}

// Functions, remote values, messages, events, pictures

export interface CloudFunctions {
  /** Fails with a `CloudError`. Features ask through `callCloudFunction`, which never fails. */
  call(name: string, input: CloudRecord): Promise<unknown>
}

export type RemoteValue = string | boolean | number

export interface RemoteValues {
  setDefaults(defaults: Readonly<Record<string, RemoteValue>>): void
  fetchAndActivate(timeoutSeconds: number): Promise<void>
  /** Unknown keys give "", false and 0. */
  text(key: string): string
  flag(key: string): boolean
  whole(key: string): number
}

export interface PushMessage {
  readonly title: string | null
  readonly body: string | null
  readonly data: Readonly<Record<string, string>>
}

export interface CloudMessages {
  /** The push token of this browser, or none when it cannot have one. */
  token(): Promise<string | null>
  onTokenRefresh(listener: (token: string) => void): () => void
  onForegroundMessage(listener: (message: PushMessage) => void): () => void
  subscribe(topic: string): Promise<void>
}

export interface UsageEvents {
  log(name: string, parameters?: Readonly<Record<string, unknown>>): Promise<void>
  setUserId(uid: string | null): Promise<void>
  setUserProperty(name: string, value: string | null): Promise<void>
}

export interface ImageModelRequest {
  readonly model: string
  readonly prompt: string
  readonly picture?: Uint8Array<ArrayBuffer>
  readonly signal?: AbortSignal
}

export interface ImageModelAnswer {
  readonly pictures: readonly Uint8Array<ArrayBuffer>[]
  readonly text: string
}

export interface ImageModel {
  generate(request: ImageModelRequest): Promise<ImageModelAnswer>
}
