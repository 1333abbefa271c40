/*
 * Shows a password input with a button that reveals or hides the text. Whether the password is new
 * decides the label, the hint and what the browser's password manager is told.
 */
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import { IconButton, InputAdornment, TextField } from '@mui/material'
import { useState } from 'react'
import { translateKey } from '../../ui/language/language'

interface Props {
  /** A new password: the browser may offer to make one up. */
  readonly isNew: boolean
  /** Key of the text that says what is wrong. */
  readonly error?: string
  /**
   * Gets no value, since the input keeps its own text; a form can read it under the name
   * `password`.
   */
  readonly onChange: () => void
}

export function PasswordField({ isNew, error, onChange }: Props) {
  const [shown, setShown] = useState(false)
  // An error takes the place of the hint. A current password without an error has neither, so no
  // helper text appears.
  const hint = error ?? (isNew ? 'login.password_hint' : undefined)
  return (
    <TextField
      name="password"
      type={shown ? 'text' : 'password'}
      label={translateKey(isNew ? 'login.new_password' : 'login.password')}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      error={error !== undefined}
      helperText={hint && translateKey(hint)}
      onChange={onChange}
      slotProps={{
        htmlInput: { autoCapitalize: 'none', spellCheck: false, dir: 'ltr' },
        input: {
          endAdornment: (
            <InputAdornment position="end">
              <IconButton
                edge="end"
                aria-label={translateKey(shown ? 'login.hide_password' : 'login.show_password')}
                onClick={() => setShown(!shown)}
              >
                {shown ? <VisibilityOff /> : <Visibility />}
              </IconButton>
            </InputAdornment>
          ),
        },
      }}
    />
  )
}
