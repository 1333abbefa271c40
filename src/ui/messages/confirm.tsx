import { Button, Dialog, DialogActions, DialogContent, DialogContentText, DialogTitle } from '@mui/material'
import { translateKey } from '../language/language'
import { openDialog } from './dialogs'

export interface Question {
  readonly title: string
  readonly text: string
  /** What the agreeing button says. */
  readonly action: string
  readonly danger?: boolean
}

/** Asks a question with one action and a way out. True only when the user agreed. */
export async function confirm({ title, text, action, danger = false }: Question): Promise<boolean> {
  const agreed = await openDialog<boolean>((close) => (
    <Dialog open onClose={() => close()}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <DialogContentText>{text}</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button onClick={() => close()}>{translateKey('app.cancel')}</Button>
        <Button
          color={danger ? 'error' : 'primary'}
          variant="contained"
          // Enter must not destroy anything by accident.
          autoFocus={!danger}
          onClick={() => close(true)}
        >
          {action}
        </Button>
      </DialogActions>
    </Dialog>
  ))
  return agreed === true
}
