/*
 * Offers a single button whose look and action follow the state of the photo package: progress
 * during a download, a wait sign during the check, a download action when the package is missing,
 * and otherwise a switch between photographs and drawn colours. These states come from shared
 * stores. The download handler keeps no state of its own and only reports the outcome as a
 * message.
 */
import Download from '@mui/icons-material/Download'
import HourglassEmpty from '@mui/icons-material/HourglassEmpty'
import Image from '@mui/icons-material/Image'
import ImageNotSupported from '@mui/icons-material/ImageNotSupportedOutlined'
import { CircularProgress } from '@mui/material'
import type { ReactNode } from 'react'
import { errorText, logError } from '../platform/log'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { showErrorMessage, showMessage, showSuccessMessage } from '../ui/messages/messages'
import { useStore } from '../ui/use-store'
import styles from './huefind-bar.module.css'
import { backgroundDownload, downloadInBackground, NoPackageYet } from './photo-download'
import { offersBeadPhotos } from './photo-package-service'
import { beadPhotoPackageDownloadedProvider, showBeadPhotosProvider } from './photo-state'

/** Downloads the photographs of the beads, then shows or hides them. */
export function BeadImagesButton() {
  const progress = useStore(backgroundDownload)
  const isDownloaded = useStore(beadPhotoPackageDownloadedProvider)
  const showsPhotos = useStore(showBeadPhotosProvider)
  // Tested before the package state, so that a running download is not offered a second time while
  // the package still counts as missing. The comparison is with null because 0 percent is a
  // running download too.
  if (progress !== null) {
    return (
      <ImagesButton state="downloading" hint={`Downloading... ${progress}%`}>
        <CircularProgress variant="determinate" value={progress} size={28} thickness={4} color="inherit" />
      </ImagesButton>
    )
  }
  if (isDownloaded === 'checking') {
    return (
      <ImagesButton state="checking" hint="Checking...">
        <HourglassEmpty />
      </ImagesButton>
    )
  }
  if (isDownloaded === 'no') {
    return (
      <ImagesButton state="missing" hint="Download Miyuki images (~152 MB)" onTap={download}>
        <Download />
      </ImagesButton>
    )
  }
  const toggle = () => showBeadPhotosProvider.setState(!showsPhotos)
  return showsPhotos ? (
    <ImagesButton state="on" hint="Miyuki images: ON (tap to use fallback colors)" onTap={toggle}>
      <Image />
    </ImagesButton>
  ) : (
    <ImagesButton state="off" hint="Miyuki images: OFF (tap to show images)" onTap={toggle}>
      <ImageNotSupported />
    </ImagesButton>
  )
}

interface ImagesButtonProps {
  readonly state: 'downloading' | 'checking' | 'missing' | 'on' | 'off'
  readonly hint: string
  /**
   * Left out while downloading or checking, when a tap has nothing to do.
   */
  readonly onTap?: () => void
  readonly children: ReactNode
}

/**
 * The hint doubles as the accessible name, since the visible content is just an icon or progress
 * ring and the letter M.
 */
function ImagesButton({ state, hint, onTap, children }: ImagesButtonProps) {
  return (
    <Press className={styles.images} data-state={state} aria-label={hint} hint={hint} onClick={onTap}>
      {children}
      <b>M</b>
    </Press>
  )
}

async function download(): Promise<void> {
  if (!offersBeadPhotos()) return showMessage(translateKey('miyuki_download.no_server'))
  try {
    // A false result ends without any message.
    if (await downloadInBackground()) showSuccessMessage('Miyuki images downloaded! ✨')
  } catch (error) {
    // An unpublished package is an expected case: it gets a plain message and, unlike other
    // failures, no log entry.
    if (error instanceof NoPackageYet) return showMessage('Miyuki images not available on server yet')
    logError('❌ Miyuki package download failed: ', error)
    showErrorMessage(`Download failed: ${errorText(error)}`)
  }
}
