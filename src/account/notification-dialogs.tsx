/*
 * Connects the opt-in flow for notifications with the dialogs, the success message and the
 * registration of this device. The flow in notification-opt-in.ts decides what is shown and in
 * which order; the host passed to it only opens dialogs and hands back the answer. Each dialog
 * gets a close function from openDialog, and the value passed to it becomes the result that the
 * flow waits for.
 */
import NotificationsActive from '@mui/icons-material/NotificationsActiveOutlined'
import NotificationsOff from '@mui/icons-material/NotificationsOffOutlined'
import { Button, DialogContentText } from '@mui/material'
import type { ReactNode } from 'react'
import { signedInUser } from '../platform/cloud/session'
import { hasServer } from '../platform/deployment'
import { registerForMessages } from '../services/push-token-sync'
import { translateKey } from '../ui/language/language'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { showSuccessMessage } from '../ui/messages/messages'
import styles from './notification-dialogs.module.css'
import { type OptInHost, optInToNotifications } from './notification-opt-in'

const host: OptInHost = {
  // Only the button that enables notifications closes with true. Closing the dialog without an
  // answer counts as a refusal, just like "not now".
  askToEnable: async () =>
    (await openDialog<boolean>((close) => <NotificationPromptDialog onClose={close} />)) === true,
  // Resolves once the dialog is closed. The arrow function around close drops the click event,
  // which would otherwise be passed on as the result.
  explainBlocked: async () => {
    await openDialog((close) => <NotificationsBlockedDialog onClose={() => close()} />)
  },
  confirmEnabled: () => showSuccessMessage(translateKey('notifications.enabled_toast')),
}

/** Handles the notifications button. Returns whether notifications are on afterwards. */
export const requestNotificationOptIn = () =>
  optInToNotifications(host, async () => {
    // Read after the user has agreed, so it is the account signed in at that moment. Without one
    // nothing is registered, but the flow still confirms and returns true, as the permission
    // belongs to the browser.
    const uid = signedInUser()?.uid
    if (uid) await registerForMessages(uid)
  })

/**
 * Asks before the browser does, so a "not now" here does not use up the browser's own question.
 * Installations without a server show an additional sentence.
 */
function NotificationPromptDialog({ onClose }: { onClose: (wanted?: boolean) => void }) {
  return (
    <DialogFrame
      title={<Heading icon={<NotificationsActive />} text={translateKey('notifications.prompt.title')} />}
      width={340}
      hasCloseIcon
      hasCancel={false}
      onClose={onClose}
      actions={
        <>
          <Button onClick={() => onClose(false)}>{translateKey('notifications.prompt.not_now')}</Button>
          <Button variant="contained" autoFocus onClick={() => onClose(true)}>
            {translateKey('notifications.prompt.enable')}
          </Button>
        </>
      }
    >
      <DialogContentText>{translateKey('notifications.prompt.subtitle')}</DialogContentText>
      {!hasServer && <DialogContentText>{translateKey('notifications.prompt.while_open')}</DialogContentText>}
    </DialogFrame>
  )
}

/** Explains where to find the browser's settings, because a page cannot open them. */
function NotificationsBlockedDialog({ onClose }: { onClose: () => void }) {
  return (
    <DialogFrame
      title={<Heading icon={<NotificationsOff />} text={translateKey('notifications.blocked.title')} />}
      width={340}
      hasCancel={false}
      onClose={onClose}
      actions={
        <Button variant="contained" autoFocus onClick={onClose}>
          {translateKey('notifications.blocked.understood')}
        </Button>
      }
    >
      <DialogContentText>{translateKey('notifications.blocked.subtitle')}</DialogContentText>
      <DialogContentText>{translateKey('notifications.blocked.how')}</DialogContentText>
    </DialogFrame>
  )
}

const Heading = ({ icon, text }: { icon: ReactNode; text: string }) => (
  <span className={styles.heading}>
    <span className={styles.badge}>{icon}</span>
    {text}
  </span>
)
