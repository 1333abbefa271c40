/*
 * Shows pictures with titles as a carousel that loops in both directions. One number in the state
 * says which page is current, and each item derives from it a signed distance that sets its
 * position, size and visibility. A timer raises that number, and a swipe changes it by one when
 * the pointer is released. While the pointer is down, the timer is stopped and the drag is added
 * to the position of each item. The sizes are CSS variables on the outer box, which the pictures
 * inside read as well.
 */
import ErrorOutline from '@mui/icons-material/ErrorOutlined'
import { Box, Typography, useMediaQuery, useTheme } from '@mui/material'
import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { assetAddress } from '../platform/assets'
import { startAutoAdvance } from '../ui/controls/auto-advance'

interface CarouselItem {
  readonly image: string
  readonly title: string
}

/**
 * Both sides must exceed 600px, so a phone in landscape, wide but low, keeps the smaller measures.
 */
const tablet = '@media (min-width: 600.05px) and (min-height: 600.05px)'
/**
 * Listed after the tablet query in the measures, so its values win where both match. It leaves out
 * the title room and the wanted height, which then come from the tablet or the base values.
 */
const wide = '@media (min-width: 900.05px)'

/** Heights depend on the screen: first the picture, then the space for its title, then the total. */
const measures = {
  '--picture': 'clamp(100px, 25vh, 300px)',
  '--title-room': '50px',
  '--most': '420px',
  '--wanted': '40vh',
  fontSize: 24,
  '@media (max-width: 419.95px)': { fontSize: 21.6 },
  '@media (max-width: 379.95px)': { fontSize: 19.2, '--title-room': '40px' },
  [tablet]: {
    '--picture': 'clamp(180px, 35vmin, 400px)',
    '--title-room': '60px',
    '--most': '500px',
    '--wanted': '50vh',
    fontSize: 27.6,
  },
  [wide]: { '--picture': 'clamp(200px, 35vh, 500px)', '--most': '600px', fontSize: 31.2 },
}

/** Pictures with titles that advance automatically and pause while they are touched. */
export function OnboardingImageCarousel({ items }: { items: readonly CarouselItem[] }) {
  // Counts on past the last item and can go below zero; offsetFromCurrent folds it back into the
  // range.
  const [page, setPage] = useState(0)
  // Null means that no pointer is down, and 0 that it is down but has not moved. Other values are
  // a fraction of the width of one slide.
  const [drag, setDrag] = useState<number | null>(null)
  const from = useRef(0)
  const prefersReducedMotion = useMediaQuery('(prefers-reduced-motion: reduce)')
  const isDragging = drag !== null
  const direction = useTheme().direction === 'rtl' ? -1 : 1

  // The page is not a dependency, so the timer calls setPage with a function to get the latest
  // value. The function returned by startAutoAdvance is the cleanup, so a touch ends the timer and
  // the release starts a new one.
  useEffect(() => {
    if (!isDragging && !prefersReducedMotion)
      return startAutoAdvance(2, () => setPage((current) => current + 1))
  }, [isDragging, prefersReducedMotion])

  const handlers = {
    onPointerDown: (event: PointerEvent) => {
      // With the capture, moves and the release still arrive here when the finger leaves the box.
      event.currentTarget.setPointerCapture(event.pointerId)
      from.current = event.clientX
      setDrag(0)
    },
    onPointerMove: ({ clientX, currentTarget }: PointerEvent) => {
      // A slide is inset by 5% on both sides and thus covers 0.9 of the box. In a box of 400px a
      // slide has 360px, so a move of 90px gives 0.25 and translateX(25%), which follows the
      // finger exactly.
      if (isDragging) setDrag((clientX - from.current) / (currentTarget.clientWidth * 0.9))
    },
    onPointerUp: () => {
      // Shorter drags spring back. Left to right, a drag of -0.2 gives page + 1; right to left,
      // the same drag gives page - 1.
      if (isDragging && Math.abs(drag) > 0.15) setPage(page - Math.sign(drag) * direction)
      setDrag(null)
    },
    // The browser cancels the pointer when it takes over the gesture for vertical scrolling, so
    // the page must stay as it is.
    onPointerCancel: () => setDrag(null),
  }

  return (
    <Box sx={measures}>
      <Box
        {...handlers}
        sx={{
          position: 'relative',
          height: 'clamp(calc(var(--picture) + var(--title-room) + 16px), var(--wanted), var(--most))',
          overflow: 'hidden',
          touchAction: 'pan-y',
          userSelect: 'none',
        }}
      >
        {items.map(({ image, title }, index) => {
          const offset = offsetFromCurrent(index - page, items.length)
          const shift = offset * direction + (drag ?? 0)
          // The current picture has scale 1, its neighbours 0.7, and one that is dragged half way
          // 0.85.
          const scale = 1 - 0.3 * Math.min(1, Math.abs(shift))
          return (
            <Box
              key={image}
              aria-hidden={offset !== 0}
              style={{
                transform: `translateX(${shift * 100}%) scale(${scale})`,
                // A picture that wraps around to the other end must not move across the screen.
                visibility: Math.abs(offset) > 1 ? 'hidden' : 'visible',
                transition: isDragging
                  ? 'none'
                  : 'transform 800ms cubic-bezier(0.4, 0, 0.2, 1), visibility 800ms',
              }}
              sx={{
                position: 'absolute',
                insetBlock: 0,
                insetInline: '5%',
                display: 'grid',
                alignContent: 'center',
              }}
            >
              <CarouselPicture image={image} />
              <Typography
                component="p"
                sx={{
                  paddingBlock: 1,
                  fontSize: 'inherit',
                  fontWeight: 700,
                  lineHeight: 1.2,
                  textAlign: 'center',
                }}
              >
                {title}
              </Typography>
            </Box>
          )
        })}
      </Box>
    </Box>
  )
}

/**
 * In JavaScript the remainder keeps the sign of the left side: -1 % 7 is -1. Adding the count and
 * taking the remainder again gives 6.
 */
const wrappedIndex = (page: number, count: number) => ((page % count) + count) % count

/** The signed distance from the current picture, by the shorter way around. */
function offsetFromCurrent(distance: number, count: number): number {
  const index = wrappedIndex(distance, count)
  // With 7 items, a distance of 6 becomes -1, so the last picture waits just before the first.
  // With 4 items, a distance of 2 stays 2.
  return index > count / 2 ? index - count : index
}

function CarouselPicture({ image }: { image: string }) {
  // Belongs to one picture, because the slides are keyed by their path. It is not reset, so a
  // failed picture keeps its icon while it stays mounted.
  const [missing, setMissing] = useState(false)
  return (
    <Box sx={{ height: 'var(--picture)', display: 'grid', placeItems: 'center' }}>
      {missing ? (
        <ErrorOutline sx={{ fontSize: 'clamp(40px, calc(var(--picture) / 2), 80px)' }} />
      ) : (
        <Box
          component="img"
          src={assetAddress(image)}
          alt=""
          draggable={false}
          onError={() => setMissing(true)}
          sx={{
            maxWidth: '100%',
            height: 'var(--picture)',
            objectFit: 'contain',
            borderRadius: '16px',
            boxShadow: '0 2px 8px rgb(0 0 0 / 0.3)',
          }}
        />
      )}
    </Box>
  )
}
