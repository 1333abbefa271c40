/*
 * Lets the user pick a recipient from the contacts or enter a sharing ID, and resolves with the
 * recipient once `find` has confirmed the ID. A chosen contact and typed text exclude each other:
 * `enter` sets one, resets the other and clears the last error. The ID to submit is derived from
 * these two on each render, not stored. A failed search keeps the dialog open with the reason
 * under the field. The last confirmation before sending is a separate dialog that takes the design
 * and the recipient's name.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import Badge from '@mui/icons-material/BadgeOutlined'
import CheckCircle from '@mui/icons-material/CheckCircle'
import { Button, DialogContentText, LinearProgress } from '@mui/material'
import { useEffect, useState } from 'react'
import { contactInitials } from '../../basics/characters'
import type { DesignDocument } from '../../model/design-document'
import { Press } from '../../ui/controls/press'
import { whileBusy } from '../../ui/controls/while-busy'
import { useFlowHost } from '../../ui/flow-host'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { CodeField } from './code-field'
import type { FindRecipient, Recipient } from './send-design'
import styles from './sharing.module.css'
import { listSharingContacts, type SharingContact } from './sharing-calls'
import { formatPastedSharingId, formatSharingId, normalizeCodeText, parseSharingId } from './sharing-codes'

/** Asks for the recipient of a design. If the ID is not found, the user can correct it and try again. */
export const askShareRecipient = (find: FindRecipient) =>
  openDialog<Recipient>((close) => <RecipientDialog find={find} onClose={close} />)

interface RecipientDialogProps {
  readonly find: FindRecipient
  /**
   * Called without an argument when the user closes the dialog, which gives the caller undefined
   * instead of a recipient.
   */
  readonly onClose: (recipient?: Recipient) => void
}

function RecipientDialog({ find, onClose }: RecipientDialogProps) {
  const { host, busy } = useFlowHost()
  // Null while loading, which shows a progress bar. An empty list hides the whole section, title
  // included.
  const [contacts, setContacts] = useState<readonly SharingContact[] | null>(null)
  const [selected, setSelected] = useState<SharingContact | null>(null)
  const [text, setText] = useState('')
  const [failure, setFailure] = useState<string | null>(null)
  // Loads once when the dialog opens. The field can be used meanwhile, since an ID can be entered
  // without the contacts.
  useEffect(() => void listSharingContacts().then(setContacts), [])

  // A selected contact comes first; otherwise the text is parsed. As long as the text yields no
  // ID, the continue button is disabled and a submit does nothing.
  const sharingId = selected?.sharingId ?? parseSharingId(text)
  // Tapping a chip calls this with '' and the contact, which empties the field. Typing calls it
  // without a contact, which deselects the chip. Setting all three together keeps an old choice or
  // error from staying beside new input.
  const enter = (entered: string, contact: SharingContact | null = null) => {
    setSelected(contact)
    setText(entered)
    setFailure(null)
  }
  // Takes the ID as an argument, so the search uses the value that was valid at the moment of the
  // submit.
  const submit = async (id: string) => {
    host.setBusy(true)
    const found = await find(id)
    host.setBusy(false)
    // If the dialog was closed during the search, the result is dropped, so a late answer cannot
    // choose a recipient.
    if (!host.isShown()) return
    // `find` answers with a text when it has no recipient, and that text is shown as the error.
    // Any other answer is the recipient and closes the dialog.
    if (typeof found === 'string') setFailure(found)
    else onClose(found)
  }
  return (
    <DialogFrame
      title={translateKey('design_picker.share_recipient_title')}
      width={480}
      onClose={() => onClose()}
      onSubmit={() => sharingId && !busy && void submit(sharingId)}
      actions={
        <Button
          type="submit"
          variant="contained"
          {...whileBusy(busy)}
          disabled={!sharingId}
          endIcon={<ArrowForward sx={{ scale: 'var(--reading-direction, 1) 1' }} />}
        >
          {translateKey('design_picker.share_recipient_continue')}
        </Button>
      }
    >
      <DialogContentText>{translateKey('design_picker.share_recipient_helper')}</DialogContentText>
      {contacts?.length !== 0 && (
        <div>
          <h3 className={styles.contactsTitle}>{translateKey('design_picker.share_contacts_title')}</h3>
          {contacts ? (
            <div className={styles.chips}>
              {contacts.map((contact) => (
                <ContactChip
                  key={contact.contactUid}
                  contact={contact}
                  isSelected={contact.contactUid === selected?.contactUid}
                  onTap={() => enter('', contact)}
                />
              ))}
            </div>
          ) : (
            <div className={styles.chipsLoading}>
              <LinearProgress sx={{ width: '100%' }} />
              {translateKey('design_picker.share_contacts_loading')}
            </div>
          )}
        </div>
      )}
      <CodeField
        label={translateKey('design_picker.share_recipient_hint')}
        helper={translateKey(
          busy ? 'design_picker.share_checking_recipient' : 'design_picker.share_recipient_input_helper',
        )}
        failure={failure}
        icon={<Badge />}
        value={text}
        onChange={(entered) => busy || enter(entered)}
        typed={(typed) => formatSharingId(normalizeCodeText(typed))}
        pasted={formatPastedSharingId}
      />
    </DialogFrame>
  )
}

interface ContactChipProps {
  readonly contact: SharingContact
  /**
   * Decided by the parent, which compares `contactUid`, so at most one contact is marked.
   */
  readonly isSelected: boolean
  readonly onTap: () => void
}

/**
 * The choice is shown by a check mark and also announced through `aria-pressed`. `bdi` keeps a
 * name written in the other direction from disturbing the text around it.
 */
const ContactChip = ({ contact: { displayName }, isSelected, onTap }: ContactChipProps) => (
  <Press className={styles.chip} aria-pressed={isSelected} hint={displayName} onClick={onTap}>
    <span className={styles.initials}>
      {contactInitials(displayName)}
      {isSelected && <CheckCircle />}
    </span>
    <bdi>{displayName}</bdi>
  </Press>
)

/** The final confirmation before a copy of the design is sent. */
export const confirmShare = ({ name }: DesignDocument, recipient: string) =>
  confirm({
    title: translateKey('design_picker.share_confirm_title'),
    text: fillPlaceholders(translateKey('design_picker.share_confirm_message'), {
      name: isolatedName(name),
      recipient: isolatedName(recipient),
    }),
    action: translateKey('design_picker.share_confirm_button'),
  })
