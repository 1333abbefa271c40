/*
 * Shows one form for three purposes: signing in, registering and asking for a new password. The
 * current purpose selects the texts from a table, the fields on the page and what submitEntries
 * does with them. A submit first checks the entries and stops at a wrong field; only then does it
 * mark the form as busy and send them. Links and some results change the purpose through switchTo,
 * which also clears what belonged to the former one.
 */
import { Box, Button, Typography } from '@mui/material'
import { type FormEvent, useState } from 'react'
import { CloudError } from '../../platform/cloud/cloud-error'
import { hasServer } from '../../platform/deployment'
import { isAppleBrowserTab } from '../../platform/device/device-information'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { EntryField } from './entry-field'
import { PasswordField } from './password-field'
import { presentSignInError, type SignInErrorInfo } from './sign-in-errors'
import { type EntryErrors, findEntryErrors, type SignInPurpose, submitEntries } from './sign-in-form'
import { TextLink } from './text-link'

interface Wording {
  /**
   * Holds a key for translateKey, like the other texts here, and not the words themselves.
   */
  readonly title: string
  readonly action: string
  /** The text before the link to the other form. */
  readonly question?: string
  /**
   * The text of the link that opens the form named in leadsTo.
   */
  readonly other: string
  readonly leadsTo: SignInPurpose
}

const wordings: Readonly<Record<SignInPurpose, Wording>> = {
  signIn: {
    title: 'login.sign_in_title',
    action: 'login.signIn',
    question: 'login.no_account_yet',
    other: 'login.create_account',
    leadsTo: 'register',
  },
  register: {
    title: 'login.create_account_title',
    action: 'login.create_account',
    question: 'login.account_exists',
    other: 'login.signIn',
    leadsTo: 'signIn',
  },
  resetPassword: {
    title: 'login.reset_password_title',
    action: hasServer ? 'login.send_link' : 'login.local_continue',
    other: 'login.back_to_sign_in',
    leadsTo: 'signIn',
  },
}

/**
 * Loads the code of the dialog only when an error has to be shown in it.
 */
async function openErrorDialog(info: SignInErrorInfo): Promise<void> {
  const { openSignInErrorDialog } = await import('./sign-in-error-dialog')
  await openSignInErrorDialog(info)
}

export function EmailSignInForm({ isShown }: { isShown: () => boolean }) {
  const [purpose, setPurpose] = useState<SignInPurpose>('signIn')
  // Translation keys of the errors, by field. A field without an entry counts as correct.
  const [errors, setErrors] = useState<EntryErrors>({})
  const [busy, setBusy] = useState(false)
  // The address that the notice about the sent link names, or null when there is no such notice.
  const [linkSentTo, setLinkSentTo] = useState<string | null>(null)
  const { title, action, question, other, leadsTo } = wordings[purpose]

  // Errors and the notice describe the form that is being left, so they must not stay.
  function switchTo(next: SignInPurpose) {
    setPurpose(next)
    setErrors({})
    setLinkSentTo(null)
  }

  async function submit(event: FormEvent<HTMLFormElement>) {
    // Without this the browser would send the form itself and load a new page.
    event.preventDefault()
    const form = event.currentTarget
    // Reads the fields themselves, because a password manager may fill them without a change event.
    const written = new FormData(form)
    // The form for a new password has no password field, so get answers null there. The fallback
    // makes this an empty text, where String alone would give 'null'.
    const entries = { email: String(written.get('email')), password: String(written.get('password') ?? '') }
    const found = findEntryErrors(purpose, entries)
    // Also set when nothing was found, which removes the errors of the attempt before.
    setErrors(found)
    // With both fields wrong, the e-mail address gets the focus, because it comes first on the
    // page.
    const wrongField = found.email ? 'email' : found.password && 'password'
    if (wrongField) return form.querySelector<HTMLInputElement>(`[name=${wrongField}]`)?.focus()

    // Comes after the early return above, which would otherwise leave the button loading for good.
    setBusy(true)
    try {
      await submitEntries(purpose, entries, isShown)
      if (purpose === 'resetPassword') {
        // This has to come before the next line, because switchTo sets linkSentTo to null.
        switchTo('signIn')
        setLinkSentTo(entries.email.trim())
      }
    } catch (error) {
      presentSignInError(error, openErrorDialog)
      // The address has an account already, so signing in is the next step. The e-mail field keeps
      // its own text, so the user need not type it again.
      if (error instanceof CloudError && error.code === 'email-already-in-use') switchTo('signIn')
    } finally {
      // Runs after a failure too, so that the user can try again.
      setBusy(false)
    }
  }

  return (
    <Box component="form" noValidate onSubmit={submit} sx={{ display: 'grid', gap: 2 }}>
      <Typography component="h1" sx={{ fontSize: 24, fontWeight: 600 }}>
        {translateKey(title)}
      </Typography>
      <Typography role="status" sx={{ fontSize: 14, '&:empty': { display: 'none' } }}>
        {purpose === 'resetPassword' &&
          translateKey(hasServer ? 'login.reset_password_text' : 'login.local_reset_text')}
        {purpose === 'register' && !hasServer && translateKey('login.local_register_text')}
        {purpose === 'register' &&
          !hasServer &&
          isAppleBrowserTab() &&
          ` ${translateKey('login.local_register_safari')}`}
        {linkSentTo && hasServer && fillPlaceholders(translateKey('login.link_sent'), { email: linkSentTo })}
      </Typography>
      <EntryField
        name="email"
        type="email"
        label={translateKey('login.email')}
        autoComplete="username"
        error={errors.email !== undefined}
        hint={errors.email && translateKey(errors.email)}
        onChange={() => setErrors({ ...errors, email: undefined })}
        inputProps={{ inputMode: 'email', autoCapitalize: 'none', spellCheck: false, dir: 'ltr' }}
      />
      {purpose !== 'resetPassword' && (
        <PasswordField
          isNew={purpose === 'register'}
          error={errors.password}
          onChange={() => setErrors({ ...errors, password: undefined })}
        />
      )}
      {purpose === 'signIn' && (
        <TextLink onClick={() => switchTo('resetPassword')} sx={{ justifySelf: 'end', marginBlock: -1 }}>
          {translateKey('login.forgot_password')}
        </TextLink>
      )}
      <Button type="submit" variant="contained" size="large" loading={busy} sx={{ minHeight: 48 }}>
        {translateKey(action)}
      </Button>
      <Typography sx={{ textAlign: 'center' }}>
        {question && `${translateKey(question)} `}
        <TextLink onClick={() => switchTo(leadsTo)}>{translateKey(other)}</TextLink>
      </Typography>
    </Box>
  )
}
