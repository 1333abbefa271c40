import type { SvgIconComponent } from '@mui/icons-material'
import AddBox from '@mui/icons-material/AddBoxOutlined'
import AutoAwesome from '@mui/icons-material/AutoAwesomeOutlined'
import Download from '@mui/icons-material/Download'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import { Box, ButtonBase, Typography } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'

interface FeatureTile {
  readonly icon: SvgIconComponent
  readonly label: string
  readonly color: string
  /** Without a picture the icon stands on a tint of the colour. */
  readonly imageAsset?: string
  readonly onTap: () => void
}

/** What the home page leads to. A new page gets its line here. */
const featureTiles = (): readonly FeatureTile[] => [
  {
    icon: AutoAwesome,
    label: translateKey('designers.feature_image_to_pattern'),
    color: '#bf360c',
    imageAsset: 'assets/features/feature_1.jpg',
    onTap: makePatternOfPhoto,
  },
  {
    icon: AddBox,
    label: translateKey('drawer.new_grid.title'),
    color: '#00796b',
    imageAsset: 'assets/features/feature_7.jpg',
    onTap: beginDesign,
  },
  {
    icon: FolderSpecial,
    label: translateKey('drawer.load_design'),
    color: '#b26a00',
    imageAsset: 'assets/features/feature_5.jpg',
    onTap: () => pushNamedRoute('designPicker'),
  },
  {
    icon: Download,
    label: translateKey('designers.feature_miyuki'),
    color: '#512da8',
    imageAsset: 'assets/features/feature_11.jpg',
    onTap: showBeadPhotos,
  },
]

async function makePatternOfPhoto() {
  const { importPatternFromPhoto } = await import('../../image_import/photo-entries')
  await importPatternFromPhoto()
}

async function beginDesign() {
  const { openNewDesignDialog } = await import('../../stitch/new_design/new-design-dialog')
  if (await openNewDesignDialog()) pushNamedRoute('home')
}

async function showBeadPhotos() {
  const { showBeadPhotoDownloadDialog } = await import('../../photo_packages/photo-download-dialog')
  await showBeadPhotoDownloadDialog()
}

export function FeatureTiles() {
  return (
    <Box component="nav" sx={{ overflowX: 'auto', scrollbarWidth: 'none' }}>
      <Box sx={tileRow}>
        {featureTiles().map((tile) => (
          <FeatureShortcutCard key={tile.label} {...tile} />
        ))}
      </Box>
    </Box>
  )
}

/** Narrow enough on a phone to show that more follow; four fill a wider page. */
const tileRow = {
  display: 'flex',
  gap: '12px',
  width: { xs: 'max-content', sm: 'auto' },
  marginInline: 'auto',
  padding: 2,
  '& > *': { flex: { sm: '1 1 0' }, width: 'clamp(136px, 38vw, 160px)' },
}

function FeatureShortcutCard({ icon: Icon, label, color, imageAsset, onTap }: FeatureTile) {
  const [missing, setMissing] = useState(false)
  return (
    <ButtonBase
      onClick={onTap}
      sx={{
        height: 150,
        flexDirection: 'column',
        alignItems: 'stretch',
        borderRadius: '16px',
        overflow: 'hidden',
        boxShadow: '0 1px 2px rgb(25 28 32 / 0.1), 0 4px 14px rgb(25 28 32 / 0.08)',
        background: (theme) => theme.palette.background.paper,
      }}
    >
      <Box
        sx={{
          flex: 1,
          minHeight: 0,
          display: 'grid',
          placeItems: 'center',
          color,
          background: `linear-gradient(135deg, ${alpha(color, 0.1)}, ${alpha(color, 0.2)})`,
        }}
      >
        {imageAsset && !missing ? (
          <img
            src={assetAddress(imageAsset)}
            alt=""
            onError={() => setMissing(true)}
            style={{ width: '100%', height: '100%', minHeight: 0, objectFit: 'cover' }}
          />
        ) : (
          <Icon sx={{ fontSize: 36 }} />
        )}
      </Box>
      <Typography
        component="span"
        sx={{
          padding: 1,
          borderTop: 1,
          borderColor: 'divider',
          fontSize: 12,
          fontWeight: 600,
          lineHeight: 1.2,
          textAlign: 'center',
        }}
      >
        {label}
      </Typography>
    </ButtonBase>
  )
}
