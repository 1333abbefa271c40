import Close from '@mui/icons-material/Close'
import { Button, DialogActions, DialogContent, DialogTitle } from '@mui/material'
import { type FormEvent, type ReactNode, useId } from 'react'
import { IconPress } from '../controls/icon-press'
import { translateKey } from '../language/language'
import { bidirectionalText } from '../theme'
import { Dialog } from './dialog'

interface DialogFrameProps {
  readonly title: ReactNode
  readonly onClose: () => void
  /** In pixels. */
  readonly width?: number
  /** The same on a phone's side, where things stand beside each other. */
  readonly widthOnSide?: number
  /** A cross beside the title, for dialogs whose lower edge is far. */
  readonly hasCross?: boolean
  /** Buttons after "Cancel", which every dialog has unless it says otherwise. */
  readonly actions?: ReactNode
  readonly hasCancel?: boolean
  /** What that button says instead. */
  readonly cancel?: string
  /** With it, the dialog is a form: its submit button and the Enter key run this. */
  readonly onSubmit?: () => void
  readonly children?: ReactNode
}

/** The same words stand in the style sheets of what lies inside. */
const onSide = '@media (orientation: landscape) and (max-height: 560px)'

/** What all dialogs have in common: a named frame with a way out. */
export function DialogFrame({
  title,
  onClose,
  width = 420,
  widthOnSide = width,
  hasCross = false,
  actions,
  hasCancel = true,
  cancel = translateKey('app.cancel'),
  onSubmit,
  children,
}: DialogFrameProps) {
  const id = useId()
  const leave = () => onClose()
  const form = onSubmit && {
    component: 'form' as const,
    noValidate: true,
    onSubmit: (event: FormEvent) => {
      event.preventDefault()
      onSubmit()
    },
  }
  return (
    <Dialog
      fullWidth
      onClose={leave}
      aria-labelledby={id}
      slotProps={{ paper: { ...form, sx: { maxWidth: width, [onSide]: { maxWidth: widthOnSide } } } }}
    >
      <DialogTitle
        id={id}
        sx={{ ...bidirectionalText, overflowWrap: 'anywhere', paddingInlineEnd: hasCross ? 7 : 3 }}
      >
        {title}
      </DialogTitle>
      {hasCross && (
        <IconPress
          icon={<Close />}
          label={translateKey('app.close')}
          onClick={leave}
          style={{ position: 'absolute', top: 10, insetInlineEnd: 10 }}
        />
      )}
      {/* The label of a field stands above its edge. */}
      {children && (
        <DialogContent
          sx={{
            display: 'grid',
            // A long row scrolls inside the dialog instead of widening it.
            gridTemplateColumns: 'minmax(0, 1fr)',
            gridAutoRows: 'max-content',
            gap: 1.5,
            '&&': { paddingTop: 1 },
          }}
        >
          {children}
        </DialogContent>
      )}
      {(hasCancel || actions) && (
        <DialogActions sx={{ flexWrap: 'wrap', gap: 1, padding: 2 }}>
          {hasCancel && <Button onClick={leave}>{cancel}</Button>}
          {actions}
        </DialogActions>
      )}
    </Dialog>
  )
}
