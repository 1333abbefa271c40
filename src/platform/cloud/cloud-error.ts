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

/** The request did not reach the server. */
export class ConnectionLost extends CloudError {
  constructor() {
    super('unavailable', 'There is no connection to the server.')
  }
}
