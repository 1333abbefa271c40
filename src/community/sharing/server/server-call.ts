/*
 * Holds what the sharing functions have in common: the shape of a call, the errors that refuse it,
 * and small helpers for reading documents, choosing public names and generating codes. The helpers
 * work within a transaction that the caller has opened.
 */
import { readRecordText, type StoredRecord } from '../../../basics/record-readers'
import type { CloudDocuments, CloudRecord, CloudTransaction } from '../../../platform/cloud/cloud'
import { CloudError } from '../../../platform/cloud/cloud-error'

/** A function call by a signed-in user. */
export interface ServerCall {
  /**
   * Never null here: sharingFunctions refuses callers without a uid before it builds the call.
   */
  readonly uid: string
  readonly input: CloudRecord
  readonly documents: Pick<CloudDocuments, 'transaction' | 'newId'>
}

export const dayMs = 24 * 60 * 60 * 1000

/**
 * Each entry creates a fresh error. The code matters beyond the client: lookUp counts not-found
 * and permission-denied as wrong guesses, so changing a code can change what is limited.
 */
export const refusal = {
  signedOut: () => new CloudError('unauthenticated', 'Sign in to share designs.'),
  tooMany: () => new CloudError('resource-exhausted', 'too_many_attempts'),
  idNotFound: () => new CloudError('not-found', 'sharing_id_not_found'),
  isSelf: () => new CloudError('invalid-argument', 'cannot_add_self'),
  contactsFull: () => new CloudError('resource-exhausted', 'contact_limit_reached'),
  monthFull: () => new CloudError('resource-exhausted', 'monthly_unique_target_limit_reached'),
  dayFull: () => new CloudError('resource-exhausted', 'daily_share_limit_reached'),
  contactNotFound: () => new CloudError('not-found', 'contact_not_found'),
  shareWithSelf: () => new CloudError('invalid-argument', 'cannot_share_with_self'),
  noDesign: () => new CloudError('invalid-argument', 'invalid_design'),
  mayNotShare: () => new CloudError('permission-denied', 'design_not_shareable'),
  shareNotFound: () => new CloudError('not-found', 'share_not_found'),
  shareOfOthers: () => new CloudError('permission-denied', 'share_of_somebody_else'),
  shareUsed: () => new CloudError('failed-precondition', 'share_used'),
  shareExpired: () => new CloudError('failed-precondition', 'share_lapsed'),
}

export const read = async (transaction: CloudTransaction, path: string): Promise<CloudRecord | null> =>
  (await transaction.get(path)).data

/** The user's display name, or null. Never an e-mail address. */
export function publicName(profile: StoredRecord | null): string | null {
  // A name of spaces only is empty after trimming and gives null as well.
  const name = readRecordText(profile?.displayName)?.trim()
  return name && !name.includes('@') ? name : null
}

/** Without characters that look alike. There are 32 of them, so each one encodes five random bits. */
const letters = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

/** Generates a code that is not used in the collection yet. */
export async function generateCode(
  transaction: CloudTransaction,
  collection: string,
  prefix: string,
  length: number,
): Promise<string> {
  for (;;) {
    const randomBytes = crypto.getRandomValues(new Uint8Array(length))
    // A byte has 256 values, a multiple of 32, so the remainder favours no letter: each one comes
    // from exactly 8 byte values.
    const code = prefix + Array.from(randomBytes, (byte) => letters[byte % letters.length]).join('')
    // This only checks that the code is free. The caller must store a document under it in the
    // same transaction, or another call could take the same code.
    if (!(await read(transaction, `${collection}/${code}`))) return code
  }
}
