/*
 * Opens a dialog with the picture of the user's own ID card, which can be copied, saved and
 * shared. One function obtains the ID and the name, from the profile or the server, and reports an
 * error if there is no ID. It then hands them to the other, which can also be called directly when
 * both are known.
 */
import { userProfileStream } from '../../account/profile/profile-stream'
import { isRecord, readRecordText } from '../../basics/record-readers'
import { signedInUser } from '../../platform/cloud/session'
import { deployment } from '../../platform/deployment'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { openDialog } from '../../ui/messages/dialogs'
import { showErrorMessage } from '../../ui/messages/messages'
import { idCardDisplayName, idCardFileName } from './card-names'
import { CardPictureDialog } from './card-picture-dialog'
import { paintIdCard } from './shared-cards'
import { ensureSharingCard } from './sharing-calls'

/** Fetches the user's own ID card and opens it. Resolves when it is open, not when it is closed. */
export async function openSharingIdCard(title: string): Promise<void> {
  const { success, sharingId, contactCard } = await ensureSharingCard(userProfileStream.getState().profile)
  const id = readRecordText(sharingId)
  // A successful answer without a readable ID counts as a failure too, since the card would be
  // useless.
  if (success !== true || !id) return showErrorMessage(translateKey('design_picker.share_error'))
  const name = isRecord(contactCard) ? readRecordText(contactCard.displayName) : null
  // Not awaited, because that promise lasts as long as the dialog and the caller would wait until
  // it is closed.
  void showSharingIdCard(id, name, title)
}

export async function showSharingIdCard(
  id: string,
  displayName: string | null,
  title: string,
): Promise<void> {
  // The result is never null, so the picture and its description for screen readers contain the
  // same name.
  const name = idCardDisplayName(displayName, signedInUser()) ?? translateKey('orvane_id_card.name_fallback')
  const url = deployment.webSite
  await openDialog<void>((close) => (
    <CardPictureDialog
      words={{
        title,
        body: translateKey('orvane_id_card.subtitle'),
        alt: `${name}, ${id}`,
        copy: translateKey('redemption.copy_orvane_id'),
        copied: translateKey('redemption.orvane_id_copied'),
        save: translateKey('orvane_id_card.save_image'),
        saved: translateKey('orvane_id_card.image_saved'),
        saveFailed: translateKey('orvane_id_card.image_save_error'),
        share: translateKey('orvane_id_card.share_image'),
        shareFailed: translateKey('orvane_id_card.image_share_error'),
      }}
      paint={() => paintIdCard(name, id)}
      code={id}
      fileName={idCardFileName(id)}
      message={{
        text: fillPlaceholders(translateKey('orvane_id_card.share_text'), { id, url }),
        title: translateKey('orvane_id_card.share_subject'),
      }}
      onClose={() => close()}
    />
  ))
}
