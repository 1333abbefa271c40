/*
 * Leads the user through the download of the bead photographs in one dialog: an explanation, the
 * progress, then success or an error with a retry. A single state object selects the step that is
 * drawn, and the start handler moves it on as the download reports progress, ends or fails.
 * Closing the dialog settles the promise of the function that opened it. Cancelling merely closes
 * the dialog, because unmounting aborts whatever is still running.
 */
import CheckCircle from '@mui/icons-material/CheckCircleOutlined'
import Close from '@mui/icons-material/Close'
import Download from '@mui/icons-material/Download'
import ErrorOutlined from '@mui/icons-material/ErrorOutlined'
import Storage from '@mui/icons-material/StorageOutlined'
import { Box, Button, LinearProgress, Typography } from '@mui/material'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { assetAddress } from '../platform/assets'
import { errorText, logError } from '../platform/log'
import { IconPress } from '../ui/controls/icon-press'
import { translateKey } from '../ui/language/language'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import { downloadBeadPhotos } from './photo-download'
import { offersBeadPhotos } from './photo-package-service'

/** Explains the photographs of the beads and downloads them. Returns true when that is done. */
export async function showBeadPhotoDownloadDialog(): Promise<boolean> {
  // A dialog closed without a value gives undefined, which counts as false here.
  return (await openDialog<boolean>((close) => <BeadPhotoDownloadDialog onClose={close} />)) ?? false
}

/**
 * Each step carries just the data it draws, so a check of the step also tells the compiler whether
 * percent or message exists.
 */
type DownloadDialogState =
  | { readonly step: 'info' | 'success' }
  | { readonly step: 'downloading'; readonly percent: number }
  | { readonly step: 'error'; readonly message: string }

function BeadPhotoDownloadDialog({ onClose }: { readonly onClose: (isDownloaded?: boolean) => void }) {
  const [state, setState] = useState<DownloadDialogState>({ step: 'info' })
  // A ref, since replacing the controller must not cause a render and the cleanup has to find the
  // latest one, also after a retry.
  const download = useRef<AbortController>(null)
  // The inner function is the cleanup that runs on unmounting. Before the first start the ref is
  // null and nothing is aborted.
  useEffect(() => () => download.current?.abort(), [])

  const start = async () => {
    // New for each attempt, because a signal that has been aborted stays so.
    download.current = new AbortController()
    const { signal } = download.current
    setState({ step: 'downloading', percent: 0 })
    // The last whole percent on display. It starts at 0 to match the state set just above, so
    // progress below 0.5 draws nothing new.
    let shown = 0
    const onProgress = (percent: number) => {
      // Limits renders to changes of the whole number: 12.1 and 12.4 both round to 12 and draw
      // once, while 12.5 rounds to 13 and draws again.
      if (Math.round(percent) === shown) return
      shown = Math.round(percent)
      setState({ step: 'downloading', percent: shown })
    }
    try {
      await downloadBeadPhotos({ signal, onProgress })
      setState({ step: 'success' })
    } catch (error) {
      // The signal is aborted only by the cleanup above, so the dialog is already gone. That is no
      // failure: nothing is logged and no state is set.
      if (signal.aborted) return
      logError('❌ Miyuki package download failed: ', error)
      setState({ step: 'error', message: errorText(error) })
    }
  }
  // Shared by the info and error steps. The downloading step has a button of its own with
  // different words.
  const cancel = (
    <Button variant="outlined" onClick={() => onClose(false)}>
      {translateKey('miyuki_download.cancel')}
    </Button>
  )

  // During a download the dialog gets no close handler, which leaves the cancel button of that
  // step as the way out. In the other steps the handler closes without a value.
  return (
    <Dialog
      aria-label={translateKey('miyuki_download.title')}
      onClose={state.step === 'downloading' ? undefined : () => onClose()}
      ignoresBackdropTap
      slotProps={{
        paper: {
          sx: { width: '100%', maxWidth: 380 },
        },
      }}
    >
      <Box sx={contentStyles}>
        {state.step === 'info' && (
          <>
            <IconPress
              icon={<Close />}
              label={translateKey('app.close')}
              onClick={() => onClose(false)}
              style={{ justifySelf: 'end', margin: '-12px -12px 0' }}
            />
            <img src={assetAddress('assets/features/feature_11.jpg')} alt="" />
            <Title>{translateKey('miyuki_download.title')}</Title>
            <Typography sx={{ lineHeight: 1.6 }}>{translateKey('miyuki_download.description')}</Typography>
            {offersBeadPhotos() ? (
              <>
                <Typography variant="body2" sx={{ display: 'flex', gap: 1 }}>
                  <Storage fontSize="small" />
                  {translateKey('miyuki_download.size_info')}
                </Typography>
                <Buttons>
                  {cancel}
                  <Button variant="contained" startIcon={<Download />} onClick={start}>
                    {translateKey('miyuki_download.download')}
                  </Button>
                </Buttons>
              </>
            ) : (
              <Typography role="status" sx={{ fontWeight: 600 }}>
                {translateKey('miyuki_download.no_server')}
              </Typography>
            )}
          </>
        )}
        {state.step === 'downloading' && (
          <>
            <Download color="primary" sx={pulseStyles} />
            <Typography sx={{ fontSize: 24, fontWeight: 700 }}>{state.percent}%</Typography>
            <Typography>{translateKey('miyuki_download.downloading')}</Typography>
            <LinearProgress
              variant="determinate"
              value={state.percent}
              aria-label={translateKey('miyuki_download.downloading')}
              sx={{ width: '100%', height: 8, borderRadius: '4px' }}
            />
            <Typography variant="body2" color="textSecondary">
              {translateKey('miyuki_download.dont_close')}
            </Typography>
            <Button onClick={() => onClose(false)}>{translateKey('miyuki_download.cancel_download')}</Button>
          </>
        )}
        {state.step === 'success' && (
          <>
            <CheckCircle color="success" sx={{ fontSize: 56 }} />
            <Title>{translateKey('miyuki_download.success_title')}</Title>
            <Typography>{translateKey('miyuki_download.success_desc')}</Typography>
            <Button fullWidth variant="contained" color="success" onClick={() => onClose(true)}>
              {translateKey('miyuki_download.done')}
            </Button>
          </>
        )}
        {state.step === 'error' && (
          <>
            <ErrorOutlined color="error" sx={{ fontSize: 48 }} />
            <Title>{translateKey('miyuki_download.error_title')}</Title>
            <Typography role="alert" sx={{ overflowWrap: 'anywhere' }}>
              {state.message}
            </Typography>
            <Buttons>
              {cancel}
              <Button variant="contained" onClick={start}>
                {translateKey('miyuki_download.retry')}
              </Button>
            </Buttons>
          </>
        )}
      </Box>
    </Dialog>
  )
}

/**
 * The nested img rule styles the picture of the info step, which has no styles of its own. The
 * fixed aspect ratio with cover crops a picture of another shape instead of distorting it.
 */
const contentStyles = {
  display: 'grid',
  gap: 2,
  justifyItems: 'center',
  padding: 3,
  textAlign: 'center',
  '& img': { width: '100%', aspectRatio: '16 / 9', borderRadius: '12px', objectFit: 'cover' },
} as const

/**
 * With content-box the padding is added around the 32 pixel icon; with border-box it would be
 * taken from the icon's size. The equal padding and the 50% radius make the background a circle.
 */
const pulseStyles = {
  boxSizing: 'content-box',
  fontSize: 32,
  padding: 2,
  borderRadius: '50%',
  // The parameter type is spelled out because this object stands outside an sx prop, where the
  // theme type would be inferred. It names only the one colour that is read.
  background: (theme: { palette: { scheme: { primaryContainer: string } } }) =>
    theme.palette.scheme.primaryContainer,
  animation: 'pulse 800ms ease-in-out infinite alternate',
  '@keyframes pulse': { to: { scale: '1.1' } },
} as const

const Title = ({ children }: { readonly children: string }) => (
  <Typography component="h2" sx={{ fontSize: 20, fontWeight: 700 }}>
    {children}
  </Typography>
)

/**
 * Column flow sets the buttons side by side, whatever their number.
 */
const Buttons = ({ children }: { readonly children: ReactNode }) => (
  <Box sx={{ display: 'grid', gridAutoFlow: 'column', gap: 1.5 }}>{children}</Box>
)
