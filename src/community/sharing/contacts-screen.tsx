/*
 * Shows the user's own sharing ID, a form that adds a contact by ID, and the list of contacts with
 * a way to remove each one. The page owns the list and the busy flag. `AddContact` gets both the
 * host and a reload callback from it, so adding and removing block each other. `OwnId` stands
 * apart: it has its own flow host and loads its card once. After an addition the list is fetched
 * again, whereas a removal is applied to the list already on the page.
 */
import Badge from '@mui/icons-material/BadgeOutlined'
import ContentCopy from '@mui/icons-material/ContentCopyOutlined'
import Delete from '@mui/icons-material/DeleteOutlined'
import PersonAdd from '@mui/icons-material/PersonAddOutlined'
import Refresh from '@mui/icons-material/Refresh'
import Share from '@mui/icons-material/Share'
import { Button, CircularProgress, InputAdornment, TextField } from '@mui/material'
import { useEffect, useState } from 'react'
import { userProfileStream } from '../../account/profile/profile-stream'
import { contactInitials } from '../../basics/characters'
import { isRecord, readRecordText } from '../../basics/record-readers'
import { copyToClipboard } from '../../platform/device/clipboard'
import { IconPress } from '../../ui/controls/icon-press'
import { PageBar } from '../../ui/controls/page-bar'
import { type FlowHost, useFlowHost } from '../../ui/flow-host'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { WholeCodes } from '../../ui/language/whole-codes'
import { confirm } from '../../ui/messages/confirm'
import styles from './contacts-screen.module.css'
import {
  ensureSharingCard,
  importSharingContact,
  listSharingContacts,
  removeSharingContact,
  type SharingContact,
} from './sharing-calls'
import { showSharingIdCard } from './sharing-id-card-dialog'
import { sharingContactErrorMessage } from './sharing-messages'

/**
 * Passed along with each reload as the limit for the contact list.
 */
const maxContacts = 20

/** The user's own ID and the contacts who receive designs. */
export function SharingContactsScreen() {
  const { host, busy } = useFlowHost()
  // Null means that the list is loading, and an empty array that there are no contacts. The
  // spinner and the text for an empty list depend on this difference.
  const [contacts, setContacts] = useState<readonly SharingContact[] | null>(null)
  const reload = async () => {
    // Going back to null shows the spinner and disables the refresh button, so that button cannot
    // start a second reload while one is running.
    setContacts(null)
    const found = await listSharingContacts(maxContacts)
    // The user may have left the page during the request, and the result is then dropped.
    if (host.isShown()) setContacts(found)
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the page opens.
  useEffect(() => void reload(), [])

  const remove = async (contact: SharingContact) => {
    // The question comes before the busy flag is set, so declining it leaves the page as it was.
    if (!(await askToRemove(contact))) return
    host.setBusy(true)
    // The contact is identified by `contactUid`, not by the sharing ID or the name on display.
    const { success } = await removeSharingContact(contact.contactUid)
    host.setBusy(false)
    showOutcome(
      host,
      success === true,
      'settings.sharing_contacts.removed',
      'settings.sharing_contacts.remove_error',
    )
    // The row disappears without another request. If a reload has set the list to null meanwhile,
    // it stays null, so the page keeps its spinner until the new list arrives.
    if (success === true && host.isShown())
      setContacts((old) => old?.filter(({ contactUid }) => contactUid !== contact.contactUid) ?? null)
  }
  return (
    <>
      <PageBar title={translateKey('settings.sharing_contacts.title')} />
      <main className={styles.main}>
        <OwnId />
        <AddContact host={host} isBusy={busy} onAdded={reload} />
        <section className={styles.card}>
          <header>
            <h2>{translateKey('settings.sharing_contacts.contacts_title')}</h2>
            <IconPress
              icon={<Refresh />}
              label={translateKey('design_picker.retry')}
              disabled={!contacts}
              onClick={() => void reload()}
            />
          </header>
          {!contacts && <CircularProgress sx={{ justifySelf: 'center' }} />}
          {contacts?.length === 0 && <p>{translateKey('settings.sharing_contacts.empty')}</p>}
          <ul>
            {contacts?.map((contact) => (
              <li key={contact.contactUid}>
                <span className={styles.initials}>{contactInitials(contact.displayName)}</span>
                <span className={styles.texts}>
                  <span>
                    <bdi>{contact.displayName}</bdi>
                  </span>
                  <span className={styles.id}>
                    <bdi>{contact.sharingId}</bdi>
                  </span>
                </span>
                <IconPress
                  icon={<Delete />}
                  label={translateKey('settings.sharing_contacts.remove_tooltip')}
                  disabled={busy}
                  onClick={() => void remove(contact)}
                />
              </li>
            ))}
          </ul>
        </section>
      </main>
    </>
  )
}

/**
 * Takes translation keys rather than finished texts, and looks up just the one that fits the
 * outcome.
 */
function showOutcome(host: FlowHost, isDone: boolean, done: string, failed: string): void {
  host.showMessage(translateKey(isDone ? done : failed), { tone: isDone ? 'green' : 'red' })
}

const askToRemove = ({ displayName }: SharingContact) =>
  confirm({
    title: translateKey('settings.sharing_contacts.remove_title'),
    text: fillPlaceholders(translateKey('settings.sharing_contacts.remove_message'), {
      name: isolatedName(displayName),
    }),
    action: translateKey('settings.sharing_contacts.remove_button'),
    danger: true,
  })

interface OwnCard {
  /**
   * Null when the server call did not succeed or its answer held no readable ID.
   */
  readonly id: string | null
  readonly name: string | null
}

/**
 * Loads the ID through `ensureSharingCard` and offers to share it as a card or copy it. Both
 * buttons stay disabled until there is an ID.
 */
function OwnId() {
  const { host } = useFlowHost()
  const [card, setCard] = useState<OwnCard | null>(null)
  useEffect(() => {
    // The profile is read once, when the section appears. Later changes to the profile do not run
    // this again.
    void ensureSharingCard(userProfileStream.getState().profile).then(
      ({ success, sharingId, contactCard }) => {
        // `contactCard` is checked before use because the answer may lack it. The name is then
        // null, and the ID can still be shown.
        const name = isRecord(contactCard) ? readRecordText(contactCard.displayName) : null
        setCard({ id: success === true ? readRecordText(sharingId) : null, name })
      },
    )
  }, [])
  const copy = async (id: string) => {
    // The confirmation depends on the result of the copy: if the clipboard refuses, no message
    // appears.
    if (await copyToClipboard(id))
      host.showMessage(translateKey('redemption.orvane_id_copied'), { tone: 'green' })
  }
  // Undefined while the card loads and null when there is no ID. Both disable the buttons, but the
  // first shows a spinner below and the second shows '-'.
  const id = card?.id
  return (
    <section className={styles.card}>
      <div className={styles.own}>
        <Badge color="primary" />
        <h2>{translateKey('settings.sharing_contacts.your_id')}</h2>
        <IconPress
          icon={<Share />}
          label={translateKey('orvane_id_card.share_image')}
          disabled={!id}
          onClick={() =>
            id && void showSharingIdCard(id, card.name, translateKey('settings.account.orvane_id'))
          }
        />
        <IconPress
          icon={<ContentCopy />}
          label={translateKey('redemption.copy_orvane_id')}
          disabled={!id}
          onClick={() => id && void copy(id)}
        />
      </div>
      {card ? <bdi className={styles.ownId}>{id ?? '-'}</bdi> : <CircularProgress size={20} />}
    </section>
  )
}

interface AddContactProps {
  readonly host: FlowHost
  readonly isBusy: boolean
  readonly onAdded: () => Promise<void>
}

/**
 * Uses the host and busy state of the page instead of its own, so the field and the button are
 * also locked while a contact is being removed.
 */
function AddContact({ host, isBusy, onAdded }: AddContactProps) {
  const [text, setText] = useState('')
  const add = async () => {
    // Blank input ends here without a message or a request.
    if (isBusy || text.trim() === '') return
    host.setBusy(true)
    // Spaces around the ID are cut off here, not while typing, so the field keeps exactly what was
    // entered.
    const { success, error } = await importSharingContact(text.trim())
    if (success === true) {
      // Cleared on success alone. After an error the text stays, so that a mistyped ID can be
      // corrected.
      setText('')
      host.showMessage(translateKey('settings.sharing_contacts.added'), { tone: 'green' })
      // Waits for the new list, which keeps the form locked until the added contact can be seen.
      await onAdded()
    } else host.showMessage(sharingContactErrorMessage(error), { tone: 'red' })
    // Reached after success and after a reported error alike, so the form can be used again in
    // both cases.
    host.setBusy(false)
  }
  const hint = translateKey('design_picker.share_recipient_hint')
  return (
    <form
      className={styles.card}
      onSubmit={(event) => {
        // Without this, the browser would submit the form itself and load the page anew.
        event.preventDefault()
        void add()
      }}
    >
      <h2>{translateKey('settings.sharing_contacts.add_title')}</h2>
      <TextField
        fullWidth
        placeholder={hint}
        helperText={<WholeCodes>{translateKey('design_picker.share_recipient_input_helper')}</WholeCodes>}
        value={text}
        disabled={isBusy}
        onChange={(event) => setText(event.target.value)}
        slotProps={{
          htmlInput: { 'aria-label': hint, autoComplete: 'off', autoCapitalize: 'characters', dir: 'auto' },
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <PersonAdd />
              </InputAdornment>
            ),
          },
        }}
      />
      <Button
        type="submit"
        variant="contained"
        startIcon={<PersonAdd />}
        disabled={isBusy}
        sx={{ justifySelf: 'end' }}
      >
        {translateKey('settings.sharing_contacts.add_button')}
      </Button>
    </form>
  )
}
