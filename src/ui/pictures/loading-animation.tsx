/*
 * Draws a translucent cover with a crawling caterpillar and the word "Loading", whose dots appear
 * one after another. A counter in state drives the dots, while the caterpillar moves by CSS
 * keyframes alone. The cover is positioned absolutely, so the nearest positioned ancestor decides
 * which area it fills.
 */
import { Box } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { useEffect, useState } from 'react'
import { startAutoAdvance } from '../controls/auto-advance'

/** Covers its area while something is loading. */
export function LoadingAnimation() {
  // Runs through 0, 1, 2, 3 and starts again. The three dots stay in the layout and only change
  // their opacity, so the centred text keeps its width and does not jump.
  const [dotCount, setDotCount] = useState(0)
  // What `startAutoAdvance` returns becomes the cleanup of the effect. The effect runs once on
  // mounting, so the count must come from the updater's argument: a captured one would remain 0.
  useEffect(() => startAutoAdvance(0.5, () => setDotCount((count) => (count + 1) % 4)), [])
  return (
    <Box
      role="status"
      aria-label="Loading"
      sx={{
        position: 'absolute',
        inset: 0,
        zIndex: 1,
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 2,
        background: (theme) => alpha(theme.palette.background.default, 0.78),
        color: 'text.secondary',
        fontSize: 18,
        fontWeight: 500,
      }}
    >
      <BeadCaterpillar />
      <span aria-hidden dir="ltr">
        Loading
        {[1, 2, 3].map((dot) => (
          <span key={dot} style={{ opacity: dot <= dotCount ? 1 : 0 }}>
            .
          </span>
        ))}
      </span>
    </Box>
  )
}

/**
 * The colours also serve as React keys, so they must differ from each other. The sixth bead, the
 * head, is drawn separately.
 */
const body = ['#7e57c2', '#42a5f5', '#26a69a', '#ffca28', '#ff7043']

/** Six beads that crawl along a thread. */
function BeadCaterpillar() {
  // The negative delays start each bead in the middle of its cycle, so they all move from the
  // first frame. They run from -0.9s at the tail to -0.3s, then -0.15s for the head: each bead is
  // 0.15s ahead of its right neighbour, and the wave travels from tail to head.
  return (
    <Box
      component="svg"
      viewBox="0 -34 200 200"
      aria-hidden
      sx={{
        width: 200,
        height: 200,
        '& .bead': { animation: 'crawl 1.2s ease-in-out infinite' },
        '& .eye': { animation: 'blink 3.6s infinite', transformBox: 'fill-box', transformOrigin: 'center' },
        '@keyframes crawl': { '0%, 100%': { translate: '0 0' }, '50%': { translate: '0 -16px' } },
        '@keyframes blink': { '0%, 92%, 100%': { scale: '1 1' }, '96%': { scale: '1 0.1' } },
        '@media (prefers-reduced-motion: reduce)': { '& .bead, & .eye': { animation: 'none' } },
      }}
    >
      <path d="M4 128H196" stroke="#9e9e9e" strokeWidth="1.5" strokeDasharray="5 4" />
      {body.map((colour, index) => (
        <g key={colour} className="bead" style={{ animationDelay: `${(index - 6) * 0.15}s` }}>
          <Bead x={24 + index * 25} colour={colour} />
        </g>
      ))}
      <g className="bead" style={{ animationDelay: '-0.15s' }}>
        <path
          d="M152 92q-4-16-14-18M166 92q4-16 14-18"
          fill="none"
          stroke="#ad1457"
          strokeWidth="3"
          strokeLinecap="round"
        />
        <circle cx="138" cy="74" r="4" fill="#ffca28" />
        <circle cx="180" cy="74" r="4" fill="#ffca28" />
        <Bead x={159} colour="#ec407a" size={22} />
        <g fill="#212121">
          <circle className="eye" cx="153" cy="107" r="3.4" />
          <circle className="eye" cx="168" cy="107" r="3.4" />
        </g>
        <path
          d="M154 117q6.500 6 13 0"
          fill="none"
          stroke="#212121"
          strokeWidth="2.4"
          strokeLinecap="round"
        />
        <circle cx="146" cy="115" r="3" fill="#fff" opacity="0.4" />
        <circle cx="175" cy="115" r="3" fill="#fff" opacity="0.4" />
      </g>
    </Box>
  )
}

/**
 * The centre lies one radius above the thread at y = 128, so beads of any size rest on it: 16
 * gives 112, and the head's 22 gives 106. The highlight scales with the bead.
 */
function Bead({ x, colour, size = 16 }: { x: number; colour: string; size?: number }) {
  return (
    <>
      <circle cx={x} cy={128 - size} r={size} fill={colour} />
      <ellipse
        cx={x - size * 0.35}
        cy={128 - size * 1.5}
        rx={size * 0.28}
        ry={size * 0.18}
        fill="#fff"
        opacity="0.6"
      />
    </>
  )
}
