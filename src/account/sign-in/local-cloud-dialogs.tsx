/*
 * Provides the two dialogs through which the local cloud asks its questions: who is signing in
 * with a provider, and what the new password of a mail's recipient should be. Both are built on
 * FormDialog, which turns a submit into FormData and passes it on. Each dialog checks the entry
 * and stays open while it is wrong. The identity goes back through the close function, whereas the
 * new password goes to the mail's own resetPassword.
 */
import { Alert, Button, DialogActions, DialogContent, DialogTitle, TextField } from '@mui/material'
import { type FormEvent, type ReactNode, useState } from 'react'
import type { SocialProvider } from '../../platform/cloud/cloud'
import type { LocalIdentity, LocalMail, LocalPrompts } from '../../platform/cloud/local/local-prompts'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { showSuccessMessage } from '../../ui/messages/messages'
import { providerNames } from './ask-for-tap'
import { PasswordField } from './password-field'
import { openSignInErrorDialog } from './sign-in-error-dialog'
import { presentSignInError } from './sign-in-errors'
import { emailError, passwordError } from './sign-in-form'

/** The dialogs of the local cloud. They replace the sign-in windows of Google and Apple, and the user's mailbox. */
export const localCloudDialogs: LocalPrompts = {
  // The close function receives the identity, or nothing when the user cancels.
  askIdentity: (provider) =>
    openDialog<LocalIdentity>((close) => <IdentityDialog provider={provider} onClose={close} />),
  showMail: (mail) => openDialog((close) => <MailDialog mail={mail} onClose={close} />),
}

interface IdentityProps {
  readonly provider: SocialProvider
  /**
   * Called without an identity when the user gives up, so whoever asked must expect undefined.
   */
  readonly onClose: (identity?: LocalIdentity) => void
}

function IdentityDialog({ provider, onClose }: IdentityProps) {
  // A translation key, or undefined while there is nothing to complain about.
  const [error, setError] = useState<string>()
  const names = { provider: providerNames[provider] }

  function submit(written: FormData) {
    const email = String(written.get('email'))
    const wrong = emailError(email)
    // Set in either case, so that a corrected address loses its error.
    setError(wrong)
    // The name is not checked and may be empty.
    if (!wrong) onClose({ email, displayName: String(written.get('name')) })
  }

  return (
    <FormDialog
      title={fillPlaceholders(translateKey('login.local_provider_title'), names)}
      notice={fillPlaceholders(translateKey('login.local_provider_text'), names)}
      action={translateKey('login.signIn')}
      onSubmit={submit}
      onClose={onClose}
    >
      <TextField name="name" label={translateKey('login.name')} autoComplete="name" />
      <TextField
        name="email"
        type="email"
        label={translateKey('login.email')}
        autoComplete="email"
        error={error !== undefined}
        helperText={error && translateKey(error)}
        onChange={() => setError(undefined)}
        slotProps={{ htmlInput: { dir: 'ltr' } }}
      />
    </FormDialog>
  )
}

/**
 * Closes without a result. What the user achieves here happens in resetPassword, and cancelling
 * leaves the password as it was.
 */
function MailDialog({ mail, onClose }: { mail: LocalMail; onClose: () => void }) {
  const [error, setError] = useState<string>()

  async function submit(written: FormData) {
    const password = String(written.get('password'))
    const wrong = passwordError(password, true)
    setError(wrong)
    // Keeps the dialog open, with the error at the field.
    if (wrong) return
    try {
      // Has to succeed before the dialog closes. If it fails, the two lines below are skipped and
      // the user can try again in the same dialog.
      await mail.resetPassword(password)
      onClose()
      showSuccessMessage(translateKey('login.password_changed'))
    } catch (failure) {
      presentSignInError(failure, openSignInErrorDialog)
    }
  }

  return (
    <FormDialog
      title={fillPlaceholders(translateKey('login.local_mail_title'), { email: mail.to })}
      notice={translateKey('login.local_mail_text')}
      action={translateKey('login.save_password')}
      onSubmit={submit}
      onClose={onClose}
    >
      {/* Tells a password manager whose password this is. */}
      <input name="username" autoComplete="username" defaultValue={mail.to} hidden />
      <PasswordField isNew error={error} onChange={() => setError(undefined)} />
    </FormDialog>
  )
}

interface FormDialogProps {
  readonly title: string
  readonly notice: string
  readonly action: string
  readonly children: ReactNode
  /**
   * Receives the fields by name, so each child that is to be read needs a name attribute.
   */
  readonly onSubmit: (written: FormData) => void
  /**
   * Takes no arguments, and FormDialog calls it through small functions. Passed on directly, a
   * click event could reach IdentityDialog's onClose in the place of an identity.
   */
  readonly onClose: () => void
}

/**
 * The common frame of both dialogs. It checks nothing itself: noValidate turns off the browser's
 * own checks, and onSubmit decides whether the dialog closes.
 */
function FormDialog({ title, notice, action, children, onSubmit, onClose }: FormDialogProps) {
  function submit(event: FormEvent<HTMLFormElement>) {
    // Keeps the browser from loading a new page, which would end the dialog and the running app.
    event.preventDefault()
    onSubmit(new FormData(event.currentTarget))
  }
  return (
    <Dialog fullWidth maxWidth="xs" onClose={() => onClose()}>
      <form noValidate onSubmit={submit}>
        <DialogTitle sx={{ overflowWrap: 'anywhere' }}>{title}</DialogTitle>
        <DialogContent sx={{ display: 'grid', gap: 2 }}>
          <Alert severity="info">{notice}</Alert>
          {children}
        </DialogContent>
        <DialogActions>
          <Button onClick={() => onClose()}>{translateKey('app.cancel')}</Button>
          <Button type="submit" variant="contained">
            {action}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  )
}
