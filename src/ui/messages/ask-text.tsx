import { Button, TextField } from '@mui/material'
import { useState } from 'react'
import { characterCount, firstCharacters } from '../../basics/characters'
import { DialogFrame } from './dialog-frame'
import { openDialog } from './dialogs'

interface TextQuestion {
  readonly title: string
  readonly label: string
  /** The label of the confirm button. */
  readonly action: string
  /** The initial text. It is selected, so that typing replaces it. */
  readonly value?: string
  /** The maximum length in characters as people count them. If given, a counter is shown. */
  readonly longest?: number
  /** Accepts a blank text. The caller then validates it. */
  readonly mayBeBlank?: boolean
  /** False when the Enter key alone must not change anything. */
  readonly submitsWithEnter?: boolean
}

/** Asks for a line of text, such as a name. Undefined when the user cancels. */
export const askText = (question: TextQuestion) =>
  openDialog<string>((close) => <TextDialog {...question} onClose={close} />)

function TextDialog({
  title,
  label,
  action,
  value = '',
  longest = Infinity,
  mayBeBlank = false,
  submitsWithEnter = true,
  onClose,
}: TextQuestion & { readonly onClose: (text?: string) => void }) {
  const [text, setText] = useState(value)
  return (
    <DialogFrame
      title={title}
      onClose={() => onClose()}
      onSubmit={() => submitsWithEnter && onClose(text)}
      actions={
        <Button
          variant="contained"
          disabled={!mayBeBlank && text.trim() === ''}
          onClick={() => onClose(text)}
        >
          {action}
        </Button>
      }
    >
      <TextField
        autoFocus
        fullWidth
        label={label}
        value={text}
        onChange={(event) => setText(firstCharacters(event.target.value, longest))}
        onFocus={(event) => event.target.select()}
        helperText={longest < Infinity && `${characterCount(text)}/${longest}`}
        slotProps={{
          htmlInput: { autoComplete: 'off', dir: 'auto', enterKeyHint: 'done' },
          formHelperText: { sx: { textAlign: 'end' } },
        }}
      />
    </DialogFrame>
  )
}
