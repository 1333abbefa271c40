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

export interface SendHost extends Pick<FlowHost, 'isShown' | 'showMessage'> {
  /** A sharing ID, or nothing. */
  askRecipient(): Promise<string | undefined>
  confirmShare(design: DesignDocument, recipient: string): Promise<boolean>
  showGift(gift: Gift): Promise<unknown>
}

/** Sends a copy of the design to somebody: afterwards the user has a code to pass on. */
export async function sendDesignToRecipient(design: DesignDocument, host: SendHost): Promise<void> {
  const tell = (key: string) => host.showMessage(translateKey(key), { tone: 'primary', seconds: 2 })
  const fail = (text = translateKey('design_picker.share_error')) => host.showMessage(text, { tone: 'red' })
  try {
    const entered = (await host.askRecipient())?.trim()
    if (!entered || !host.isShown()) return
    tell('design_picker.share_checking_recipient')
    const { success, contact, error } = await importSharingContact(entered)
    if (success !== true) return fail(shareErrorMessage(error))
    const contactUid = isRecord(contact) && readRecordText(contact.contactUid)
    if (!isRecord(contact) || !contactUid) return fail()

    const recipient = recipientLabel(contact)
    if (!(await host.confirmShare(design, recipient)) || !host.isShown()) return
    tell('design_picker.share_processing')
    const share = await callCloudFunction('createOrvaneShare', {
      contactUid,
      designSnapshot: buildShareSnapshot(design),
    })
    if (share.success !== true) return fail(shareErrorMessage(share.error))
    const code = readRecordText(share.shareCode)
    if (!code) return fail()
    if (!host.isShown()) return
    host.showMessage(translateKey('design_picker.share_created'), { tone: 'green' })
    await host.showGift({ design, recipient: readRecordText(share.targetDisplayName) ?? recipient, code })
  } catch (error) {
    logError('The design could not be sent: ', error)
    fail()
  }
}
