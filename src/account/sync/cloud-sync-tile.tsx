/*
 * Shows one of two tiles, depending on whether sync is off. The warning tile holds a switch that
 * saves the setting and starts a sync; the other opens a dialog that explains how designs are
 * kept. The tile changes from one to the other when the shared sync state does, not through state
 * of its own.
 */
import CloudDone from '@mui/icons-material/CloudDoneOutlined'
import WarningRounded from '@mui/icons-material/WarningRounded'
import { Button, DialogContentText, Switch } from '@mui/material'
import { useId } from 'react'
import { hasServer } from '../../platform/deployment'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { showSuccessMessage } from '../../ui/messages/messages'
import { useStore } from '../../ui/use-store'
import { userProfileStream } from '../profile/profile-stream'
import { enableCloudSync } from './cloud-sync-service'
import styles from './cloud-sync-tile.module.css'
import { syncSentence } from './shown-sync'
import { useShownSync } from './use-shown-sync'

/** For the editor's drawer: shows that sync is on, or a warning with a switch to turn it on. */
export function CloudSyncTile() {
  // The profile is needed only to decide whether the switch can be used.
  const { profile } = useStore(userProfileStream)
  const shown = useShownSync()
  if (shown.condition === 'off') return <SyncWarning canChange={profile !== null} />
  // A running sync counts as fine, so the text does not change each time one starts. Conditions
  // such as `waiting` or `failed` show their own sentence instead.
  const isFine = shown.condition === 'done' || shown.condition === 'syncing'
  return (
    <Press className={styles.active} onClick={() => void explainSync()}>
      <CloudDone className={styles.icon} />
      <span>
        {translateKey('drawer.cloud_sync.active')}
        <small>{isFine ? 'Your designs sync automatically' : syncSentence(shown)}</small>
      </span>
    </Press>
  )
}

function SyncWarning({ canChange }: { canChange: boolean }) {
  // Ties the label to the switch, so that a tap anywhere on the warning works it. A generated id
  // stays unique if the tile appears twice.
  const id = useId()
  const enable = () => {
    void enableCloudSync()
    showSuccessMessage(translateKey('messages.cloud_sync_enabled'))
  }
  // The switch is fixed at unchecked, since this tile exists only while sync is off. Turning it on
  // makes the condition change, and the whole tile is replaced.
  return (
    <label className={styles.warning} htmlFor={id}>
      <WarningRounded className={styles.icon} />
      <span>
        <strong>{translateKey('drawer.cloud_sync.warning_title')}</strong>
        <small>{translateKey('drawer.cloud_sync.warning_subtitle')}</small>
      </span>
      <Switch id={id} checked={false} disabled={!canChange} onChange={enable} />
    </label>
  )
}

/**
 * Without a server the dialog shows a different text, because the promises about other devices and
 * lost ones would not hold.
 */
const explainSync = () =>
  openDialog((close) => (
    <DialogFrame
      title={translateKey('drawer.cloud_sync.active')}
      hasCancel={false}
      onClose={close}
      actions={
        <Button variant="contained" autoFocus onClick={() => close()}>
          Great!
        </Button>
      }
    >
      {hasServer ? (
        <>
          <DialogContentText sx={{ fontWeight: 700 }}>
            Your designs automatically synchronize across all your devices.
          </DialogContentText>
          <DialogContentText>
            If your device is lost or damaged, your designs remain safe in the cloud.
          </DialogContentText>
          <DialogContentText sx={{ fontStyle: 'italic' }}>
            No action required - everything happens automatically in the background.
          </DialogContentText>
        </>
      ) : (
        <DialogContentText>{translateKey('cloud_sync.browser_only')}</DialogContentText>
      )}
    </DialogFrame>
  ))
