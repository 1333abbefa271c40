/*
 * Draws the tutorial's card: a thumbnail under a shade and a play symbol, with a caption line
 * below. The whole card is one button, so a tap on any part of it opens the video. The same id
 * selects the thumbnail and the video.
 */
import Lightbulb from '@mui/icons-material/LightbulbOutlined'
import PlayArrow from '@mui/icons-material/PlayArrow'
import PlayCircle from '@mui/icons-material/PlayCircleOutlined'
import { Box, ButtonBase, CircularProgress } from '@mui/material'
import type { ReactNode } from 'react'
import { openTutorialVideo, videoThumbnail } from '../../services/video-links'
import { AsyncPicture } from '../../ui/pictures/async-picture'
import { swatches } from '../../ui/swatches'
import { VideoBadge } from '../video-badge'
import { IllustrationCard, Round } from './hint-mock-ups'

const { grey, red, amber } = swatches
/**
 * Used as visible text and as the button's accessible name, so that what is read aloud matches
 * what is seen.
 */
const caption = 'Quick start in 3 minutes!'

/** The preview picture of the tutorial. A tap plays it outside the application while the hints stay open. */
export function QuickStartVideoCard({ id }: { readonly id: string }) {
  // The aria-label replaces the card's content as the name of the button, so the badge is not read
  // out with it. The picture area has a fixed height of 157, which keeps the card from jumping
  // when the thumbnail arrives. The shade and play symbol come after the picture and are
  // positioned, so they lie on top of it.
  return (
    <ButtonBase
      aria-label={caption}
      onClick={() => openTutorialVideo(id)}
      sx={{ borderRadius: '12px', '&.Mui-focusVisible': { outline: `3px solid ${swatches.blue[500]}` } }}
    >
      <IllustrationCard padding={0} gap={0}>
        <Box sx={{ position: 'relative', height: 157, borderRadius: '11px 11px 0 0', overflow: 'hidden' }}>
          <AsyncPicture
            pictureKey={id}
            load={async () => videoThumbnail(id)}
            waiting={
              <Placeholder>
                <CircularProgress size={24} />
              </Placeholder>
            }
            placeholder={
              <Placeholder>
                <PlayCircle sx={{ fontSize: 64, color: grey[500] }} />
              </Placeholder>
            }
          />
          <Box
            sx={{
              position: 'absolute',
              inset: 0,
              display: 'grid',
              placeItems: 'center',
              background: 'linear-gradient(rgb(0 0 0 / 0.05), rgb(0 0 0 / 0.35))',
            }}
          >
            <Round
              icon={PlayArrow}
              size={56}
              iconSize={36}
              fill="rgb(255 255 255 / 0.92)"
              colour={red[600]}
              shadow="0 2px 10px rgb(0 0 0 / 0.3)"
            />
          </Box>
          <Box sx={{ position: 'absolute', top: 8, insetInlineStart: 8 }}>
            <VideoBadge />
          </Box>
        </Box>
        <Box sx={{ display: 'flex', alignItems: 'center', gap: '8px', padding: '12px', textAlign: 'start' }}>
          <Lightbulb sx={{ fontSize: 20, color: amber[700] }} />
          <Box sx={{ flex: 1, color: grey[700], fontWeight: 500 }}>{caption}</Box>
        </Box>
      </IllustrationCard>
    </ButtonBase>
  )
}

/**
 * Fills the full height of the picture area with grey and centres its content, so the spinner and
 * the fallback icon take up the same space as the thumbnail.
 */
function Placeholder({ children }: { readonly children: ReactNode }) {
  return (
    <Box sx={{ display: 'grid', placeItems: 'center', height: '100%', background: grey[200] }}>
      {children}
    </Box>
  )
}
