/*
 * Shows a button that turns bead photos on or off, or explains why it can't yet. Only a downloaded
 * package lets the preference change; otherwise a press just shows a message, which depends on
 * whether photos are on offer at all.
 */
import Image from '@mui/icons-material/Image'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import { useEffect } from 'react'
import { offersBeadPhotos } from '../photo-packages/photo-package-service'
import {
  beadPhotoPackageDownloadedProvider,
  checkBeadPhotoPackage,
  inventoryBeadPhotoPreferenceProvider,
  showInventoryBeadPhotosProvider,
} from '../photo-packages/photo-state'
import { IconPress } from '../ui/controls/icon-press'
import { translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'
import { useStore } from '../ui/use-store'

/** Shows or hides the photographs of the beads, once they are on this device. */
export function BeadPhotoSwitch() {
  const isDownloaded = useStore(beadPhotoPackageDownloadedProvider) === 'yes'
  const isShown = useStore(showInventoryBeadPhotosProvider)
  // Checks once on mount. `void` keeps the promise from being returned, since React expects a
  // cleanup function or nothing.
  useEffect(() => void checkBeadPhotoPackage(), [])
  const toggle = () => {
    if (isDownloaded) inventoryBeadPhotoPreferenceProvider.setState(!isShown, true)
    else if (offersBeadPhotos()) showMessage('Download the bead photo package first using Huefind™ feature')
    else showMessage(translateKey('miyuki_download.no_server'))
  }
  const label = isDownloaded
    ? isShown
      ? 'Showing bead photos'
      : 'Show bead photos'
    : 'Download bead photos in Huefind™'
  return (
    <IconPress
      icon={isShown ? <Image sx={{ color: '#9c27b0' }} /> : <ImageOutlined />}
      label={label}
      onClick={toggle}
    />
  )
}
