import { Button, DialogContentText } from '@mui/material'
import { DialogFrame } from './dialog-frame'
import { openDialog } from './dialogs'

interface Question {
  readonly title: string
  readonly text: string
  /** What the agreeing button says. */
  readonly action: string
  readonly danger?: boolean
}

/** Asks a question with one action and a way out. True only when the user agreed. */
export async function confirm({ title, text, action, danger = false }: Question): Promise<boolean> {
  const agreed = await openDialog<boolean>((close) => (
    <DialogFrame
      title={title}
      onClose={close}
      actions={
        <Button
          color={danger ? 'error' : 'primary'}
          variant="contained"
          // Enter must not destroy anything by accident.
          autoFocus={!danger}
          onClick={() => close(true)}
        >
          {action}
        </Button>
      }
    >
      <DialogContentText sx={{ overflowWrap: 'anywhere' }}>{text}</DialogContentText>
    </DialogFrame>
  ))
  return agreed === true
}
