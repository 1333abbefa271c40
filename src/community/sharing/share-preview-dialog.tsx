/*
 * Shows a received design as a gift card and resolves to what the user chose: save, open, or
 * nothing when they cancel or close the dialog. The dialog opens at once, and the card is painted
 * through the load function of AsyncPicture, with an empty element while waiting. Without a design
 * there is only an icon, but saving and opening remain available, so callers must expect either
 * choice even after passing null.
 */
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import OpenInNew from '@mui/icons-material/OpenInNew'
import Save from '@mui/icons-material/SaveOutlined'
import { Button } from '@mui/material'
import type { DesignDocument } from '../../model/design-document'
import { encodePng } from '../../platform/device/picture-codec'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { AsyncPicture } from '../../ui/pictures/async-picture'
import { designerGround } from '../pictures/grounds'
import { giftBitmap } from './gift-dialog'
import type { SharedDesignChoice } from './open-gift'
import { paintGiftCard } from './shared-cards'
import styles from './sharing.module.css'

/** Shows a received design and asks what to do with it. */
export const showSharePreviewDialog = (design: DesignDocument | null) =>
  openDialog<SharedDesignChoice>((close) => (
    <DialogFrame
      title={translateKey('redemption.orvane_share_preview_title')}
      width={440}
      widthInLandscape={640}
      hasCancel={false}
      onClose={() => close()}
    >
      <div className={styles.pictureAndActions}>
        <div className={styles.preview}>
          {design ? (
            <AsyncPicture
              pictureKey="gift"
              load={() => paintPreview(design)}
              waiting={<span />}
              placeholder={<ImageOutlined />}
              alt={design.name}
              fit="contain"
            />
          ) : (
            <ImageOutlined />
          )}
        </div>
        <div className={styles.actions}>
          <Button
            fullWidth
            size="large"
            variant="contained"
            startIcon={<Save />}
            onClick={() => close('save')}
          >
            {translateKey('redemption.orvane_share_save')}
          </Button>
          <Button startIcon={<OpenInNew />} onClick={() => close('open')}>
            {translateKey('redemption.orvane_share_open')}
          </Button>
          <Button onClick={() => close()}>{translateKey('redemption.button_cancel')}</Button>
        </div>
      </div>
    </DialogFrame>
  ))

/**
 * Works in sequence, because the card needs the finished bitmap of the design: first the beads
 * become a picture, then the card is painted with it and the name, and the result is encoded as a
 * PNG for AsyncPicture.
 */
async function paintPreview(design: DesignDocument) {
  const picture = await giftBitmap(design)
  return encodePng(await paintGiftCard({ picture, ground: designerGround(null), name: design.name }))
}
