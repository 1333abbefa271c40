/*
 * Asks for a text in a dialog and stores the answer as the label of a step. The way the dialog
 * closes decides what happens: dismissing it answers `undefined` and changes nothing, Clear
 * answers with an empty text, and submitting answers with the field's text.
 */
import { Button, Chip, TextField } from '@mui/material'
import { useState } from 'react'
import { translateKey } from '../../../ui/language/language'
import { DialogFrame } from '../../../ui/messages/dialog-frame'
import { openDialog } from '../../../ui/messages/dialogs'
import { setStepLabel } from '../../state/instruction-recording'

/** Asks for the name of the current step of the recording. */
export async function askStepLabel(current: string): Promise<void> {
  const label = await openDialog<string>((close) => <StepLabelDialog current={current} onClose={close} />)
  // Compared with `undefined` instead of tested for truth, because the empty text from Clear must
  // reach `setStepLabel` too.
  if (label !== undefined) setStepLabel(label)
}

/**
 * Each word is also the React key of its chip, so no word may occur twice. A click replaces the
 * whole field, and nothing is stored before submitting.
 */
const suggestions = ['Increasing', 'Decreasing', 'Foundation', 'Body']

interface StepLabelDialogProps {
  readonly current: string
  readonly onClose: (label?: string) => void
}

function StepLabelDialog({ current, onClose }: StepLabelDialogProps) {
  // `current` is only the starting value; a later change of the prop would not reach the field.
  const [label, setLabel] = useState(current)
  return (
    <DialogFrame
      title="Step Label"
      onClose={() => onClose()}
      onSubmit={() => onClose(label)}
      actions={
        <>
          <Button onClick={() => onClose('')}>Clear</Button>
          <Button type="submit" variant="contained">
            {translateKey('app.apply')}
          </Button>
        </>
      }
    >
      <TextField
        autoFocus
        value={label}
        placeholder="e.g., “Row 1 - Increasing”"
        slotProps={{ htmlInput: { 'aria-label': 'Step Label' } }}
        onChange={({ target }) => setLabel(target.value)}
      />
      <div style={{ display: 'flex', flexWrap: 'wrap', gap: 8 }}>
        {suggestions.map((word) => (
          <Chip key={word} label={word} onClick={() => setLabel(word)} />
        ))}
      </div>
    </DialogFrame>
  )
}
