import { CircularProgress } from '@mui/material'
import type { Argb } from '../basics/argb'
import { relativeLuminance } from '../basics/argb'
import { beadTray } from '../bead-picker/bead-trays'
import type { BeadFinish } from '../colour/bead-colour'
import { AsyncPicture } from '../ui/pictures/async-picture'
import { useStore } from '../ui/use-store'
import { beadPhotoPackageDownloadedProvider, loadBeadPhoto } from './photo-state'

interface BeadPhotoTileProps {
  readonly code: string
  readonly colour: Argb
  readonly finish: BeadFinish
}

/** The photograph of a bead, and a drawn bead until it has loaded. Fills its container. */
export function BeadPhotoTile({ code, colour, finish }: BeadPhotoTileProps) {
  // Loads the photograph again when the package has been downloaded.
  const isDownloaded = useStore(beadPhotoPackageDownloadedProvider)
  const mark = relativeLuminance(colour) > 0.5 ? 'rgb(0 0 0 / 0.54)' : 'rgb(255 255 255 / 0.7)'
  return (
    <span style={{ ...beadTray(colour, finish), position: 'absolute', inset: 0 }}>
      <AsyncPicture
        pictureKey={`${code} ${isDownloaded}`}
        load={() => loadBeadPhoto(code)}
        placeholder={null}
        waiting={
          <CircularProgress size={24} thickness={3.6} sx={{ placeSelf: 'center', color: mark }} aria-hidden />
        }
      />
    </span>
  )
}
