// Eight pieces of bead jewellery, bead by bead. Lengths are in beads; the ground is z = 0.

const linear = (hex) => [1, 3, 5].map((at) => (Number.parseInt(hex.slice(at, at + 2), 16) / 255) ** 2.2)
/**
 * Without `gloss` and `metal` the tracer falls back to its defaults, 0.003 and 0.
 */
const glass = (hex) => ({ colour: linear(hex) })
const pearl = (hex) => ({ colour: linear(hex), gloss: 0.03 })
const gold = { colour: linear('#f7cf86'), metal: 1, gloss: 0.02 }
const silver = { colour: linear('#dfe3ea'), metal: 1, gloss: 0.02 }
const bronze = { colour: linear('#c98a5b'), metal: 1, gloss: 0.03 }

/**
 * `hole` is a radius like `radius`, so the wall is 0.3 thick here. The axis may have any length
 * but zero, because the tracer scales it to one.
 */
const cylinder = (at, axis, look, size = 1) => ({
  at,
  axis,
  radius: 0.5 * size,
  length: 0.86 * size,
  hole: 0.2 * size,
  round: 0.12 * size,
  ...look,
})
/**
 * Half the wall is (0.5 - 0.14) / 2 = 0.18, and a rounding of 0.175 uses up nearly all of it,
 * which gives the ring its soft edge.
 */
const rocaille = (at, axis, look, size = 1) => ({
  at,
  axis,
  radius: 0.5 * size,
  length: 0.7 * size,
  hole: 0.14 * size,
  round: 0.175 * size,
  ...look,
})
/**
 * The negative hole puts the middle of the wall at radius 0 and makes it as thick as the ball, so
 * the tracer's rounded ring shrinks to a sphere. The 1e-6 leaves a tiny core inside the rounding.
 */
const ball = (at, look, size = 1) => ({
  at,
  axis: [0, 0, 1],
  radius: size / 2,
  length: size,
  hole: -size / 2,
  round: size / 2 - 1e-6,
  ...look,
})

/**
 * Both ends are included, so range(0, 43) has 44 numbers; an end below the start gives an empty
 * list.
 */
const range = (from, to) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
/**
 * Wraps round at both ends: index -1 of a list of five gives its last entry.
 */
const pick = (list, index) => list[((index % list.length) + list.length) % list.length]

/** Beads side by side along a curve, each turned into its direction. */
function strung(curve, step, bead) {
  // `bead` may return one bead, a list or an empty list. The index and the last place move on in
  // each case, so an empty list leaves a gap of one step. No bead lies at the start of the curve
  // itself.
  const beads = []
  let last = curve(0)
  let index = 0
  // The curve is walked in about 5000 small moves, and a bead is set once the straight distance
  // from the last place reaches `step`. A curve has to move far less than `step` in one move, or
  // the gaps grow uneven.
  for (let t = 0; t <= 1; t += 0.0002) {
    const at = curve(t)
    const way = at.map((part, k) => part - last[k])
    if (Math.hypot(...way) < step) continue
    beads.push(...[bead(at, way, index)].flat())
    index += 1
    last = at
  }
  return beads
}

function foldedLeaf() {
  const greens = ['#1d4a3a', '#2c6148', '#4d8060', '#86a878', '#c3cf9c'].map(glass)
  const beads = []
  for (const row of range(0, 43)) {
    // The half width swells from 2 in row 0 to 11 near row 18 and shrinks to 1 in row 43; the
    // power of 0.8 moves the widest row above the middle.
    const width = Math.round(11 * Math.sin(Math.PI * ((row + 1.2) / 46) ** 0.8) ** 1.1)
    for (const column of range(0, width)) {
      const out = (column + 0.5) * 0.9
      const vein = row % 7 === 3
      const look =
        column === 0 || column === width ? gold : vein ? bronze : pick(greens, Math.floor(column / 2.4))
      for (const side of [-1, 1]) {
        // 0.93 and 0.36 form a direction of about length one, so `out` is measured along the
        // slope: column 3 has out = 3.15 and lies at x = ±2.93, z = 1.68. Half a bead of rise per
        // column makes the rows meet in a V at the fold.
        const at = [side * out * 0.93, 21 - row + column * 0.5, 0.55 + out * 0.36]
        beads.push(cylinder(at, [side * 0.93, 0, 0.36], look))
      }
    }
  }
  const stem = (t) => [Math.sin(t * 3.4) * 2.4, 21.5 + t * 9, 0.55]
  return [
    ...beads,
    ...strung(stem, 0.72, (at, way, index) => rocaille(at, way, index % 4 ? gold : greens[0])),
  ]
}

function necklace() {
  const strands = ['#f3e3d0', '#e8b9a8', '#d9808a', '#b04a68', '#7a2850'].map(glass)
  const beads = strands.flatMap((look, strand) => {
    const arc = (t) => {
      // The turn runs from 1.08 to 1.92 times pi, the lower part of an ellipse that is open at the
      // top; the first strand is lowest at y = 12 - 20 = -8.
      const turn = Math.PI * (1.08 + 0.84 * t)
      return [Math.cos(turn) * (17 + strand * 1.05), 12 + Math.sin(turn) * (20 + strand * 1.1), 0.5]
    }
    // The gold bead comes one place later in each further strand, so the gold forms slanting
    // lines.
    return strung(arc, 0.74, (at, way, index) => rocaille(at, way, index % 9 === strand ? gold : look))
  })
  for (const column of range(-13, 13)) {
    const x = column * 1.12
    // The fringe starts just below the outermost strand: y = -13.2 in the middle, where that
    // strand is at -12.4. The outer x is 14.56, below 21.9, or the root would give NaN.
    const top = 12 - 25.2 * Math.sqrt(1 - (x / 21.9) ** 2)
    // The middle column ends at row 13 and the outer ones at row 3, which brings the fringe to a
    // point.
    const length = Math.round(13 - Math.abs(column) * 0.8)
    for (const row of range(0, length))
      beads.push(
        rocaille(
          [x, top - row * 0.74, 0.5],
          [0, 1, 0],
          row % 5 === 4 ? gold : pick(strands, 4 - Math.floor(row / 3)),
        ),
      )
    beads.push(ball([x, top - length * 0.74 - 1.05, 0.65], pearl('#f6eadf'), 1.3))
  }
  return beads
}

function kite() {
  const bands = ['#0d3b54', '#137a86', '#4fc0b5', '#f2e6cf', '#f2825b', '#c63d4d'].map(glass)
  const beads = []
  for (const row of range(-20, 20)) {
    const width = 20 - Math.abs(row)
    for (const column of range(0, width)) {
      // Centring a row whose width differs by one from its neighbour shifts it by half a bead, as
      // in brick stitch.
      const x = column - width / 2
      // Equal values lie on nested rhombi: row 8 at x = 6 and row 20 at x = 0 both give 20.
      const ring = Math.abs(row) + Math.abs(x) * 2
      const look =
        ring > 38.5 ? gold : pick(bands, Math.floor((40 - ring + (Math.abs(row) % 4 === 0 ? 2 : 0)) / 4))
      beads.push(cylinder([x, row * 0.87, 0.5], [0, 1, 0], look))
    }
  }
  for (const column of range(-4, 4)) {
    // The lower border climbs two rows of 0.87 for each bead sideways, hence 1.74, so the fringe
    // follows it.
    const top = -17.6 + Math.abs(column) * 1.74
    for (const row of range(1, 12 - Math.abs(column)))
      beads.push(
        rocaille([column, top - row * 0.74, 0.5], [0, 1, 0], row % 3 ? pick(bands, Math.abs(column)) : gold),
      )
    beads.push(ball([column, top - (13 - Math.abs(column)) * 0.74, 0.5], silver))
  }
  return beads
}

function triangle() {
  const looks = [
    glass('#2e1f57'),
    glass('#5d4596'),
    glass('#a08fce'),
    glass('#eee6f5'),
    gold,
    glass('#c65f8c'),
  ]
  return range(0, 11).flatMap((ring) =>
    range(0, 2).flatMap((side) => {
      // The sides face -90, 30 and 150 degrees; (c, s) points outwards from a side, and (-s, c)
      // runs along it.
      const turn = (side * 2 * Math.PI) / 3 - Math.PI / 2
      const [c, s] = [Math.cos(turn), Math.sin(turn)]
      const out = 0.55 + ring
      // A triangle whose sides lie `out` from the centre has sides of 2 × √3 × out: 2 beads for
      // ring 0 and 44 for ring 11.
      const count = Math.round((2 * Math.sqrt(3) * out) / 0.9)
      return range(0, count - 1).map((index) => {
        const along = (index - (count - 1) / 2) * 0.9
        // Distance along the side counts too, so the bands bend: in ring 10 the middle has index
        // 5, the corner (10 + 18 × 0.58) / 2, which is 10 and wraps to 4.
        const look = ring === 11 ? gold : pick(looks, Math.floor((ring + Math.abs(along) * 0.58) / 2))
        return cylinder([c * out - s * along, s * out + c * along, 0.5], [-s, c, 0], look)
      })
    }),
  )
}

/** A band woven round: `place` says where a point of the circle and of the width lies. */
function band(radius, width, place, look) {
  // The count is rounded to close the circle without a gap: radius 15 gives 93 columns, radius 8
  // gives 50.
  const around = Math.round((2 * Math.PI * radius) / 1.01)
  return range(0, around - 1).flatMap((column) =>
    range(0, width - 1).map((row) => {
      const turn = (2 * Math.PI * column) / around
      const { at, axis } = place(Math.cos(turn) * radius, Math.sin(turn) * radius, (row + 0.5) * 0.9)
      return cylinder(at, axis, look(column, row, around))
    }),
  )
}

function bracelet() {
  const looks = ['#17255a', '#2f56a6', '#58a6d8', '#e9f1f2', '#f4b860'].map(glass)
  // The first row has its centre at z = 0.45 and is 0.86 long, so the band stands just above the
  // ground.
  return band(
    15,
    13,
    (x, y, z) => ({ at: [x, y, z], axis: [0, 0, 1] }),
    (column, row) => {
      if (row === 0 || row === 12) return gold
      // The distance to the middle of a block of 12 columns, counted in steps along and across,
      // draws diamonds: 0 at column 6, row 6, and 11 at column 0, row 1.
      const wave = Math.abs((column % 12) - 6) + Math.abs(row - 6)
      return pick(looks, Math.floor(wave / 1.8) + 1)
    },
  )
}

function ring() {
  const hoop = band(
    8,
    5,
    (x, y, z) => ({ at: [x, z - 2.25, y + 8.5], axis: [0, 1, 0] }),
    (column, row) => (row === 2 ? glass('#f5ded5') : (column + row) % 4 ? glass('#9c2f4f') : gold),
  )
  const top = 17.6
  const petals = range(0, 2).flatMap((circle) => {
    const count = 8 + circle * 6
    return range(0, count - 1).map((index) => {
      // Half a place of shift per circle sets petals between those of the circle before; the
      // circles have 8, 14 and 20 balls and sink by 0.55 each.
      const turn = (2 * Math.PI * (index + circle / 2)) / count
      const out = 1.75 + circle * 1.05
      const look = [gold, pearl('#fbe3dc'), glass('#d9566f')][circle]
      return ball([Math.cos(turn) * out, Math.sin(turn) * out, top + 0.5 - circle * 0.55], look, 1.15)
    })
  })
  return [...hoop, ...petals, ball([0, 0, top + 0.8], pearl('#fff4ea'), 2.7)]
}

function anklet() {
  const chain = (t) => {
    // One and a half turns, drawn in by 4 on the way, keep the overlapping part of the chain
    // inside the first turn.
    const turn = 2 * Math.PI * t * 1.5 + 0.6
    return [Math.cos(turn) * (11 - 4 * t), Math.sin(turn) * (13 - 4 * t), 0.5]
  }
  const petals = ['#ffffff', '#ffd9e2', '#ffe9b8'].map(pearl)
  return strung(chain, 0.74, (at, way, index) => {
    const place = index % 13
    if (place === 6) {
      const look = petals[Math.floor(index / 13) % petals.length]
      const flower = range(0, 5).map((petal) => {
        // The index, taken as an angle, turns each flower differently.
        const turn = (Math.PI * petal) / 3 + index
        return ball([at[0] + Math.cos(turn) * 1.05, at[1] + Math.sin(turn) * 1.05, 0.6], look, 1.05)
      })
      return [...flower, ball([at[0], at[1], 0.95], gold, 1.1)]
    }
    // Neighbours only 0.74 away would run into the petals, which lie 1.05 from the flower's
    // middle.
    if (place === 5 || place === 7) return []
    return rocaille(at, way, place % 3 ? glass('#2f9e8f') : silver)
  })
}

function brooch() {
  const looks = ['#f3e6d3', '#e6b792', '#c9744f', '#8f3a3c', '#4f1f3b'].map(glass)
  const circles = range(0, 9).flatMap((circle) => {
    const out = 5.3 + circle * 0.98
    // The count is a multiple of 8 because the pattern below repeats eight times round the circle.
    // Odd circles have beads lying along the circle, which need 0.78 each, the others 1.02: circle
    // 0 gets 32 beads, circle 1 gets 48.
    const count = 8 * Math.floor((2 * Math.PI * out) / (circle % 2 ? 0.78 : 1.02) / 8)
    return range(0, count - 1).map((index) => {
      const turn = (2 * Math.PI * index) / count
      const [c, s] = [Math.cos(turn), Math.sin(turn)]
      // The circles form a dome that falls from 3.2 to 0.77.
      const at = [c * out, s * out, 3.2 - circle ** 2 * 0.03]
      const petal = Math.abs(Math.sin(turn * 4)) * 4.5
      const look = circle === 0 || circle === 9 ? gold : pick(looks, Math.floor((circle + petal) / 2))
      return rocaille(at, circle % 2 ? [-s, c, 0] : [c, s, 0], look)
    })
  })
  const edge = range(0, 31).map((index) => {
    const turn = (Math.PI * index) / 16
    return ball([Math.cos(turn) * 15.2, Math.sin(turn) * 15.2, 0.9], index % 2 ? pearl('#f7ead9') : gold, 1.8)
  })
  return [...circles, ...edge, ball([0, 0, 0.4], { colour: linear('#1c5f6b'), gloss: 0.001 }, 10)]
}

/** From above and before; what lies around the target is sharp. */
const view = (distance, height, target = [0, 0, 0], lens = 1) => ({
  at: [target[0], target[1] - distance, height],
  target,
  lens,
  angle: 0.47,
})

/** By the name of its picture. */
export const pieces = {
  folded: { beads: foldedLeaf(), camera: view(40, 72, [0, -1, 1]), cloth: '#33244a' },
  necklace: { beads: necklace(), camera: view(38, 84, [0, -8, 0]), cloth: '#1f3a40' },
  kite: { beads: kite(), camera: view(38, 66, [0, -8, 0]), cloth: '#43263a' },
  triangle: { beads: triangle(), camera: view(58, 92, [0, -1, 0]), cloth: '#1b343d' },
  bracelet: { beads: bracelet(), camera: view(60, 46, [0, -10, 3], 1.6), cloth: '#4d303a' },
  ring: { beads: ring(), camera: view(42, 38, [0, -2, 8], 1.2), cloth: '#26384f' },
  anklet: { beads: anklet(), camera: view(32, 46, [0, -2, 0], 0.9), cloth: '#432b49' },
  brooch: { beads: brooch(), camera: view(36, 62, [0, -4, 1]), cloth: '#1f3834' },
}

/**
 * The ground needs no shape, only what the tracer reads of a surface.
 */
export const clothOf = (hex) => ({ colour: linear(hex) })
