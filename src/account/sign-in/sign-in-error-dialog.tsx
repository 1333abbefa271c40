/*
 * Shows one sign-in error in a dialog and runs its action if the user presses the action button.
 * openSignInErrorDialog waits for the dialog to close: the action button closes it with true,
 * dismissing closes it without a value. Title, text, tone and icon come from the error info and
 * its code, so new error codes need no change here.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import CheckCircleOutline from '@mui/icons-material/CheckCircleOutlined'
import LockReset from '@mui/icons-material/LockReset'
import Login from '@mui/icons-material/Login'
import PersonAdd from '@mui/icons-material/PersonAdd'
import Refresh from '@mui/icons-material/Refresh'
import Send from '@mui/icons-material/Send'
import SupportAgent from '@mui/icons-material/SupportAgent'
import { Box, Button, Typography } from '@mui/material'
import { log } from '../../platform/log'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import {
  runSignInErrorAction,
  type SignInErrorInfo,
  type SignInErrorTone,
  signInErrorTitle,
} from './sign-in-errors'

/**
 * Six-digit hex is required: the dialog appends '1a' for the pale circle behind the icon, so
 * '#ff9800' becomes '#ff98001a', about 10% opaque (26 of 255).
 */
const toneColours: Readonly<Record<SignInErrorTone, string>> = {
  warning: '#ff9800',
  information: '#2196f3',
  error: '#f44336',
  disabled: '#d32f2f',
}

/** The first entry whose word appears in the label gives the icon. */
const actionIcons = [
  ['retry', Refresh],
  ['sign in', Login],
  ['sign up', PersonAdd],
  ['reset', LockReset],
  ['resend', Send],
  ['contact', SupportAgent],
  ['allow', CheckCircleOutline],
  ['', ArrowForward],
] as const

interface Props {
  readonly info: SignInErrorInfo
  readonly onAction: () => void
  /**
   * Called by the Dismiss button and by the dialog's own onClose.
   */
  readonly onDismiss: () => void
}

function SignInErrorDialog({ info, onAction, onDismiss }: Props) {
  const { icon: Icon, actionLabel, message } = info
  const tone = toneColours[info.tone]
  // Compared in lower case, so 'Sign In Again' contains 'sign in' and gets the Login icon. Without
  // a label nothing matches, ActionIcon is undefined and the button is left out.
  const ActionIcon = actionIcons.find(([word]) => actionLabel?.toLowerCase().includes(word))?.[1]
  return (
    <Dialog
      onClose={onDismiss}
      aria-label={signInErrorTitle(info.code)}
      slotProps={{
        paper: {
          sx: { maxWidth: 400, padding: 3, gap: 2, alignItems: 'center', textAlign: 'center' },
        },
      }}
    >
      <Box
        sx={{
          width: 80,
          height: 80,
          borderRadius: '50%',
          background: `${tone}1a`,
          display: 'grid',
          placeItems: 'center',
        }}
      >
        <Icon sx={{ fontSize: 40, color: tone }} />
      </Box>
      <Typography component="h2" sx={{ fontSize: 20, fontWeight: 700, color: tone }}>
        {signInErrorTitle(info.code)}
      </Typography>
      <Typography sx={{ color: 'text.secondary', lineHeight: 1.5 }}>{message}</Typography>
      <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'center', gap: 1 }}>
        <Button autoFocus onClick={onDismiss}>
          Dismiss
        </Button>
        {actionLabel && ActionIcon && (
          <Button
            variant="contained"
            startIcon={<ActionIcon />}
            onClick={onAction}
            sx={{ background: tone, color: ({ palette }) => palette.getContrastText(tone) }}
          >
            {actionLabel}
          </Button>
        )}
      </Box>
    </Dialog>
  )
}

export async function openSignInErrorDialog(info: SignInErrorInfo): Promise<void> {
  const pressed = await openDialog<true>((close) => (
    <SignInErrorDialog info={info} onAction={() => close(true)} onDismiss={() => close()} />
  ))
  if (!pressed) return
  log(`User pressed action: ${info.actionLabel}`)
  // Runs after the dialog has been answered, not inside the press handler, and gets the same info
  // that the dialog showed.
  runSignInErrorAction(info)
}
