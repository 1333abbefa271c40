import { Box } from '@mui/material'

/** A soft shine that crosses a card from corner to corner every three seconds. */
export function ShimmerOverlay() {
  return (
    <Box
      aria-hidden
      sx={{
        position: 'absolute',
        inset: 0,
        overflow: 'hidden',
        borderRadius: 'inherit',
        pointerEvents: 'none',
        '&::before': {
          content: '""',
          position: 'absolute',
          inset: '-100%',
          background:
            'linear-gradient(to bottom right, transparent 40%, rgb(255 255 255 / 0.1) 50%, transparent 60%)',
          animation: 'shimmer 3s linear infinite',
        },
        // The shine lies in the middle of a sheet three times as large, which slides past the card.
        '@keyframes shimmer': {
          from: { transform: 'translate(-16.667%, -16.667%)' },
          to: { transform: 'translate(16.667%, 16.667%)' },
        },
        '@media (prefers-reduced-motion: reduce)': { display: 'none' },
      }}
    />
  )
}
