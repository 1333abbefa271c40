/*
 * Runs the client side of sending a design: find a recipient, confirm, create the share in the
 * cloud, then show its code. Dialogs and messages come in through the host, so this code only
 * fixes their order. Each step feeds the next: the uid that was found goes into the cloud call,
 * and the returned code into the gift. A refusal by the cloud and a thrown error both end in a red
 * message, whereas cancelling ends silently.
 */
import { isRecord, readRecordText } from '../../basics/record-readers'
import type { DesignDocument } from '../../model/design-document'
import { callCloudFunction } from '../../platform/cloud/cloud-functions'
import { logError } from '../../platform/log'
import type { FlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { buildShareSnapshot, recipientLabel } from './share-snapshot'
import { importSharingContact } from './sharing-calls'
import { shareErrorMessage } from './sharing-messages'

export interface Gift {
  readonly design: DesignDocument
  readonly recipient: string
  readonly code: string
}

export interface Recipient {
  readonly uid: string
  readonly name: string
}

/** Returns the owner of a sharing ID, or an error message. */
export type FindRecipient = (sharingId: string) => Promise<Recipient | string>

export interface SendHost extends Pick<FlowHost, 'isShown' | 'showMessage'> {
  /** Asks until a recipient is found or the user cancels. */
  askRecipient(find: FindRecipient): Promise<Recipient | undefined>
  confirmShare(design: DesignDocument, recipient: string): Promise<boolean>
  showGift(gift: Gift): Promise<unknown>
}

/** Sends a copy of the design to another user. Afterwards shows the code for the recipient. */
export async function sendDesignToRecipient(design: DesignDocument, host: SendHost): Promise<void> {
  const fail = (text = translateKey('design_picker.share_error')) => host.showMessage(text, { tone: 'red' })
  try {
    const recipient = await host.askRecipient(findRecipient)
    // The host may disappear during any wait, so isShown is asked again after each one. Up to the
    // cloud call, stopping leaves no share behind.
    if (!recipient || !host.isShown()) return
    if (!(await host.confirmShare(design, recipient.name)) || !host.isShown()) return
    host.showMessage(translateKey('design_picker.share_processing'), { tone: 'primary', seconds: 2 })
    const share = await callCloudFunction('createOrvaneShare', {
      contactUid: recipient.uid,
      designSnapshot: buildShareSnapshot(design),
    })
    if (share.success !== true) return fail(shareErrorMessage(share.error))
    const code = readRecordText(share.shareCode)
    if (!code) return fail()
    // The share exists by now, so a host that is gone only skips the message and the card.
    if (!host.isShown()) return
    host.showMessage(translateKey('design_picker.share_created'), { tone: 'green' })
    const name = readRecordText(share.targetDisplayName) ?? recipient.name
    await host.showGift({ design, recipient: name, code })
  } catch (error) {
    logError('The design could not be sent: ', error)
    fail()
  }
}

async function findRecipient(sharingId: string): Promise<Recipient | string> {
  const { success, contact, error } = await importSharingContact(sharingId)
  if (success !== true) return shareErrorMessage(error)
  // A successful answer without a contactUid still counts as a failure, because the share could
  // not be addressed to anyone.
  const uid = isRecord(contact) && readRecordText(contact.contactUid)
  return isRecord(contact) && uid
    ? { uid, name: recipientLabel(contact) }
    : translateKey('design_picker.share_error')
}
