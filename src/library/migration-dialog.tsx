import { CircularProgress, Typography } from '@mui/material'
import { useEffect, useEffectEvent } from 'react'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { runCompactFormatMigration, runTriangleMigration } from '../model/design-migrations'
import { log, logError } from '../platform/log'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'

/** Converts stored designs of older versions. `isShown` tells whether the calling page is still open. */
export async function runDesignMigrations(isShown: () => boolean): Promise<void> {
  try {
    // The new format names the beads, which come from the catalogues.
    await registerBuiltInBeadColours()
    await runCompactFormatMigration(() => (isShown() ? showMigrationDialog() : () => {}))
    const count = await runTriangleMigration()
    if (count > 0) log(`Triangle migration done. Migrated ${count} designs.`)
  } catch (error) {
    logError('Older designs are not up to date yet: ', error)
  }
}

/** Returns the function that closes the dialog. The user cannot close it. */
function showMigrationDialog(): () => void {
  let finish = () => {}
  const finished = new Promise<void>((resolve) => {
    finish = resolve
  })
  void openDialog((close) => <MigrationDialog finished={finished} onFinished={() => close()} />)
  return finish
}

interface MigrationDialogProps {
  readonly finished: Promise<void>
  readonly onFinished: () => void
}

function MigrationDialog({ finished, onFinished }: MigrationDialogProps) {
  const close = useEffectEvent(onFinished)
  useEffect(() => {
    void finished.then(() => close())
  }, [finished])
  return (
    <Dialog
      aria-labelledby="migration"
      slotProps={{ paper: { sx: { alignItems: 'center', gap: 3, padding: 4, textAlign: 'center' } } }}
    >
      <CircularProgress aria-labelledby="migration" />
      <Typography id="migration">Optimizing designs... Please do not close the app.</Typography>
    </Dialog>
  )
}
