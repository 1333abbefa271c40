// biome-ignore lint/style/noRestrictedImports: all other files use this one.
import { Dialog as MaterialDialog, type DialogProps as MaterialDialogProps } from '@mui/material'
import { useLayer } from '../layers'

interface DialogProps extends Omit<MaterialDialogProps, 'open' | 'onClose'> {
  /** Called on Escape, on "back" and on a tap on the backdrop. Without it, the user cannot close the dialog. */
  readonly onClose?: () => void
  /** Ignores taps on the backdrop, for work that must not be lost by accident. */
  readonly ignoresBackdropTap?: boolean
}

/** A dialog with its own layout; most use `DialogFrame`. Needs a `DialogTitle`, `aria-labelledby` or `aria-label`. */
export function Dialog({
  onClose,
  ignoresBackdropTap = false,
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
        if (reason === 'escapeKeyDown' || !ignoresBackdropTap) onClose?.()
      }}
      slotProps={{ ...slotProps, paper }}
      {...props}
    />
  )
}
