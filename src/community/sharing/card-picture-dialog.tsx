/*
 * Shows a painted card in a dialog and lets the user copy its code, save it or share it. On
 * opening, an effect paints the card, draws it on the visible canvas and encodes the same picture
 * as a PNG file. Saving and sharing use that file and wait until it is ready, while copying works
 * from the start. The caller supplies the texts, the painter and the file name, so one dialog
 * serves different cards.
 */
import ContentCopy from '@mui/icons-material/ContentCopyOutlined'
import Download from '@mui/icons-material/Download'
import Share from '@mui/icons-material/Share'
import { Button, DialogContentText, LinearProgress } from '@mui/material'
import { useEffect, useRef, useState } from 'react'
import { copyToClipboard } from '../../platform/device/clipboard'
import { encodePng } from '../../platform/device/picture-codec'
import { type NamedFile, saveFile } from '../../platform/device/save-file'
import { type ShareOutcome, share } from '../../platform/device/share'
import { logError } from '../../platform/log'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { showErrorMessage, showSuccessMessage } from '../../ui/messages/messages'
import styles from './sharing.module.css'

/** The texts of the two kinds of cards: gifts and ID cards. */
interface CardWords {
  readonly title: string
  readonly body: string
  /** The alternative text of the picture. */
  readonly alt: string
  readonly copy: string
  /**
   * The messages `copied` and `saved` appear after success, `saveFailed` and `shareFailed` when
   * there is no file to work with.
   */
  readonly copied: string
  readonly save: string
  readonly saved: string
  readonly saveFailed: string
  readonly share: string
  readonly shareFailed: string
}

interface CardPictureDialogProps {
  readonly words: CardWords
  /**
   * Called when the dialog opens. A later change of this function does not repaint the card.
   */
  readonly paint: () => Promise<OffscreenCanvas>
  /** The text that the copy button copies. */
  readonly code: string
  /** Without the file extension. */
  readonly fileName: string
  /** Sent along when the picture is shared. */
  readonly message: { readonly text: string; readonly title: string }
  /**
   * Told each outcome of `share`, also "unavailable", when the card was saved instead. Not called
   * when the card could not be painted.
   */
  readonly onShared?: (outcome: ShareOutcome) => void
  readonly onClose: () => void
}

/** Shows a card with the buttons to copy, save and share it. The shared file is the displayed picture. */
export function CardPictureDialog(props: CardPictureDialogProps) {
  const { words, paint, code, fileName, message, onShared, onClose } = props
  const screen = useRef<HTMLCanvasElement>(null)
  const [file, setFile] = useState<NamedFile | null>(null)
  // Ends the waiting without a file: the buttons become active, and a tap on save or share shows
  // an error message.
  const [hasFailed, setFailed] = useState(false)

  // biome-ignore lint/correctness/useExhaustiveDependencies: a card is painted once.
  useEffect(() => {
    // Becomes false when the dialog closes, so that slow painting or encoding does not set state
    // afterwards.
    let isShown = true
    const show = async () => {
      const card = await paint()
      const canvas = screen.current
      if (!isShown || !canvas) return
      // The size is set before drawing, because setting it clears a canvas.
      canvas.width = card.width
      canvas.height = card.height
      canvas.getContext('2d')!.drawImage(card, 0, 0)
      // Encoded in advance, because browsers only allow sharing within the tap.
      const bytes = await encodePng(card)
      if (isShown) setFile({ name: `${fileName}.png`, type: 'image/png', bytes })
    }
    show().catch((error) => {
      logError('Failed to paint the card: ', error)
      if (isShown) setFailed(true)
    })
    return () => {
      isShown = false
    }
  }, [])

  // Reports only success. The code can be copied even if painting failed.
  const copy = async () => {
    if (await copyToClipboard(code)) showSuccessMessage(words.copied)
  }
  const save = () => {
    if (!file) return showErrorMessage(words.saveFailed)
    saveFile(file)
    showSuccessMessage(words.saved)
  }
  const shareCard = async () => {
    if (!file) return showErrorMessage(words.shareFailed)
    const outcome = await share({ file, ...message })
    // Where sharing is not possible, the user gets both parts separately: the picture as a saved
    // file and the message on the clipboard.
    if (outcome === 'unavailable') {
      saveFile(file)
      await copyToClipboard(message.text)
    }
    onShared?.(outcome)
  }
  // Neither a file nor a failure yet. This shows the progress bar and disables sharing and saving.
  const isBusy = !file && !hasFailed
  return (
    <DialogFrame
      title={words.title}
      width={440}
      widthInLandscape={640}
      hasCancel={false}
      hasCloseIcon
      onClose={onClose}
    >
      <div className={styles.pictureAndActions}>
        <DialogContentText>{words.body}</DialogContentText>
        <canvas
          ref={screen}
          role="img"
          aria-label={words.alt}
          className={styles.card}
          data-loaded={!isBusy}
        />
        <div className={styles.actions}>
          {isBusy && <LinearProgress sx={{ width: '100%', height: 2 }} />}
          <Button
            fullWidth
            variant="contained"
            size="large"
            startIcon={<Share />}
            disabled={isBusy}
            onClick={() => void shareCard()}
          >
            {words.share}
          </Button>
          <Button startIcon={<ContentCopy />} onClick={() => void copy()}>
            {words.copy}
          </Button>
          <Button startIcon={<Download />} disabled={isBusy} onClick={save}>
            {words.save}
          </Button>
        </div>
      </div>
    </DialogFrame>
  )
}
