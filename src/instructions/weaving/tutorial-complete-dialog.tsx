/*
 * Asks, once the steps are done, whether the design was really woven or only read through. Either
 * button ends the session through finishTutorialOnly and deletes its progress. The answer decides
 * only whether a success message follows.
 */
import Celebration from '@mui/icons-material/Celebration'
import { Button, DialogContentText } from '@mui/material'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import { showSuccessMessage } from '../../ui/messages/messages'
import { finishTutorialOnly } from './weaving-flow'

/** Opened after the last step. When it is dismissed, the weaver stays at that step. */
export const openTutorialComplete = oneDialogAtATime(async () => {
  const isWoven = await openDialog<boolean>((close) => (
    <DialogFrame
      title={
        <span style={{ display: 'flex', alignItems: 'center', gap: 12 }}>
          <Celebration sx={{ color: '#2e7d32', fontSize: 36 }} />
          Tutorial Complete!
        </span>
      }
      hasCancel={false}
      onClose={close}
    >
      <DialogContentText>Congratulations! You've reached the end of the tutorial.</DialogContentText>
      <DialogContentText>
        Did you finish weaving this design, or were you just going through the tutorial?
      </DialogContentText>
      <Button
        variant="contained"
        size="large"
        sx={{ background: '#2e7d32', color: '#fff', '&:hover': { background: '#1b5e20' } }}
        onClick={() => close(true)}
      >
        Finished Weaving!
      </Button>
      <Button size="large" onClick={() => close(false)}>
        Just Tutorial
      </Button>
    </DialogFrame>
  ))
  // Undefined comes from closing the dialog without a button and must leave the session running.
  // Compare with undefined, not for falsiness, because false is the real answer of the second
  // button.
  if (isWoven === undefined) return
  await finishTutorialOnly()
  // Waits for the deletion above, so a rejected deletion also skips this message.
  if (isWoven) showSuccessMessage('🎉 Congratulations on completing your beadwork! 🎉')
})
