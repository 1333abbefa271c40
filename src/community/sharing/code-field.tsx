import Close from '@mui/icons-material/Close'
import ContentPaste from '@mui/icons-material/ContentPaste'
import { IconButton, InputAdornment, TextField } from '@mui/material'
import type { ReactNode } from 'react'
import { readClipboard } from '../../platform/device/clipboard'
import { translateKey } from '../../ui/language/language'
import { WholeCodes } from '../../ui/language/whole-codes'

interface CodeFieldProps {
  readonly label: string
  readonly helper: string
  /** Takes the place of the explanation: what is wrong with the code. */
  readonly failure?: string | null
  readonly placeholder?: string
  readonly icon: ReactNode
  readonly value: string
  readonly onChange: (value: string) => void
  /** What becomes of the text after each key. */
  readonly typed: (text: string) => string
  /** The same for a text from elsewhere: a whole message, maybe. */
  readonly pasted: (text: string) => string
}

/** A line for a code, which is grouped while it is written. */
export function CodeField({
  label,
  helper,
  failure = null,
  placeholder,
  icon,
  value,
  onChange,
  typed,
  pasted,
}: CodeFieldProps) {
  const paste = async () => {
    const text = await readClipboard()
    if (text.trim()) onChange(pasted(text))
  }
  const isEmpty = value.trim() === ''
  return (
    <TextField
      autoFocus
      fullWidth
      label={label}
      placeholder={placeholder}
      error={failure !== null}
      helperText={<WholeCodes>{failure ?? helper}</WholeCodes>}
      value={value}
      onChange={(event) => onChange(typed(event.target.value))}
      onPaste={(event) => {
        event.preventDefault()
        onChange(pasted(event.clipboardData.getData('text')))
      }}
      slotProps={{
        formHelperText: { role: failure === null ? undefined : 'alert' },
        htmlInput: {
          autoComplete: 'off',
          autoCapitalize: 'characters',
          spellCheck: false,
          dir: 'ltr',
          enterKeyHint: 'done',
        },
        input: {
          sx: { fontWeight: 600, letterSpacing: '0.04em' },
          startAdornment: <InputAdornment position="start">{icon}</InputAdornment>,
          endAdornment: (
            <IconButton
              aria-label={translateKey(isEmpty ? 'app.paste' : 'app.clear')}
              onClick={() => (isEmpty ? void paste() : onChange(''))}
            >
              {isEmpty ? <ContentPaste /> : <Close />}
            </IconButton>
          ),
        },
      }}
    />
  )
}
