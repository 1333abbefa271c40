/*
 * Password entry with a button that switches between hidden and readable text. isNew picks the
 * label, the autocomplete token and the standing hint, while the caller owns the error and learns
 * through onChange that something changed, but not the value.
 */
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import { IconButton, InputAdornment } from '@mui/material'
import { useState } from 'react'
import { translateKey } from '../../ui/language/language'
import { EntryField } from './entry-field'

interface Props {
  /** For a new password: the browser may suggest one. */
  readonly isNew: boolean
  /** The key of the error text. */
  readonly error?: string
  readonly onChange: () => void
}

export function PasswordField({ isNew, error, onChange }: Props) {
  const [shown, setShown] = useState(false)
  // An error takes the place of the hint. Without one, a new password shows the text of
  // 'login.password_hint' and an existing password shows nothing. Both are keys, translated below.
  const hint = error ?? (isNew ? 'login.password_hint' : undefined)
  return (
    <EntryField
      name="password"
      type={shown ? 'text' : 'password'}
      label={translateKey(isNew ? 'login.new_password' : 'login.password')}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      error={error !== undefined}
      hint={hint && translateKey(hint)}
      onChange={onChange}
      inputProps={{ autoCapitalize: 'none', spellCheck: false, dir: 'ltr' }}
      endAdornment={
        <InputAdornment position="end">
          <IconButton
            edge="end"
            aria-label={translateKey(shown ? 'login.hide_password' : 'login.show_password')}
            onClick={() => setShown(!shown)}
          >
            {shown ? <VisibilityOff /> : <Visibility />}
          </IconButton>
        </InputAdornment>
      }
    />
  )
}
