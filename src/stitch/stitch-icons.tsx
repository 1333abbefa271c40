/*
 * Draws an icon by name, either as a ready-made Material icon or as one SVG rectangle per bead of
 * a glyph.
 */
import GridOn from '@mui/icons-material/GridOn'
import Layers from '@mui/icons-material/Layers'
import Public from '@mui/icons-material/Public'
import StarRounded from '@mui/icons-material/StarRounded'
import Tune from '@mui/icons-material/Tune'
import SvgIcon, { type SvgIconProps } from '@mui/material/SvgIcon'
import { glyphBeads, type StitchGlyph } from './stitch-glyphs'
import type { TemplateIcon } from './template-catalogue/stitch-template'

const commonIcons = { grid: GridOn, layers: Layers, globe: Public, star: StarRounded, sliders: Tune }

/** The gap between two beads. */
const gap = 0.6

interface StitchIconProps extends SvgIconProps {
  readonly name: TemplateIcon | StitchGlyph
}

/** An icon for a stitch or a piece, made of the beads that it is sewn from. */
export function StitchIcon({ name, ...props }: StitchIconProps) {
  // The common names are tested first, because glyphBeads has no beads for them.
  if (name in commonIcons) {
    const Common = commonIcons[name as keyof typeof commonIcons]
    return <Common {...props} />
  }
  // The view box of SvgIcon is 24 wide, so a glyph of 22 leaves a margin of 1. Each bead loses
  // half the gap on every edge, which keeps its centre, the point it is rotated about, in place.
  return (
    <SvgIcon {...props}>
      {glyphBeads(name as StitchGlyph, 22).map(({ x, y, turn, width, height }, index) => (
        <rect
          key={index}
          x={1 + x - width / 2 + gap / 2}
          y={1 + y - height / 2 + gap / 2}
          width={width - gap}
          height={height - gap}
          rx={0.5}
          transform={`rotate(${turn} ${1 + x} ${1 + y})`}
        />
      ))}
    </SvgIcon>
  )
}
