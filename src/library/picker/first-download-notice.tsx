/*
 * Shows a spinner and a line of text for as long as the first download runs.
 */
import { CircularProgress, Typography } from '@mui/material'
import { isFirstDownloadRunning } from '../../account/sync/sync-state'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'

/** Tells the user that their designs are still being downloaded to this new device. */
export function FirstDownloadNotice() {
  const areComing = useStore(isFirstDownloadRunning)
  // The status element is drawn even when empty, because screen readers announce text reliably
  // only when it appears inside a live region that already exists.
  return (
    <Typography
      role="status"
      color="textSecondary"
      sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center', gap: 1.5, paddingInline: 2 }}
    >
      {areComing && (
        <>
          <CircularProgress size={20} />
          {translateKey('cloud_sync.designs_coming')}
        </>
      )}
    </Typography>
  )
}
