import type { CloudRecord } from '../../../platform/cloud/cloud'
import {
  ensureSharingCard,
  importSharingContact,
  listSharingContacts,
  removeSharingContact,
} from './contacts'
import { refusal, type ServerCall } from './server-call'
import { createOrvaneShare, openOrvaneShare, previewOrvaneShare, saveOrvaneShare } from './shares'

/*
 * The server's half of sharing. The cloud in the browser runs these functions as they are, and `firebase/cloud-functions`
 * deploys them for a project. Their documents are closed to everybody else:
 *
 *   sharingCards/{uid}     which ID a person has
 *   sharingIds/{id}        whose ID it is
 *   sharingContacts/{uid}  to whom a person sends designs
 *   designShares/{code}    a gift on its way
 *   sharingTallies/{uid}   how often somebody did what has a limit
 */

const functions = {
  ensureSharingCard,
  listSharingContacts,
  importSharingContact,
  removeSharingContact,
  createOrvaneShare,
  previewOrvaneShare,
  openOrvaneShare,
  saveOrvaneShare,
} satisfies Record<string, (call: ServerCall) => Promise<CloudRecord>>

type SharingFunction = (
  input: CloudRecord,
  caller: { readonly uid: string | null },
  documents: ServerCall['documents'],
) => Promise<CloudRecord>

/** Called by these names. They throw a `CloudError` to refuse a request. */
export const sharingFunctions: Readonly<Record<string, SharingFunction>> = Object.fromEntries(
  Object.entries(functions).map(([name, answer]) => [
    name,
    async (input, { uid }, documents) => {
      if (!uid) throw refusal.signedOut()
      return { success: true, ...(await answer({ uid, input, documents })) }
    },
  ]),
)
