import { isRecord, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { hasUnsavedWork } from '../../editor/state/unsaved-work'
import { uploadSingleDesign } from '../../library/design-uploads'
import { loadDesignIntoEditor, readBeads } from '../../library/load-design-into-editor'
import { DesignDocument } from '../../model/design-document'
import { type CloudAnswer, callCloudFunction } from '../../platform/cloud/cloud-functions'
import { signedInUser } from '../../platform/cloud/session'
import { log, logError } from '../../platform/log'
import { changeBoxes } from '../../platform/storage/boxes'
import type { FlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'
import { formatShareCode, isShareCode, normalizeCodeText } from './sharing-codes'
import { shareCodeErrorMessage } from './sharing-messages'

export type SharedDesignChoice = 'open' | 'save'

export interface GiftHost extends Pick<FlowHost, 'isShown' | 'setBusy' | 'showMessage'> {
  /** Shows the received design and asks what to do with it. Null when there is no preview. */
  showPreview(design: DesignDocument | null): Promise<SharedDesignChoice | undefined>
  /** Asks whether the open design may be replaced although some of its work is not saved. */
  confirmOtherDesign(): Promise<boolean>
  close(): void
}

/** Handles an entered code. The dialog stays open until a design has been opened. */
export async function openGift(entered: string, host: GiftHost): Promise<void> {
  const fail = (text: string) => host.showMessage(text, { tone: 'red' })
  const normalized = normalizeCodeText(entered)
  if (normalized === '') return fail(translateKey('redemption.error_empty'))
  if (!isShareCode(normalized)) return fail(translateKey('redemption.orvane_share_not_found'))
  const code = formatShareCode(normalized)

  const preview = await askServer('previewOrvaneShare', code, host)
  // Some servers send a preview without the design.
  const lacksDesign = preview.success === true && !isRecord(preview.designSnapshot)
  const snapshot = lacksDesign
    ? (await askServer('openOrvaneShare', code, host)).designData
    : preview.designSnapshot
  if (!host.isShown()) return
  if (preview.success !== true) return fail(shareCodeErrorMessage(preview))
  const receivedDesign = readGift(snapshot)
  if (isRecord(snapshot) && !receivedDesign) return fail(translateKey('design_picker.share_invalid_package'))
  const choice = await host.showPreview(receivedDesign)
  if (!choice || !host.isShown()) return
  if (choice === 'save') return saveSharedDesign(code, host)
  if (hasUnsavedWork() && !(await host.confirmOtherDesign())) return
  await openSharedDesign(code, host)
}

async function askServer(name: string, code: string, host: GiftHost): Promise<CloudAnswer> {
  host.setBusy(true)
  const answer = await callCloudFunction(name, { shareIdOrCode: code })
  host.setBusy(false)
  return answer
}

/** Null when its beads cannot be read: the record comes from another person's device. */
function readGift(record: unknown): DesignDocument | null {
  if (!isRecord(record)) return null
  const design = DesignDocument.fromMap(record)
  try {
    readBeads(design)
    return design
  } catch (error) {
    logError('The beads of a gift are unreadable: ', error)
    return null
  }
}

/** Opens the design without storing it. */
async function openSharedDesign(code: string, host: GiftHost): Promise<void> {
  const answer = await askServer('openOrvaneShare', code, host)
  if (!host.isShown()) return
  const fail = (text: string) => host.showMessage(text, { tone: 'red' })
  if (answer.success !== true) return fail(shareCodeErrorMessage(answer))
  const design = readGift(answer.designData)
  if (!design) return fail(translateKey('design_picker.share_invalid_package'))
  try {
    await loadDesignIntoEditor(design)
  } catch (error) {
    logError('The gift could not be opened: ', error)
    return fail(translateKey('redemption.orvane_share_error'))
  }
  host.showMessage(translateKey('redemption.orvane_share_opened'), { tone: 'green', seconds: 5 })
  host.close()
  pushNamedRoute('home', { query: { skipRestore: 'true' } })
}

/**
 * Stores the design first, because this uses up the code. Then it is opened in the editor, which asks before it
 * replaces unsaved work.
 */
async function saveSharedDesign(code: string, host: GiftHost): Promise<void> {
  let answer = await askServer('saveOrvaneShare', code, host)
  // The server's answer may have been lost. It returns the same design when asked again.
  if (answer.error === 'client_error') answer = await askServer('saveOrvaneShare', code, host)
  const fail = (text: string) => host.showMessage(text, { tone: 'red' })
  if (answer.success !== true) return fail(translateKey('design_picker.share_error'))
  const id = readRecordText(answer.designId)
  if (!id || !readGift(answer.designData)) return fail(translateKey('design_picker.share_invalid_package'))
  try {
    await cacheSharedDesignAsPersonal(answer.designData as StoredRecord)
  } catch (error) {
    logError('The gift could not be saved: ', error)
    return fail(translateKey('design_picker.share_error'))
  }
  host.showMessage(translateKey('redemption.orvane_share_saved'), { tone: 'green' })
  if (!host.isShown()) return
  host.close()
  pushNamedRoute('home', { query: { loadDesignId: id } })
}

async function cacheSharedDesignAsPersonal(record: StoredRecord): Promise<void> {
  const uid = signedInUser()?.uid
  const id = readRecordText(record.id)
  if (!uid) throw new Error('Cannot cache shared design without an authenticated user')
  if (!id) throw new Error('Shared design is missing an ID')
  if (record.designerId !== uid) throw new Error('Shared design does not belong to the current user')
  const put = { put: { [id]: record } }
  await changeBoxes({ designs: put, personal_designs: put })
  log(`✅ Shared design cached as personal design: ${id}`)
  void uploadSingleDesign(id)
}
