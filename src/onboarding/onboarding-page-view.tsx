/*
 * Lays out one onboarding page as a scrollable column below a strip that leaves room for the
 * status bar. The page object supplies everything that is shown, and its optional parts decide the
 * layout: without a picture an icon takes its place, and without content there is no second block.
 * On a phone in landscape the strip disappears, and a page with content is split into two columns.
 * The view holds no answers; forms arrive as ready elements in the content.
 */
import DiamondOutlined from '@mui/icons-material/DiamondOutlined'
import ErrorOutline from '@mui/icons-material/ErrorOutlined'
import { Box, Typography } from '@mui/material'
import { deepPurple } from '@mui/material/colors'
import { useEffect, useRef, useState } from 'react'
import { assetAddress } from '../platform/assets'
import type { OnboardingPage } from './onboarding-pages'

/**
 * Below 360px this query and the next one both match. The styles list the narrowest last, so that
 * its font size wins.
 */
const narrow = '@media (max-width: 399.95px)'
const narrowest = '@media (max-width: 359.95px)'
/** A phone in landscape, where the texts and the content of a page do not fit below each other. */
export const landscapePhone = '@media (max-height: 500px) and (orientation: landscape)'
/**
 * Follows the width between two limits: 8px up to about 533px, 12px at 800px, and 16px from about
 * 1067px.
 */
const smallGap = 'clamp(8px, 1.5vw, 16px)'
const gap = 'clamp(12px, 2vw, 24px)'
/**
 * Shared by the diamond and the error icon, so both take the same space. It is 48px on a screen of
 * 600px.
 */
const iconSize = 'clamp(40px, 8vw, 70px)'

/** Picture, title, description and the form or content of the page, from top to bottom. */
export function OnboardingPageView({ page }: { page: OnboardingPage }) {
  // Focused on each new page, so that screen readers announce it and keyboard users start at its top.
  const heading = useRef<HTMLHeadingElement>(null)
  // Runs once per mount, so it relies on the parent mounting a new view for each page. The heading
  // has tabIndex -1 because it could not receive focus from a script otherwise. Without
  // preventScroll the browser might scroll the page while it fades in.
  useEffect(() => heading.current?.focus({ preventScroll: true }), [])
  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <Box
        sx={{
          flexShrink: 0,
          height: 'calc(clamp(40px, 3vw, 50px) + env(safe-area-inset-top))',
          [landscapePhone]: { height: 0 },
        }}
      />
      <Box
        sx={{
          flex: 1,
          overflowY: 'auto',
          display: 'grid',
          gridTemplateColumns: 'minmax(0, 1fr)',
          alignContent: 'safe center',
          paddingInline: 2,
          paddingBlock: gap,
          textAlign: 'center',
        }}
      >
        <Box
          sx={{
            [landscapePhone]: page.content
              ? {
                  display: 'grid',
                  gridTemplateColumns: 'minmax(0, 2fr) minmax(0, 3fr)',
                  alignItems: 'center',
                  gap: 2,
                }
              : {},
          }}
        >
          <div>
            {page.image ? (
              <PagePicture key={page.image} image={page.image} />
            ) : (
              <DiamondOutlined sx={{ fontSize: iconSize, color: deepPurple.A200 }} />
            )}
            <Typography
              ref={heading}
              component="h1"
              tabIndex={-1}
              sx={{
                outline: 0,
                marginBlock: smallGap,
                paddingInline: 3,
                fontSize: 28,
                fontWeight: 700,
                lineHeight: 1.2,
                textWrap: 'balance',
                [narrow]: { fontSize: 25.2 },
                [narrowest]: { fontSize: 23.8 },
              }}
            >
              {page.title}
            </Typography>
            <Typography
              sx={{
                paddingInline: 4,
                textWrap: 'pretty',
                [narrow]: { fontSize: 15.2 },
                [narrowest]: { fontSize: 14.4 },
              }}
            >
              {page.description}
            </Typography>
          </div>
          {page.content && <Box sx={{ marginTop: gap, paddingInline: 2 }}>{page.content}</Box>}
        </Box>
      </Box>
    </Box>
  )
}

function PagePicture({ image }: { image: string }) {
  // Stays true once loading has failed. The parent uses the path as the key, so another picture
  // starts with a fresh state and gets its own attempt.
  const [missing, setMissing] = useState(false)
  if (missing) return <ErrorOutline sx={{ fontSize: iconSize }} />
  return (
    <Box
      component="img"
      src={assetAddress(image)}
      alt=""
      onError={() => setMissing(true)}
      sx={{ display: 'block', marginInline: 'auto', height: 'clamp(60px, 12vw, 90px)' }}
    />
  )
}
