import type { CloudAccounts } from './cloud-accounts'
import type { CloudDocuments, CloudRecord } from './cloud-documents'

export { CloudTime } from '../../basics/cloud-time'
export * from './cloud-accounts'
export * from './cloud-documents'

/*
 * The interface between the product and its cloud. It has two adapters: `local/`, a complete cloud inside the browser,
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

interface FileUpload {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly contentType: string
  readonly metadata?: Readonly<Record<string, string>>
  readonly onProgress?: (sent: number, total: number) => void
}

export interface CloudFiles {
  /** Returns the address from which the file can be downloaded. */
  upload(path: string, upload: FileUpload): Promise<string>
  downloadAddress(path: string): Promise<string>
}

export interface CloudFunctions {
  /** Throws a `CloudError`. Features use `callCloudFunction`, which never throws. */
  call(name: string, input: CloudRecord): Promise<unknown>
}

export type RemoteValue = string | boolean | number

export interface RemoteValues {
  setDefaults(defaults: Readonly<Record<string, RemoteValue>>): void
  fetchAndActivate(timeoutSeconds: number): Promise<void>
  /** Unknown keys return "", false and 0. */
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
  /** The push token of this browser. Null when it cannot have one. */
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
  readonly isConfigured: boolean
  /** Loads the code for `generate` in advance. */
  prepare(): Promise<void>
  generate(request: ImageModelRequest): Promise<ImageModelAnswer>
}
