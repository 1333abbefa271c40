/*
 * Draws two icons as inline SVG that take the text colour around them. The bead glyph is a fixed
 * drawing, while the star is calculated from its number of segments.
 */
import SvgIcon, { type SvgIconProps } from '@mui/material/SvgIcon'

/** A bead that changes its shape. */
export function BeadResizeGlyph() {
  return (
    <svg width={38} height={18} aria-hidden fill="none" stroke="currentColor" strokeWidth={1.7}>
      <rect x={1.5} y={3.5} width={10} height={11} rx={2.5} />
      <path d="M15.5 9h10m-4-3.5 4 3.5-4 3.5" strokeLinecap="round" strokeLinejoin="round" />
      <rect x={27.5} y={2.5} width={9} height={13} rx={4.5} />
    </svg>
  )
}

interface StarSegmentIconProps extends SvgIconProps {
  readonly segment: number
  readonly segmentCount: number
}

/** The position of one square in a star. It fills the adjacent halves of two neighbouring pins. */
export function StarSegmentIcon({ segment, segmentCount, ...props }: StarSegmentIconProps) {
  // Gives a point around the centre 11,11, with pin 0 at the top and the count going clockwise. In
  // a star of 4, pin 1 has angle 0, so radius 10 gives 21,11.
  const corner = (pin: number, radius: number) => {
    const angle = ((2 * pin) / segmentCount - 0.5) * Math.PI
    return `${11 + radius * Math.cos(angle)},${11 + radius * Math.sin(angle)}`
  }
  // Stars with more than five points get shallower notches, at 5.5 from the centre instead of 4.8.
  const [tip, notch] = [10, segmentCount > 5 ? 5.5 : 4.8]
  // Tips and notches alternate, each notch half a pin after its tip. Segments count from 1, so
  // segment 1 fills the area between pins 0 and 1.
  const outline = Array.from({ length: segmentCount }, (_, pin) => [
    corner(pin, tip),
    corner(pin + 0.5, notch),
  ])
  return (
    <SvgIcon viewBox="0 0 22 22" {...props}>
      <polygon points={outline.flat().join(' ')} fill="none" stroke="currentColor" strokeLinejoin="round" />
      <polygon
        points={['11,11', corner(segment - 1, tip), corner(segment - 0.5, notch), corner(segment, tip)].join(
          ' ',
        )}
      />
    </SvgIcon>
  )
}
