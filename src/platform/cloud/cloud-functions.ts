import { isRecord } from '../../basics/record-readers'
import { log } from '../log'
import type { CloudRecord } from './cloud'
import { CloudError, ConnectionLost } from './cloud-error'
import { cloud } from './current-cloud'

/** The server's answer, or { success: false, error, code } after an error. */
export type CloudAnswer = Readonly<Record<string, unknown>>

/** Calls a cloud function. Never throws: errors are returned as answers. */
export async function callCloudFunction(name: string, input: CloudRecord = {}): Promise<CloudAnswer> {
  try {
    const answer = await cloud().functions.call(name, input)
    return isRecord(answer) ? { ...answer } : { success: false, error: 'invalid_response' }
  } catch (error) {
    if (error instanceof CloudError && !(error instanceof ConnectionLost)) {
      log(`${name} error: ${error.code} ${error.message}`)
      return { success: false, error: error.message || error.code, code: error.code }
    }
    log(`${name} error: ${error}`)
    return { success: false, error: 'client_error' }
  }
}
