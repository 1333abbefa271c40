/*
 * Joins a small checkbox and its label into one row that keeps no state of its own: it shows
 * `value` and hands each change to the caller.
 */
import { Checkbox, FormControlLabel } from '@mui/material'

interface CompactCheckboxRowProps {
  readonly label: string
  readonly value: boolean
  /**
   * Receives the new state. The box changes only once the caller passes it back as `value`.
   */
  readonly onChanged: (value: boolean) => void
}

/** A small checkbox with a label that can be tapped as well. */
export function CompactCheckboxRow({ label, value, onChanged }: CompactCheckboxRowProps) {
  return (
    <FormControlLabel
      label={label}
      control={
        <Checkbox
          size="small"
          checked={value}
          onChange={(_, checked) => onChanged(checked)}
          sx={{ width: 20, height: 20, padding: 0, marginInlineEnd: 1 }}
        />
      }
      sx={{
        width: 'fit-content',
        minHeight: 40,
        margin: 0,
        padding: '4px',
        borderRadius: '8px',
        '&:hover': { background: (theme) => theme.palette.action.hover },
      }}
    />
  )
}
