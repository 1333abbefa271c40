/*
 * Collects a gift code and hands it, still as entered, to `openGift`, together with the callbacks
 * for the preview, the question about the open design and closing. The text lives in this
 * component, while the busy flag belongs to the flow host and is shared by the form and the button
 * for the user's own ID. The dialog does not close itself after a submit: `openGift` calls
 * `close`, so a rejected code stays in the field and can be corrected.
 */
import Badge from '@mui/icons-material/BadgeOutlined'
import CardGiftcard from '@mui/icons-material/CardGiftcard'
import ConfirmationNumber from '@mui/icons-material/ConfirmationNumberOutlined'
import { Button, CircularProgress } from '@mui/material'
import { useState } from 'react'
import { confirmOtherDesign } from '../../editor/screen/pattern-questions'
import { IconPress } from '../../ui/controls/icon-press'
import { whileBusy } from '../../ui/controls/while-busy'
import { useFlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { showMessage } from '../../ui/messages/messages'
import { CodeField } from './code-field'
import { openGift } from './open-gift'
import { showSharePreviewDialog } from './share-preview-dialog'
import styles from './sharing.module.css'
import { cleanTypedCode, formatPastedCode } from './sharing-codes'
import { openSharingIdCard } from './sharing-id-card-dialog'

/** Asks for the code of a gift, and offers the way to the user's own ID. */
export const openCodeEntry = () => openDialog<void>((close) => <CodeEntryDialog onClose={() => close()} />)

function CodeEntryDialog({ onClose }: { onClose: () => void }) {
  const { host, busy } = useFlowHost()
  const [text, setText] = useState('')
  const open = () => {
    // `openGift` switches the same flag on and off around its server calls, so a second submit
    // during such a call is dropped here.
    if (busy) return
    // An empty or malformed text needs no check at this point: `openGift` normalizes it and
    // answers with a red message before it asks the server.
    void openGift(text, {
      isShown: host.isShown,
      setBusy: host.setBusy,
      showMessage,
      showPreview: showSharePreviewDialog,
      confirmOtherDesign,
      close: onClose,
    })
  }
  const showOwnId = async () => {
    if (busy) return
    // Set before the wait, so that neither a code nor a second ID card can be started from here
    // until `openSharingIdCard` has finished.
    host.setBusy(true)
    await openSharingIdCard(translateKey('redemption.my_orvane_id_title'))
    host.setBusy(false)
  }
  return (
    <DialogFrame
      title={
        <span className={styles.titleRow}>
          {translateKey('redemption.dialog_title')}
          <IconPress
            icon={<Badge />}
            label={translateKey('redemption.my_orvane_id')}
            {...whileBusy(busy)}
            onClick={() => void showOwnId()}
          />
        </span>
      }
      hasCancel={false}
      onClose={onClose}
      onSubmit={open}
      actions={
        <>
          <Button onClick={onClose}>{translateKey('redemption.button_cancel')}</Button>
          <Button type="submit" variant="contained" {...whileBusy(busy)}>
            {busy ? <CircularProgress size={16} thickness={5} /> : translateKey('redemption.button_redeem')}
          </Button>
        </>
      }
    >
      <p className={styles.explanation}>
        <CardGiftcard />
        {translateKey('redemption.supported_codes_hint')}
      </p>
      <CodeField
        label={translateKey('redemption.input_label')}
        placeholder={translateKey('redemption.input_hint')}
        helper={translateKey('redemption.input_helper')}
        icon={<ConfirmationNumber />}
        value={text}
        onChange={setText}
        typed={cleanTypedCode}
        pasted={formatPastedCode}
      />
    </DialogFrame>
  )
}
