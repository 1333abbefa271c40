import {
  FormControl,
  FormHelperText,
  InputLabel,
  OutlinedInput,
  type OutlinedInputProps,
} from '@mui/material'
import { useId } from 'react'

interface EntryFieldProps extends Omit<OutlinedInputProps, 'id' | 'label'> {
  readonly label: string
  readonly hint?: string | false
}

/** A text field for the first page. Material UI's own one would also load the code of its menus. */
export function EntryField({ label, hint, error, ...input }: EntryFieldProps) {
  const id = useId()
  const hintId = `${id}-hint`
  return (
    <FormControl error={error}>
      <InputLabel htmlFor={id}>{label}</InputLabel>
      <OutlinedInput id={id} label={label} aria-describedby={hint ? hintId : undefined} {...input} />
      {hint && <FormHelperText id={hintId}>{hint}</FormHelperText>}
    </FormControl>
  )
}
