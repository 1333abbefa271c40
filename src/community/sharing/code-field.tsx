/*
 * Renders a controlled text input whose value is kept by the caller, and passes changes through
 * one of two formatters first. Keystrokes go through `typed`; text from a paste event or from the
 * paste button goes through `pasted`. One button at the end serves two purposes, depending on
 * whether the value is blank.
 */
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
  /** The error that replaces the help text. */
  readonly failure?: string | null
  /**
   * The code entry dialog gives an example here; the recipient dialog leaves it out.
   */
  readonly placeholder?: string
  readonly icon: ReactNode
  readonly value: string
  readonly onChange: (value: string) => void
  /** Formats the text after each key. */
  readonly typed: (text: string) => string
  /** Formats pasted text, which may be a whole message. */
  readonly pasted: (text: string) => string
}

/** An input for a code that is grouped with hyphens while typing. */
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
    // A clipboard with nothing but spaces is ignored, so the caller's state is not touched.
    if (text.trim()) onChange(pasted(text))
  }
  // Decides what the end button does: '' and '  ' both offer to paste, while 'AB' offers to clear.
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
        // Without this, the browser would insert the text too, and the change event that follows
        // would run it through `typed`.
        event.preventDefault()
        // Replaces the whole value, wherever the cursor or selection is.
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
