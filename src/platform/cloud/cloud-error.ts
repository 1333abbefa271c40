/** Codes carry no prefix: "wrong-password", "not-found", "unavailable". */
export type CloudErrorCode = string

export class CloudError extends Error {
  override readonly name = 'CloudError'

  constructor(
    readonly code: CloudErrorCode,
    message: string = code,
  ) {
    super(message)
  }
}
