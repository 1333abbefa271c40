/*
 * Lets the signed-in user schedule the deletion of the account or take a scheduled deletion back.
 * The date derived from the profile stream decides which of two views is drawn, so a change in the
 * stored profile switches the view without local state. Scheduling takes two steps in a fixed
 * order: the identity is confirmed first, and only then does the delete button become active. Both
 * views send their request through one hook, which marks the page as busy, reports the outcome and
 * closes the page after a success.
 */
import CheckCircle from '@mui/icons-material/CheckCircle'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import Restore from '@mui/icons-material/Restore'
import Schedule from '@mui/icons-material/Schedule'
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import WarningAmber from '@mui/icons-material/WarningAmber'
import { Button, CircularProgress, InputAdornment, TextField } from '@mui/material'
import { type FormEvent, type ReactNode, useState } from 'react'
import { signedInUser } from '../../platform/cloud/session'
import { hasServer } from '../../platform/deployment'
import { logError } from '../../platform/log'
import { IconPress } from '../../ui/controls/icon-press'
import { PageBar } from '../../ui/controls/page-bar'
import { useFlowHost } from '../../ui/flow-host'
import { dayText } from '../../ui/language/day-text'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { closePage } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import { askForTap } from '../sign-in/ask-for-tap'
import {
  cancelSoftDeletion,
  confirmIdentity,
  requestSoftDeletion,
  scheduledDeletion,
} from './account-deletion'
import styles from './delete-account-screen.module.css'
import { userProfileStream } from './profile-stream'

/** Requests the deletion of the account, or cancels it if it is scheduled. */
export function DeleteAccountScreen() {
  const { profile } = useStore(userProfileStream)
  // Without a date nothing is scheduled and the request form appears. With one, the pending view
  // takes its place and shows that day.
  const date = scheduledDeletion(profile)
  return (
    <>
      <PageBar title={translateKey('settings.account.delete_account')} />
      <main className={styles.page}>{date ? <PendingView date={date} /> : <RequestView />}</main>
    </>
  )
}

/** Runs a request, shows a message about the result and closes the page on success. */
function useRequest() {
  // Both views take `busy` from the same hook that runs the request, so their buttons are disabled
  // exactly while it is pending.
  const { host, busy } = useFlowHost()
  async function request(work: () => Promise<string>, failure: string) {
    host.setBusy(true)
    try {
      const done = await work()
      // The user may have left while the request ran. Then the success message is dropped and
      // `closePage` is skipped: it is not told which page to close, so a late call could close
      // another one.
      if (host.isShown()) {
        host.showMessage(done, { tone: 'green' })
        closePage()
      }
    } catch (error) {
      logError('Account deletion: ', error)
      // Unlike a success, a failure is reported without asking whether the page is still shown.
      // The page stays open, so the request can be repeated.
      host.showMessage(translateKey(failure), { tone: 'red' })
    }
    // Reached after a success and after a failure alike, because the catch block does not throw
    // again. Otherwise the buttons would stay disabled after an error.
    host.setBusy(false)
  }
  return { busy, request, host }
}

/**
 * Holds the two steps of a request. `isConfirmed` starts as false, is set by `confirm` and is
 * never reset while the view exists, so a failed scheduling can be repeated without confirming
 * again. `busy` covers both steps, and together with `isConfirmed` it tells which of the two
 * buttons shows the spinner.
 */
function RequestView() {
  const { busy, request, host } = useRequest()
  const [isConfirmed, setConfirmed] = useState(false)
  const [password, setPassword] = useState('')
  const [error, setError] = useState<string | null>(null)
  // Decides between the password field and a confirmation through the sign-in provider. If no user
  // is signed in, the optional chain gives undefined and the password field is shown.
  const hasPassword = signedInUser()?.signInMethods.includes('password') ?? true

  async function confirm(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault()
    // A submit that arrives during a request, or after the identity was confirmed, must not start
    // another confirmation.
    if (busy || isConfirmed) return
    host.setBusy(true)
    setError(null)
    const wrong = await confirmIdentity(password, askForTap)
    // Three results are told apart. Null means confirmed, a text is the error to show, and
    // undefined becomes null below, which leaves the user unconfirmed but shows no error.
    if (wrong === null) setConfirmed(true)
    else setError(wrong ?? null)
    host.setBusy(false)
  }

  // The button that calls this is disabled until `isConfirmed` is true; there is no second check
  // here. The day in the success message comes from the date that the request returns, not from
  // the profile stream.
  const schedule = () =>
    request(async () => {
      const date = await requestSoftDeletion()
      return fillPlaceholders(translateKey('delete_account.scheduled_success'), { date: dayText(date) })
    }, 'delete_account.error')

  return (
    <>
      <h2 className={styles.warning}>
        <WarningAmber sx={{ fontSize: 48 }} />
        {translateKey('delete_account.title')}
      </h2>
      <section className={styles.card}>
        <InfoOutlined color="primary" />
        <div>
          <strong>{translateKey('delete_account.grace_period_title')}</strong>
          <p>{translateKey('delete_account.grace_period_description')}</p>
          {!hasServer && <p>{translateKey('delete_account.no_server')}</p>}
        </div>
      </section>
      <div>
        {translateKey('delete_account.data_removed')}
        <ul className={styles.removed}>
          <li>{translateKey('delete_account.item_profile')}</li>
          <li>{translateKey('delete_account.item_designs')}</li>
          <li>{translateKey('delete_account.item_collections')}</li>
        </ul>
      </div>
      <form className={styles.confirmation} onSubmit={confirm}>
        <strong>{translateKey('delete_account.reauth_title')}</strong>
        {hasPassword && (
          <PasswordEntry
            password={password}
            error={error}
            disabled={isConfirmed}
            onChange={(typed) => {
              // Typing clears the error as well, since it was about the password entered before.
              setPassword(typed)
              setError(null)
            }}
          />
        )}
        {!hasPassword && error && <span className={styles.error}>{error}</span>}
        {isConfirmed ? (
          <span role="status" className={styles.confirmed}>
            <CheckCircle fontSize="small" />
            {translateKey('delete_account.reauth_success')}
          </span>
        ) : (
          <Button type="submit" variant="outlined" disabled={busy}>
            <Waiting busy={busy}>
              {translateKey(
                hasPassword ? 'delete_account.confirm_password' : 'delete_account.confirm_provider',
              )}
            </Waiting>
          </Button>
        )}
      </form>
      <Button
        variant="contained"
        color="error"
        startIcon={<Schedule />}
        disabled={!isConfirmed || busy}
        onClick={schedule}
      >
        <Waiting busy={busy && isConfirmed}>{translateKey('delete_account.schedule_deletion')}</Waiting>
      </Button>
    </>
  )
}

/**
 * The password and its error belong to the parent, which needs them for the confirmation. A null
 * error means that the field is not marked as wrong.
 */
interface PasswordEntryProps {
  readonly password: string
  readonly error: string | null
  readonly disabled: boolean
  readonly onChange: (password: string) => void
}

function PasswordEntry({ password, error, disabled, onChange }: PasswordEntryProps) {
  // Only the visibility of the text is kept here. It starts hidden, and toggling it changes the
  // input type but not the password.
  const [isShown, setShown] = useState(false)
  return (
    <TextField
      type={isShown ? 'text' : 'password'}
      label={translateKey('delete_account.password')}
      autoComplete="current-password"
      value={password}
      disabled={disabled}
      error={error !== null}
      helperText={error}
      onChange={({ target }) => onChange(target.value)}
      slotProps={{
        htmlInput: { autoCapitalize: 'none', spellCheck: false, dir: 'ltr' },
        input: {
          endAdornment: (
            <InputAdornment position="end">
              <IconPress
                icon={isShown ? <VisibilityOff /> : <Visibility />}
                label={translateKey(isShown ? 'login.hide_password' : 'login.show_password')}
                onClick={() => setShown(!isShown)}
              />
            </InputAdornment>
          ),
        },
      }}
    />
  )
}

/**
 * Offers to cancel the deletion or to leave it scheduled. The second button merely closes the page
 * and sends nothing, so the date stays as it is.
 */
function PendingView({ date }: { date: Date }) {
  const { busy, request } = useRequest()
  // Puts the same day into the title and the description, which both contain a `date` placeholder.
  const withDay = (key: string) => fillPlaceholders(translateKey(key), { date: dayText(date) })
  // Goes through the same hook as scheduling, so a cancelled deletion closes the page, while a
  // failure keeps it open with the date still shown.
  const keep = () =>
    request(async () => {
      await cancelSoftDeletion()
      return translateKey('delete_account.cancelled_success')
    }, 'delete_account.cancel_error')
  return (
    <>
      <section className={styles.pending}>
        <Schedule />
        <h2>{withDay('delete_account.pending_title')}</h2>
        <p>{withDay('delete_account.pending_description')}</p>
      </section>
      <p>{translateKey('delete_account.pending_info')}</p>
      <Button variant="contained" startIcon={<Restore />} disabled={busy} onClick={keep}>
        <Waiting busy={busy}>{translateKey('delete_account.cancel_deletion')}</Waiting>
      </Button>
      <Button variant="outlined" disabled={busy} onClick={closePage}>
        {translateKey('delete_account.keep_scheduled')}
      </Button>
    </>
  )
}

/**
 * Replaces the label of a button with a spinner while busy. The spinner inherits the text colour,
 * so it suits both filled and outlined buttons.
 */
const Waiting = ({ busy, children }: { busy: boolean; children: ReactNode }) =>
  busy ? <CircularProgress size={20} thickness={5} color="inherit" /> : children
