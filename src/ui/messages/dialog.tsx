// biome-ignore lint/style/noRestrictedImports: all other files use this one.
import { Dialog as MaterialDialog, type DialogProps as MaterialDialogProps } from '@mui/material'
import { useLayer } from '../layers'

interface DialogProps extends Omit<MaterialDialogProps, 'open' | 'onClose'> {
  /** Runs on Escape, on "back" and on a tap beside the dialog. Without it, the dialog stays until its work is done. */
  readonly onClose?: () => void
  /** For work that a stray tap must not end. */
  readonly ignoresTapBeside?: boolean
}

/** A dialog in a layout of its own; most use `DialogFrame`. It needs `aria-labelledby` or `aria-label`. */
export function Dialog({
  onClose,
  ignoresTapBeside = false,
  'aria-label': name,
  slotProps,
  ...props
}: DialogProps) {
  useLayer(() => onClose?.())
  const paper = name
    ? { 'aria-label': name, 'aria-labelledby': undefined, ...slotProps?.paper }
    : slotProps?.paper
  return (
    <MaterialDialog
      open
      onClose={(_, reason) => {
        if (reason === 'escapeKeyDown' || !ignoresTapBeside) onClose?.()
      }}
      slotProps={{ ...slotProps, paper }}
      {...props}
    />
  )
}
