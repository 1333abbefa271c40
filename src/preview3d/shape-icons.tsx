/*
 * Maps each preview shape to a function that draws its icon, which the shape buttons call with
 * whether that shape is the one shown. Most entries ignore the flag; stars and warped squares use
 * it to switch colour or icon. The icons inherit their font size, so the surrounding button
 * decides how large they are.
 */
import Diamond from '@mui/icons-material/Diamond'
import DiamondOutlined from '@mui/icons-material/DiamondOutlined'
import Layers from '@mui/icons-material/Layers'
import LayersOutlined from '@mui/icons-material/LayersOutlined'
import Public from '@mui/icons-material/Public'
import RadioButtonUnchecked from '@mui/icons-material/RadioButtonUnchecked'
import SvgIcon from '@mui/material/SvgIcon'
import type { ReactNode } from 'react'
import { StitchIcon } from '../stitch/stitch-icons'
import type { PreviewShape } from './preview-shape'

/** The icons of stars and warped squares are filled and coloured while they are selected. */
export const shapeIcons: Readonly<Record<PreviewShape, (isShown: boolean) => ReactNode>> = {
  flat: () => (
    <SvgIcon fontSize="inherit">
      <path d="M6.5 9H22l-4.5 6H2z" />
    </SvgIcon>
  ),
  circle: () => <RadioButtonUnchecked fontSize="inherit" />,
  // An open stroke. Without `fill="none"` the half circle would be filled in.
  arch: () => (
    <SvgIcon fontSize="inherit">
      <path d="M4 18a8 8 0 0 1 16 0" fill="none" stroke="currentColor" strokeWidth={3.5} />
    </SvgIcon>
  ),
  ornament: () => <Public fontSize="inherit" />,
  leafEarring: () => <StitchIcon name="foldedLeaf" fontSize="inherit" />,
  russianLeaf: () => <StitchIcon name="leaf" fontSize="inherit" />,
  loomV: () => <StitchIcon name="loomV" fontSize="inherit" />,
  triangle: () => <StitchIcon name="triangle" fontSize="inherit" />,
  // `undefined` makes `NumberedStar` fall back to its default `none`, which leaves the star
  // hollow.
  star5: (isShown) => <NumberedStar pins={5} colour={isShown ? '#ffd700' : undefined} />,
  star6: (isShown) => <NumberedStar pins={6} colour={isShown ? '#e040fb' : undefined} />,
  warpedSquare: (isShown) =>
    isShown ? (
      <Diamond fontSize="inherit" sx={{ color: '#ff6b35' }} />
    ) : (
      <DiamondOutlined fontSize="inherit" />
    ),
  foldedWarpedSquare: (isShown) =>
    isShown ? <Layers fontSize="inherit" sx={{ color: '#00a896' }} /> : <LayersOutlined fontSize="inherit" />,
}

/** The outline stays dark, because gold alone is hardly visible on a light background. */
function NumberedStar({ pins, colour = 'none' }: { pins: 5 | 6; colour?: string }) {
  // Tips and notches alternate, so five pins need ten corners.
  const corners = Array.from({ length: 2 * pins }, (_, corner) => {
    // Subtracting 0.5 starts at −90 degrees, which is straight up because y grows downwards in
    // SVG. With five pins, corner 0 is the tip at (12, 1) and corner 1 the notch at −54 degrees,
    // about (15.3, 7.5).
    const angle = (corner / pins - 0.5) * Math.PI
    const radius = corner % 2 ? 5.6 : 11
    return `${12 + radius * Math.cos(angle)},${12 + radius * Math.sin(angle)}`
  })
  return (
    <SvgIcon fontSize="inherit">
      <polygon
        points={corners.join(' ')}
        fill={colour}
        stroke="currentColor"
        strokeWidth={1.2}
        strokeLinejoin="round"
      />
      <text x={12} y={15.2} textAnchor="middle" fontSize={9} fontWeight={700}>
        {pins}
      </text>
    </SvgIcon>
  )
}
