import { TextField } from '@mui/material'
import { characterCount, firstCharacters } from '../../basics/characters'
import { translateKey } from '../../ui/language/language'
import { longestFolderName } from './design-folders'

interface FolderNameFieldProps {
  readonly value: string
  readonly onChange: (value: string) => void
  /** Called when Enter is pressed. */
  readonly onSubmit?: () => void
  /** Shows the number of characters and the limit. */
  readonly counted?: boolean
}

/** A text field that limits the length of a folder's name. */
export function FolderNameField({ value, onChange, onSubmit, counted = false }: FolderNameFieldProps) {
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault()
        onSubmit?.()
      }}
      style={{ flex: 1 }}
    >
      <TextField
        autoFocus
        fullWidth
        label={translateKey('design_folders.folder_name_label')}
        value={value}
        onChange={(event) => onChange(firstCharacters(event.target.value, longestFolderName))}
        helperText={counted && `${characterCount(value)}/${longestFolderName}`}
        slotProps={{
          htmlInput: { autoComplete: 'off', dir: 'auto', enterKeyHint: 'done' },
          formHelperText: { sx: { textAlign: 'end' } },
        }}
      />
    </form>
  )
}
