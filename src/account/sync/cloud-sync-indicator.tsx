/*
 * Turns the shown sync state into an icon, a short label and a hint. A press explains the state in
 * a message and, where work is left, starts a sync. The component keeps no state itself: it
 * redraws when the hook delivers a new condition.
 */
import CloudDone from '@mui/icons-material/CloudDoneOutlined'
import CloudOff from '@mui/icons-material/CloudOffOutlined'
import CloudUpload from '@mui/icons-material/CloudUploadOutlined'
import { CircularProgress } from '@mui/material'
import { IconPress } from '../../ui/controls/icon-press'
import { classes, Press } from '../../ui/controls/press'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showMessage } from '../../ui/messages/messages'
import styles from './cloud-sync-indicator.module.css'
import { syncAll } from './cloud-sync-service'
import { type ShownSync, type SyncCondition, syncLabel, syncSentence } from './shown-sync'
import { useShownSync } from './use-shown-sync'

/**
 * The record type demands an icon for every condition. While syncing, the finished cloud is used
 * because a turning ring is drawn around it.
 */
const icons: Readonly<Record<SyncCondition, typeof CloudDone>> = {
  off: CloudOff,
  syncing: CloudDone,
  offline: CloudOff,
  failed: CloudOff,
  never: CloudUpload,
  waiting: CloudUpload,
  done: CloudDone,
}

/** Shows in a page's title bar whether everything is in the cloud, and since when. */
export function CloudSyncIndicator() {
  const shown = useShownSync()
  const { condition } = shown
  const Icon = icons[condition]
  // With sync off there is only an icon, so the whole sentence becomes its label.
  if (condition === 'off')
    return (
      <IconPress
        icon={<Icon color="error" />}
        label={syncSentence(shown)}
        onClick={() => explainAndRetry(shown)}
      />
    )
  const isSyncing = condition === 'syncing'
  return (
    <Press
      className={classes(styles.indicator, condition === 'failed' && styles.failed)}
      hint={hintOf(shown)}
      onClick={() => explainAndRetry(shown)}
    >
      <span className={styles.icon}>
        <Icon sx={{ fontSize: 20 }} />
        {isSyncing && <CircularProgress size={28} thickness={3} className={styles.ring} />}
      </span>
      <span className={styles.label} role="status">
        {syncLabel(shown)}
      </span>
    </Press>
  )
}

function hintOf(shown: ShownSync): string {
  if (shown.condition === 'failed') return translateKey('cloud_sync.error_tooltip')
  if (shown.condition !== 'done') return syncLabel(shown)
  // Only `done` gets this far, and the assertion relies on that condition carrying its time.
  return fillPlaceholders(translateKey('cloud_sync.last_sync'), { when: shown.when! })
}

/** Explains the state, and starts a sync if there is something left to do. */
function explainAndRetry(shown: ShownSync): void {
  const isFailed = shown.condition === 'failed'
  showMessage(syncSentence(shown), { seconds: 4, tone: isFailed ? 'red' : 'primary' })
  // The conditions `off`, `offline`, `syncing` and `done` get the message alone. The promise can
  // be dropped because `syncAll` reports failure as false instead of throwing.
  if (isFailed || shown.condition === 'waiting' || shown.condition === 'never') void syncAll()
}
