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
  /** The maximum width in pixels. */
  readonly width?: number
  /** The maximum width on a phone in landscape, where contents are side by side. */
  readonly widthInLandscape?: number
  /** Shows a close icon beside the title, for long dialogs. */
  readonly hasCloseIcon?: boolean
  /** Buttons after "Cancel". */
  readonly actions?: ReactNode
  readonly hasCancel?: boolean
  /** Replaces the label "Cancel". */
  readonly cancel?: string
  /** Turns the dialog into a form. Called by its submit button and the Enter key. */
  readonly onSubmit?: () => void
  readonly children?: ReactNode
}

/** Style sheets of dialog contents use the same media query. */
const inLandscape = '@media (orientation: landscape) and (max-height: 560px)'

/** The common layout of dialogs: title, content and buttons. */
export function DialogFrame({
  title,
  onClose,
  width = 420,
  widthInLandscape = width,
  hasCloseIcon = false,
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
      slotProps={{
        paper: { ...form, sx: { maxWidth: width, [inLandscape]: { maxWidth: widthInLandscape } } },
      }}
    >
      <DialogTitle
        id={id}
        sx={{ ...bidirectionalText, overflowWrap: 'anywhere', paddingInlineEnd: hasCloseIcon ? 7 : 3 }}
      >
        {title}
      </DialogTitle>
      {hasCloseIcon && (
        <IconPress
          icon={<Close />}
          label={translateKey('app.close')}
          onClick={leave}
          style={{ position: 'absolute', top: 10, insetInlineEnd: 10 }}
        />
      )}
      {/* The top padding leaves space for the label of a text field, which extends above its border. */}
      {children && (
        <DialogContent
          sx={{
            display: 'grid',
            // A wide row scrolls inside the dialog instead of widening it.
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
