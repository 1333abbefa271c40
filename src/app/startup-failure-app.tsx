/*
 * Shows a page of its own when the application could not start, with fixed English texts and the
 * colours the system prefers. For a lost storage key it offers a button that prepares the device
 * for a new start and reloads; otherwise it gives general advice.
 */
import ErrorOutlineOutlined from '@mui/icons-material/ErrorOutlineOutlined'
import { Box, Button, CssBaseline, ThemeProvider, Typography, useMediaQuery } from '@mui/material'
import { useEffect } from 'react'
import { saveCloudSyncSetting } from '../platform/cloud/sync-settings'
import { openLocalBoxes } from '../platform/storage/boxes'
import { openBrowserDisk } from '../platform/storage/entry-disk'
import { setLostKeyAside } from '../platform/storage/storage-key'
import { orvaneTheme } from '../ui/theme'
import { releaseSplash } from './splash'

/**
 * The same colour is written as 244 67 54 in errorBox, with transparency, so the two must change
 * together.
 */
const red = '#f44336'

/** Uses no translations, storage or routes, because they are missing when the start has failed. */
interface StartupFailureProps {
  readonly errorText?: string
  /** The storage key is lost. Encrypted entries of this device cannot be opened, but their copies in the cloud can. */
  readonly isKeyLost?: boolean
}

/**
 * The direction is fixed to left to right, because the texts are English whatever language the
 * user has chosen.
 */
export function StartupFailureApp({ errorText, isKeyLost = false }: StartupFailureProps) {
  const dark = useMediaQuery('(prefers-color-scheme: dark)')
  // No routed page is mounted here to remove the splash screen, so this page has to do it.
  useEffect(() => {
    document.title = ''
    releaseSplash()
  }, [])

  return (
    <ThemeProvider theme={orvaneTheme(dark ? 'dark' : 'light', 'ltr')}>
      <CssBaseline />
      <Box component="main" sx={screen}>
        <ErrorOutlineOutlined sx={{ fontSize: 64, color: red }} />
        <Typography component="h1" sx={{ marginTop: 2, marginBottom: 1.5, fontWeight: 700, fontSize: 18 }}>
          Application failed to initialize
        </Typography>
        {errorText && (
          <Typography role="alert" sx={errorBox}>
            {errorText}
          </Typography>
        )}
        {isKeyLost ? (
          <>
            <Typography sx={{ maxWidth: 440, fontSize: 14 }}>
              This browser has lost the key to the designs on this device. Their copies in the cloud can still
              be opened. Please do not clear the app data: it may hold that cloud, too.
            </Typography>
            <Button variant="contained" sx={{ marginTop: 2 }} onClick={startWithNewKey}>
              Open the designs in the cloud
            </Button>
          </>
        ) : (
          <Typography sx={{ fontSize: 14 }}>
            Please try restarting the app. If the problem persists, try clearing app data or contact support.
          </Typography>
        )}
      </Box>
    </ThemeProvider>
  )
}

/**
 * The steps run strictly one after another, and the reload comes last. If one of them fails, the
 * reload is not reached and this page stays, so the button can be pressed again.
 */
async function startWithNewKey() {
  await setLostKeyAside(openBrowserDisk())
  await openLocalBoxes()
  await saveCloudSyncSetting(true) // the user's own choice is encrypted with the lost key
  window.location.reload()
}

/**
 * The insets keep the content clear of notches and system bars: an inset of 40px at the top gives
 * a padding of 64px, and without insets it is 24px.
 */
const screen = {
  minHeight: '100dvh',
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'center',
  textAlign: 'center',
  padding: 'calc(24px + env(safe-area-inset-top)) 24px calc(24px + env(safe-area-inset-bottom))',
}

/**
 * The error text can be selected for copying. It may break anywhere, since long paths or names
 * without spaces would otherwise run out of the box on narrow screens.
 */
const errorBox = {
  marginBottom: 1.5,
  padding: 1.5,
  borderRadius: 1,
  border: '1px solid rgb(244 67 54 / 0.294)',
  background: 'rgb(244 67 54 / 0.098)',
  color: red,
  fontSize: 13,
  userSelect: 'text',
  overflowWrap: 'anywhere',
  maxWidth: '100%',
}
