/*
 * Prepares everything that `CardPictureDialog` needs to present a sent gift: the texts, the file
 * name, the message for sharing and a `paint` callback. That callback waits for the bitmap of the
 * piece and then has `paintGiftCard` combine it with the designer's ground, the name and the
 * sending details. The bitmap is requested at the card's picture size multiplied by
 * `pixelsPerUnit`, so it matches the scale of the card. If sharing ends in an outcome other than
 * 'shared', a message built from the same values appears for five seconds.
 */
import type { DesignDocument } from '../../model/design-document'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { openDialog } from '../../ui/messages/dialogs'
import { showMessage } from '../../ui/messages/messages'
import { pieceBitmap } from '../pictures/card-pictures'
import { designerGround } from '../pictures/grounds'
import { shareCardFileName } from './card-names'
import { CardPictureDialog } from './card-picture-dialog'
import type { Gift } from './send-design'
import { senderDisplayName } from './share-snapshot'
import { giftPicture, paintGiftCard, pixelsPerUnit } from './shared-cards'

/** The finished piece, large enough for a card. */
export const giftBitmap = (design: DesignDocument) =>
  pieceBitmap(design, {
    width: giftPicture.width * pixelsPerUnit,
    height: giftPicture.height * pixelsPerUnit,
  })

/** Shows the card with the code of a sent gift. */
export function showShareCodeDialog({ design, recipient, code }: Gift): Promise<unknown> {
  const { name } = design
  // Read once when the dialog opens, so each call of `paint` puts the same sender on the card.
  const sender = senderDisplayName()
  // Supplies the same three values to each text, and a translation can use those it needs. The
  // body, the message, the subject and the note after an unsent card all go through here.
  const fill = (key: string) => fillPlaceholders(translateKey(key), { name, recipient, code })
  return openDialog<void>((close) => (
    <CardPictureDialog
      words={{
        title: translateKey('design_picker.share_code_title'),
        body: fill('design_picker.share_code_body'),
        alt: `${name}, ${code}`,
        copy: translateKey('design_picker.share_copy_code'),
        copied: translateKey('design_picker.share_code_copied'),
        save: translateKey('design_picker.share_image_save'),
        saved: translateKey('design_picker.share_image_saved'),
        saveFailed: translateKey('design_picker.share_image_save_error'),
        share: translateKey('design_picker.share_image_share'),
        shareFailed: translateKey('design_picker.share_image_share_error'),
      }}
      paint={async () =>
        paintGiftCard({
          picture: await giftBitmap(design),
          ground: designerGround(design.designerId),
          name,
          sending: { sender, recipient, code },
        })
      }
      code={code}
      fileName={shareCardFileName(code, name)}
      message={{ text: fill('design_picker.share_message'), title: fill('design_picker.share_subject') }}
      onShared={(outcome) =>
        outcome !== 'shared' && showMessage(fill('design_picker.share_file_not_sent'), { seconds: 5 })
      }
      onClose={() => close()}
    />
  ))
}
