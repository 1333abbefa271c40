import { Box, ButtonBase } from '@mui/material'

interface PageDotsProps {
  readonly count: number
  readonly current: number
  /** The height of the dots, and the width of all but the current one. */
  readonly size?: number
  readonly currentWidth?: number
  /** The margin on either side of a dot. */
  readonly gap?: number
  readonly colour?: string
  readonly restColour?: string
  /** The accessible name; "2 / 5" by default. */
  readonly label?: string
  /** Turns each dot into a button that opens its page. */
  readonly onSelect?: (page: number) => void
}

/** Shows which one of several pages is open. */
export function PageDots({
  count,
  current,
  size = 8,
  currentWidth = 24,
  gap = 4,
  colour = 'primary.main',
  restColour,
  label = `${current + 1} / ${count}`,
  onSelect,
}: PageDotsProps) {
  const dots = Array.from({ length: count }, (_, page) => (
    <Box
      key={page}
      component="span"
      sx={{
        width: page === current ? currentWidth : size,
        height: size,
        marginInline: `${gap}px`,
        borderRadius: size,
        forcedColorAdjust: 'none',
        background: (theme) => {
          const wanted = page === current ? colour : (restColour ?? colour)
          return wanted === 'primary.main' ? theme.palette.primary.main : wanted
        },
        opacity: page === current || restColour ? 1 : 0.3,
        transition: 'width 250ms ease-in-out, background 250ms, opacity 250ms',
      }}
    />
  ))
  if (!onSelect) {
    return (
      <Box role="img" aria-label={label} sx={{ display: 'flex', justifyContent: 'center' }}>
        {dots}
      </Box>
    )
  }
  return (
    <Box role="group" aria-label={label} sx={{ display: 'flex', justifyContent: 'center' }}>
      {dots.map((dot, page) => (
        <ButtonBase
          key={page}
          aria-label={`${page + 1} / ${count}`}
          aria-current={page === current || undefined}
          onClick={() => onSelect(page)}
          // With many pages the dots are closer together.
          sx={{
            flex: `0 1 ${page === current ? currentWidth + 2 * gap : 24}px`,
            height: 40,
            borderRadius: 1,
          }}
        >
          {dot}
        </ButtonBase>
      ))}
    </Box>
  )
}
