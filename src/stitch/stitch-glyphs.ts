/*
 * Builds the small bead drawings that serve as icons. Stitches with a regular grid take their bead
 * positions from StitchGeometry, while other shapes are laid out by hand in rows, bands and rings.
 * The drawings are computed once, when the module loads, each with its own origin and extent. That
 * works because glyphBeads measures a glyph before it scales and centres it in the wanted square.
 */
import { rotatedHeight, rotatedWidth } from './shaped-placement'
import type { StaggerLayout } from './stagger-layout'
import { StitchGeometry } from './stitch-geometry'
import type { StitchStyle } from './stitch-style'
import { brickDropLayout, gourdLayout, peyoteDropLayout } from './templates/layout-builders'

/** A bead of an icon: centre, size, and rotation in degrees. */
interface GlyphBead {
  readonly x: number
  readonly y: number
  readonly turn: number
  readonly width: number
  readonly height: number
}

const delica = { width: 1.24, height: 1.6 }

/** A small piece of this stitch. */
function sewn(style: StitchStyle, columns: number, rows: number, layout?: StaggerLayout): GlyphBead[] {
  // Without a layout the geometry falls back to the stagger of the style. A triangle or warped
  // square can have cells without a position, which would put NaN into the icon.
  const geometry = new StitchGeometry({ columns, rows, style, bead: delica, layout })
  // Beads are listed row by row. The filter of the kite glyph depends on this order.
  return Array.from({ length: rows * columns }, (_, index) => {
    const [row, column] = [Math.floor(index / columns), index % columns]
    return {
      x: geometry.centreX(row, column),
      y: geometry.centreY(row, column),
      turn: (geometry.cellTurn(row, column) * 180) / Math.PI,
      width: geometry.cellWidth,
      height: geometry.cellHeight,
    }
  })
}

/** Rows of horizontal beads, each row centred, so that they interlock like bricks. */
function shaped(...rows: string[]): GlyphBead[] {
  // A space leaves out its bead but still takes up room: 'x x' puts beads at -1.6 and 1.6. Rows
  // whose lengths differ by one are shifted by half a bead, as 'xx' gives -0.8 and 0.8.
  return rows.flatMap((beads, row) =>
    [...beads].flatMap((bead, k) =>
      bead === ' '
        ? []
        : { x: (k - (beads.length - 1) / 2) * 1.6, y: row * 1.24, turn: 0, width: 1.6, height: 1.24 },
    ),
  )
}

const times = <T>(count: number, make: (i: number) => T) => Array.from({ length: count }, (_, i) => make(i))

/** Two bands that meet in a point: at this angle each line of beads begins one bead further down. */
const foldedBand = [-1, 1].flatMap((side) => {
  // The tangent is width / height, so one line across and one bead back cancel out horizontally.
  // The inner corners of both lines therefore lie on the same vertical.
  const tilt = Math.atan(delica.width / delica.height)
  return [0, 0, 0, 1, 1, 1, 1].map((line, i) => {
    // The first line has three beads from 0.5 to 2.5 lengths, the second has four from -0.5 to
    // 2.5.
    const along = (line ? i - 3.5 : i + 0.5) * delica.height
    const across = (line + 0.5) * delica.width
    return {
      x: side * (Math.sin(tilt) * along + Math.cos(tilt) * across - 0.25),
      y: Math.sin(tilt) * across - Math.cos(tilt) * along,
      turn: (side * tilt * 180) / Math.PI,
      ...delica,
    }
  })
})

/** Four sides whose beads all point to the centre. */
const fourSides = times(4, (side) => {
  const [cos, sin] = [Math.cos((side * Math.PI) / 2), Math.sin((side * Math.PI) / 2)]
  return shaped('xxx', 'xx', 'x').map((bead) => {
    const fromMiddle = 3.3 - bead.y
    // Turns the side clockwise about the origin. Side 0 lies at the top and side 1 at the right,
    // with the longest row outermost.
    const [x, y] = [cos * bead.x + sin * fromMiddle, sin * bead.x - cos * fromMiddle]
    return { ...bead, x, y, turn: 90 * side }
  })
}).flat()

const ring = times(12, (i) => ({
  x: 3.1 * Math.sin((i * Math.PI) / 6),
  y: -3.1 * Math.cos((i * Math.PI) / 6),
  turn: 30 * i,
  width: 1.5,
  height: 1.6,
}))

const twist = times(10, (i) => ({
  x: (i % 2) * 1.5,
  y: Math.floor(i / 2) * 1.35 + (i % 2) * 0.4,
  turn: -35,
  width: 1.9,
  height: 1.1,
}))

/** A drop below an ear wire. */
const earring = [
  ...times(5, (i) => ({
    x: 1.5 - 1.5 * Math.cos((i * Math.PI) / 4),
    y: -2.2 - 1.5 * Math.sin((i * Math.PI) / 4),
    turn: 45 * i,
    width: 1,
    height: 1.2,
  })),
  ...shaped('x', 'xx', 'xxx', 'xxxx', 'xxx', 'xx', 'x'),
]

/**
 * The kite keeps its first two rows whole (index below 8) and only columns 1 and 2 of the other
 * two.
 */
const stitchGlyphs = {
  peyote: sewn('peyote', 4, 3),
  peyoteTwoDrop: sewn('peyote', 4, 3, peyoteDropLayout(2)),
  peyoteGourd: sewn('peyote', 4, 3, gourdLayout('columns')),
  brick: sewn('brick', 3, 4),
  brickTwoDrop: sewn('brick', 3, 4, brickDropLayout(2)),
  brickGourd: sewn('brick', 3, 4, gourdLayout('rows')),
  herringbone: sewn('herringbone', 4, 3),
  kite: sewn('herringbone', 4, 4).filter((_, index) => index < 8 || (index % 4) % 3 > 0),
  loomV: foldedBand,
  rope: twist,
  warpedSquare: fourSides,
  triangle: shaped('x', 'xx', 'xxx', 'xxxx', 'xxxxx'),
  foldedLeaf: shaped('x', 'xx', 'x x', 'x  x', 'x x', 'x  x', 'x x', 'xx', 'x'),
  leaf: shaped('x', 'xx', 'xxx', 'xxxx', 'xxx', 'xxxx', 'xxx', 'xx', 'x'),
  fringe: shaped('xxx', 'xxxx', 'xxxxx', 'x x x', 'x x x', 'x x x', '  x  '),
  bracelets: ring,
  earrings: earring,
} satisfies Record<string, GlyphBead[]>

export type StitchGlyph = keyof typeof stitchGlyphs

/** The beads of an icon, scaled and centred in a square of this side. */
export function glyphBeads(name: StitchGlyph, side: number): GlyphBead[] {
  const beads: readonly GlyphBead[] = stitchGlyphs[name]
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const bead of beads) {
    const turn = (bead.turn * Math.PI) / 180
    left = Math.min(left, bead.x - rotatedWidth(bead, turn) / 2)
    right = Math.max(right, bead.x + rotatedWidth(bead, turn) / 2)
    top = Math.min(top, bead.y - rotatedHeight(bead, turn) / 2)
    bottom = Math.max(bottom, bead.y + rotatedHeight(bead, turn) / 2)
  }
  // The longer dimension fills the square. The triangle glyph measures 8 by 6.2, so a side of 22
  // gives a scale of 2.75 and a height of 17.05, centred vertically.
  const scale = side / Math.max(right - left, bottom - top)
  return beads.map((bead) => ({
    x: side / 2 + (bead.x - (left + right) / 2) * scale,
    y: side / 2 + (bead.y - (top + bottom) / 2) * scale,
    turn: bead.turn,
    width: bead.width * scale,
    height: bead.height * scale,
  }))
}
