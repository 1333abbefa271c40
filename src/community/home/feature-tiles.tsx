/*
 * Shows a strip of picture tiles that lead to features of the app. The tile list is built anew
 * whenever the strip renders, so labels are translated at that moment. Two tiles push a named
 * route; the other two load a module on demand and call into it. A card keeps one piece of state,
 * whether its picture failed to load, while the download badge reads a shared store and starts the
 * check itself.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import AutoAwesome from '@mui/icons-material/AutoAwesomeOutlined'
import Check from '@mui/icons-material/Check'
import Download from '@mui/icons-material/Download'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import Inventory from '@mui/icons-material/Inventory2Outlined'
import PhotoCamera from '@mui/icons-material/PhotoCameraOutlined'
import { type CSSProperties, type ReactNode, useEffect, useState } from 'react'
import { beadPhotoPackageDownloadedProvider, checkBeadPhotoPackage } from '../../photo-packages/photo-state'
import { assetAddress } from '../../platform/assets'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import styles from './feature-tiles.module.css'

interface FeatureTile {
  /** Shown on a tinted background when the picture is missing. */
  readonly icon: SvgIconComponent
  /**
   * Also serves as the React key in the strip, so two tiles must not have the same translated
   * text.
   */
  readonly label: string
  /**
   * Reaches the stylesheet as the custom property `--tint`, not as a direct background.
   */
  readonly color: string
  readonly picture: string
  readonly badge?: ReactNode
  readonly onTap: () => void
}

/** The features that the home page links to. Add new pages here. */
const featureTiles = (): readonly FeatureTile[] => [
  {
    icon: AutoAwesome,
    label: translateKey('designers.feature_image_to_pattern'),
    color: '#bf360c',
    picture: 'assets/features/feature_1.jpg',
    badge: <NewBadge />,
    onTap: convertPhotoToPattern,
  },
  {
    icon: Inventory,
    label: translateKey('drawer.bead_inventory'),
    color: '#00796b',
    picture: 'assets/features/feature_9.jpg',
    onTap: () => pushNamedRoute('inventory'),
  },
  {
    icon: PhotoCamera,
    label: translateKey('designers.feature_miyuki'),
    color: '#512da8',
    picture: 'assets/features/feature_11.jpg',
    badge: <BeadPhotosBadge />,
    onTap: showBeadPhotos,
  },
  {
    icon: FolderSpecial,
    label: translateKey('drawer.load_design'),
    color: '#b26a00',
    picture: 'assets/features/feature_5.jpg',
    onTap: () => pushNamedRoute('designPicker'),
  },
]

/**
 * The dynamic import runs on tap, so the import code is not loaded along with the home page. Later
 * taps reuse the loaded module.
 */
async function convertPhotoToPattern() {
  const { importPatternFromPhoto } = await import('../../image-import/photo-entries')
  await importPatternFromPhoto()
}

async function showBeadPhotos() {
  const { showBeadPhotoDownloadDialog } = await import('../../photo-packages/photo-download-dialog')
  await showBeadPhotoDownloadDialog()
}

export const FeatureTiles = () => (
  <nav className={styles.strip}>
    <div className={styles.tiles}>
      {featureTiles().map((tile) => (
        <FeatureShortcutCard key={tile.label} {...tile} />
      ))}
    </div>
  </nav>
)

function FeatureShortcutCard({ icon: Icon, label, color, picture, badge, onTap }: FeatureTile) {
  // Nothing sets this back to false: after one failed load the card keeps its icon until it is
  // mounted again.
  const [isMissing, setMissing] = useState(false)
  return (
    <Press className={styles.tile} onClick={onTap}>
      <span className={styles.picture} style={{ '--tint': color } as CSSProperties}>
        {isMissing ? (
          <Icon sx={{ fontSize: 36 }} />
        ) : (
          <img src={assetAddress(picture)} alt="" onError={() => setMissing(true)} />
        )}
        {badge}
      </span>
      <span className={styles.label}>{label}</span>
    </Press>
  )
}

const NewBadge = () => (
  <span className={styles.new}>
    <AutoAwesome />
    NEW
  </span>
)

/** Shows whether the bead photographs have been downloaded. */
function BeadPhotosBadge() {
  const state = useStore(beadPhotoPackageDownloadedProvider)
  // `void` discards the promise, because React would take a returned value for a cleanup function.
  // The empty list runs the check once per mount.
  useEffect(() => void checkBeadPhotoPackage(), [])
  // This return has to stay below the hooks, which must run in the same order on every render. No
  // icon appears until the state is known.
  if (state === 'checking') return null
  // Any state other than 'yes' that gets this far shows the download icon.
  const isDownloaded = state === 'yes'
  return (
    <span className={styles.corner} data-downloaded={isDownloaded}>
      {isDownloaded ? (
        <Check titleAccess={translateKey('miyuki_download.success_title')} />
      ) : (
        <Download titleAccess={translateKey('miyuki_download.download')} />
      )}
    </span>
  )
}
