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
 * The server side of sharing. The cloud in the browser runs these functions directly, and `firebase/cloud-functions`
 * deploys them to a project. Clients cannot read or write their documents:
 *
 *   sharingCards/{uid}     the sharing ID of a user
 *   sharingIds/{id}        the owner of a sharing ID
 *   sharingContacts/{uid}  the contacts to whom a user sends designs
 *   designShares/{code}    a design that was sent
 *   sharingTallies/{uid}   how often a user has done something that has a limit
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

/** Clients call the functions by these names. A function throws a `CloudError` to refuse a request. */
export const sharingFunctions: Readonly<Record<string, SharingFunction>> = Object.fromEntries(
  Object.entries(functions).map(([name, answer]) => [
    name,
    async (input, { uid }, documents) => {
      if (!uid) throw refusal.signedOut()
      return { success: true, ...(await answer({ uid, input, documents })) }
    },
  ]),
)
