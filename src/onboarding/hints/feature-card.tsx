/*
 * Draws a hint card with a round icon badge above a picture, and replaces the picture with a
 * larger, faded icon and a caption when it fails to load. The card's frame, caption and glow come
 * from the hint mock-ups.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import { Box } from '@mui/material'
import { useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { swatches } from '../../ui/swatches'
import { Caption, glow, IllustrationCard } from './hint-mock-ups'

interface FeatureCardProps {
  readonly icon: SvgIconComponent
  /**
   * Fills the badge and tints its glow and the replacement icon. `glow` passes it to MUI's
   * `alpha`, so it has to be a hex, rgb or similar value; a colour name would throw.
   */
  readonly colour: string
  /** The path of its picture. */
  readonly picture: string
}

/** Shows a feature of the editor: the icon of its button and a picture of the result. */
export function FeatureCard({ icon: Icon, colour, picture }: FeatureCardProps) {
  // Is not reset, so a card that stays mounted keeps the replacement even if `picture` changes.
  const [isMissing, setMissing] = useState(false)
  return (
    <IllustrationCard gap={12}>
      <Box
        sx={{
          display: 'grid',
          placeItems: 'center',
          width: 48,
          height: 48,
          marginInline: 'auto',
          borderRadius: '50%',
          background: colour,
          boxShadow: glow(colour),
          color: 'white',
        }}
      >
        <Icon sx={{ fontSize: 26 }} />
      </Box>
      <Box sx={pictureBox}>
        {isMissing ? (
          <>
            <Icon sx={{ fontSize: 40, color: colour, opacity: 0.5 }} />
            <Caption size={12}>Preview coming soon</Caption>
          </>
        ) : (
          <img src={assetAddress(picture)} alt="" onError={() => setMissing(true)} />
        )}
      </Box>
    </IllustrationCard>
  )
}

/**
 * The fixed size keeps the card equally high with the picture, with the replacement and while
 * loading.
 */
const pictureBox = {
  overflow: 'hidden',
  display: 'grid',
  placeContent: 'center',
  justifyItems: 'center',
  gap: '8px',
  width: 240,
  height: 140,
  marginInline: 'auto',
  borderRadius: '8px',
  background: swatches.grey[200],
  '& img': { width: 240, height: 140, objectFit: 'cover' },
} as const
