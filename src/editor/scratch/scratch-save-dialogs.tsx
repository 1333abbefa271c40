import { Button, Dialog, DialogActions, DialogContent, DialogTitle, TextField } from '@mui/material'
import { useState } from 'react'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { openDialog } from '../../ui/messages/dialogs'
import { showMessage } from '../../ui/messages/messages'
import type { ScratchSaveHost } from './scratch-save'

export const scratchSaveHost: ScratchSaveHost = {
  showMessage,
  confirmOverwrite: (name) =>
    confirm({
      title: translateKey('clipboard.overwrite_title'),
      text: fillPlaceholders(translateKey('clipboard.overwrite_message'), { name: isolatedName(name) }),
      action: translateKey('clipboard.overwrite_button'),
      danger: true,
    }),
  askName: (proposed) => openDialog<string>((close) => <NameDialog proposed={proposed} onClose={close} />),
}

const titleId = 'scratch-name-title'

function NameDialog({ proposed, onClose }: { proposed: string; onClose: (name?: string) => void }) {
  const [name, setName] = useState(proposed)
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={() => onClose()} aria-labelledby={titleId}>
      <form
        onSubmit={(event) => {
          event.preventDefault()
          onClose(name)
        }}
      >
        <DialogTitle id={titleId}>{translateKey('clipboard.save_as_title')}</DialogTitle>
        <DialogContent>
          <TextField
            autoFocus
            fullWidth
            margin="dense"
            label={translateKey('clipboard.name_label')}
            value={name}
            onChange={(event) => setName(event.target.value)}
            onFocus={(event) => event.target.select()}
            slotProps={{ htmlInput: { autoComplete: 'off', dir: 'auto' } }}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={() => onClose()}>{translateKey('app.cancel')}</Button>
          <Button type="submit" variant="contained" disabled={name.trim() === ''}>
            {translateKey('app.save')}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  )
}
