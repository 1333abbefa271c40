import type { SvgIconComponent } from '@mui/icons-material'
import { Box } from '@mui/material'
import { assetAddress } from '../../platform/assets'
import { glow, IllustrationCard } from './hint-mock-ups'

interface FeatureCardProps {
  readonly icon: SvgIconComponent
  readonly colour: string
  /** The path of its picture. */
  readonly picture: string
}

/** A feature that the editor leads to, by the icon of its button and what comes out of it. */
export function FeatureCard({ icon: Icon, colour, picture }: FeatureCardProps) {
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
      <Box
        component="img"
        src={assetAddress(picture)}
        alt=""
        sx={{ width: 240, height: 140, marginInline: 'auto', borderRadius: '8px', objectFit: 'cover' }}
      />
    </IllustrationCard>
  )
}
