import type { DesignDocument } from '../../model/design-document'
import type { FlowHost } from '../../ui/flow-host'
import { showShareCodeDialog } from './gift-dialog'
import { askShareRecipient, confirmShare } from './recipient-dialog'
import { sendDesignToRecipient } from './send-design'

/** Sends a copy of the design to a friend, from choosing the recipient to the card with the code. */
export const sendGift = (design: DesignDocument, { isShown, showMessage }: FlowHost) =>
  sendDesignToRecipient(design, {
    isShown,
    showMessage,
    askRecipient: askShareRecipient,
    confirmShare,
    showGift: showShareCodeDialog,
  })
