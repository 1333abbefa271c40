import { FirebaseError } from 'firebase/app'
import { CloudError, ConnectionLost } from '../cloud-error'

/** Removes what the SDK adds: "auth/" before the code, "Firebase: " and " [404]" around the message. */
export function toCloudError(error: unknown): unknown {
  if (!(error instanceof FirebaseError)) return error
  const message = error.message
    .replace(/^Firebase: /, '')
    .replace(/ \([\w-]+\/[\w-]+\)\.?$/, '')
    .replace(/ ?\[\d+\]$/, '')
  const code = error.code.replace(/^.*\//, '')
  return code === 'retry-limit-exceeded' ? new ConnectionLost() : new CloudError(code, message)
}

export async function withCloudErrors<T>(ask: () => Promise<T>): Promise<T> {
  try {
    return await ask()
  } catch (error) {
    throw toCloudError(error)
  }
}
