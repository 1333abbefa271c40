// Photographs beads: follows light back from the lens to a lamp, over glass, metal and cloth.
import { parentPort, workerData } from 'node:worker_threads'

const { beads, camera, ground, width, height, samples, rows } = workerData
const { shade = 1.5 } = camera // how much darker the corners are

const cross = (a, b) => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]]
const unit = (a) => a.map((part) => part / Math.hypot(...a))

// Light: a large lamp above one shoulder, a cool window on the other side, a dim room.
const lamp = unit([-0.55, 0.5, 1])
/**
 * A unit direction meets the lamp if its dot product with `lamp` exceeds this, that is, within
 * 0.32 radians of the lamp's middle.
 */
const lampEdge = Math.cos(0.32)
const lampLight = [15, 13.6, 12]
const windowTo = unit([0.9, -0.1, 0.55])

/**
 * Expects a unit direction and overwrites `into`. Callers pass `seesLamp` as false once a matt
 * surface has counted the lamp by itself.
 */
function roomLight(x, y, z, seesLamp, into) {
  const up = 0.5 + 0.5 * z
  // The window fades in from a cosine of 0.86 to full brightness at its middle.
  const pane = Math.max(0, (x * windowTo[0] + y * windowTo[1] + z * windowTo[2] - 0.86) / 0.14)
  const bright = seesLamp && x * lamp[0] + y * lamp[1] + z * lamp[2] > lampEdge
  into[0] = 0.16 + 0.34 * up + 1.8 * pane + (bright ? lampLight[0] : 0)
  into[1] = 0.16 + 0.36 * up + 2.2 * pane + (bright ? lampLight[1] : 0)
  into[2] = 0.2 + 0.42 * up + 2.8 * pane + (bright ? lampLight[2] : 0)
}

// A tree of boxes around the beads, so that a ray meets only those in its way.
const reach = beads.map((bead) => Math.hypot(bead.radius, bead.length / 2))
const order = beads.map((_, index) => index)
const boxes = []
const links = []

/**
 * Builds the node for order[from] to order[to - 1] and returns its number. A leaf stores its
 * range, from 0 upwards; an inner node has a negative first link. The node is stored before its
 * children, so that its first child is node + 1.
 */
function grow(from, to) {
  const box = [Infinity, Infinity, Infinity, -Infinity, -Infinity, -Infinity]
  for (let i = from; i < to; i += 1) {
    for (let k = 0; k < 3; k += 1) {
      const at = beads[order[i]].at[k]
      box[k] = Math.min(box[k], at - reach[order[i]])
      box[k + 3] = Math.max(box[k + 3], at + reach[order[i]])
    }
  }
  const node = links.length / 2
  boxes.push(...box)
  links.push(from, to)
  if (to - from <= 2) return node
  const sides = [0, 1, 2].map((k) => box[k + 3] - box[k])
  const axis = sides.indexOf(Math.max(...sides))
  // Sorting along the longest side of the box and cutting in the middle keeps each half a
  // continuous range of `order`, which the leaves rely on.
  const sorted = order.slice(from, to).sort((a, b) => beads[a].at[axis] - beads[b].at[axis])
  for (let i = from; i < to; i += 1) order[i] = sorted[i - from]
  const middle = (from + to) >> 1
  grow(from, middle)
  // If the second half is node 7, -8 is stored, and `look` gets 7 back as -1 - (-8).
  links[node * 2] = -1 - grow(middle, to) // the first half follows at once, the second stands here
  return node
}
grow(0, beads.length)
const boxOf = Float64Array.from(boxes)
const linkOf = Int32Array.from(links)
/**
 * Has to come after `grow`, which rearranges `order`; bead numbers in leaves and hits count in
 * this list, not in `beads`.
 */
const ordered = order.map((index) => beads[index])
/**
 * Eleven numbers per bead: centre, unit axis, middle radius of the wall, half wall and half length
 * without the rounding, the rounding, and the squared radius of a sphere around the bead. A
 * cylinder of size 1 ends with 0.35, 0.03, 0.31, 0.12 and 0.4349.
 */
const shape = Float64Array.from(
  ordered.flatMap(({ at, axis, radius, length, hole, round }) => {
    const thick = (radius - hole) / 2
    return [
      ...at,
      ...unit(axis),
      (radius + hole) / 2,
      thick - round,
      length / 2 - round,
      round,
      radius ** 2 + length ** 2 / 4,
    ]
  }),
)

// The nearest hit: bead or -1 for the ground, and the direction in which its surface looks.
const hit = { far: 0, bead: -2, x: 0, y: 0, z: 0 }
/**
 * Each level of the tree adds at most one waiting node, and the tree halves its beads, so 64
 * places are ample.
 */
const stack = new Int32Array(64)

/**
 * Walks along the ray in steps as long as the distance to the bead, which cannot jump through its
 * surface. The direction must have length one. A hit replaces the nearest one in `hit`, except for
 * shadows, where the answer is enough.
 */
function meetBead(index, ox, oy, oz, dx, dy, dz, shadow) {
  const s = index * 11
  const px = ox - shape[s]
  const py = oy - shape[s + 1]
  const pz = oz - shape[s + 2]
  const along = px * dx + py * dy + pz * dz
  const away = px * px + py * py + pz * pz
  // Not above zero means that the ray misses the sphere around the bead, which spares the walk.
  const inside = along * along - away + shape[s + 10]
  if (inside <= 0) return false
  const half = Math.sqrt(inside)
  // Ending at the nearest hit so far means that a farther bead cannot replace a nearer one.
  const leave = Math.min(-along + half, hit.far)
  let t = Math.max(-along - half, 1e-4)
  const ax = shape[s + 3]
  const ay = shape[s + 4]
  const az = shape[s + 5]
  const z0 = px * ax + py * ay + pz * az
  const zd = dx * ax + dy * ay + dz * az
  const middle = shape[s + 6]
  const thick = shape[s + 7]
  const long = shape[s + 8]
  const round = shape[s + 9]
  for (let step = 0; step < 40 && t < leave; step += 1) {
    const z = z0 + t * zd
    // The distance from the axis follows from Pythagoras; rounding could push the difference below
    // zero, hence the maximum.
    const r = Math.sqrt(Math.max(0, away + 2 * t * along + t * t - z * z))
    const u = Math.abs(r - middle) - thick
    const v = Math.abs(z) - long
    // Distance to a rectangle in the plane of r and z, less the rounding. For the cylinder at r =
    // 1, z = 0: u = 0.62, v = -0.31, so 0.62 - 0.12 = 0.5, as its radius of 0.5 demands.
    const distance = Math.hypot(Math.max(u, 0), Math.max(v, 0)) + Math.min(Math.max(u, v), 0) - round
    if (distance < 0.0015) {
      if (shadow) return true
      hit.far = t
      hit.bead = index
      // The tiny minimum keeps `size` above zero even if the point is within the core.
      let nr = u > v || u > 0 ? Math.max(u, 1e-9) : 0
      let nz = v >= u || v > 0 ? Math.max(v, 1e-9) : 0
      const size = Math.hypot(nr, nz)
      // On the side of the hole the surface looks towards the axis. Dividing by r scales the
      // radial vector below to length one.
      nr = (r < middle ? -nr : nr) / size / Math.max(r, 1e-9)
      nz = (z < 0 ? -nz : nz) / size
      hit.x = nr * (px + t * dx - z * ax) + nz * ax
      hit.y = nr * (py + t * dy - z * ay) + nz * ay
      hit.z = nr * (pz + t * dz - z * az) + nz * az
      return true
    }
    t += distance
  }
  return false
}

function look(ox, oy, oz, dx, dy, dz, shadow) {
  hit.far = Infinity
  hit.bead = -2
  // The ground comes first, since its distance already rules out boxes behind it. A shadow ray
  // that points down needs no search.
  if (dz < 0 && oz > 0) {
    if (shadow) return true
    hit.far = -oz / dz
    hit.bead = -1
    hit.x = 0
    hit.y = 0
    hit.z = 1
  }
  let top = 0
  stack[top++] = 0
  while (top > 0) {
    const node = stack[--top]
    const b = node * 6
    const x0 = (boxOf[b] - ox) / dx
    const x1 = (boxOf[b + 3] - ox) / dx
    const y0 = (boxOf[b + 1] - oy) / dy
    const y1 = (boxOf[b + 4] - oy) / dy
    const z0 = (boxOf[b + 2] - oz) / dz
    const z1 = (boxOf[b + 5] - oz) / dz
    // The ray is inside the box from the last of the three entries to the first of the three
    // exits.
    const enter = Math.max(Math.min(x0, x1), Math.min(y0, y1), Math.min(z0, z1))
    const leave = Math.min(Math.max(x0, x1), Math.max(y0, y1), Math.max(z0, z1))
    if (leave < Math.max(enter, 0) || enter > hit.far) continue
    if (linkOf[node * 2] < 0) {
      stack[top++] = -1 - linkOf[node * 2]
      // Pushed last, so the first child is visited first.
      stack[top++] = node + 1
      continue
    }
    for (let i = linkOf[node * 2]; i < linkOf[node * 2 + 1]; i += 1)
      if (meetBead(i, ox, oy, oz, dx, dy, dz, shadow) && shadow) return true
  }
  return hit.bead > -2
}

let seed = 1
/**
 * Repeats the same numbers for the same seed, from 0 up to but not including 1.
 */
function chance() {
  seed = (seed + 0x6d2b79f5) | 0
  let t = Math.imul(seed ^ (seed >>> 15), 1 | seed)
  t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
  return ((t ^ (t >>> 14)) >>> 0) / 4294967296
}

/** A direction that leans away from an axis: `c` is the cosine of the angle between them. */
function lean(x, y, z, c, into) {
  const s = Math.sqrt(1 - c * c)
  const turn = 2 * Math.PI * chance()
  // Taking the sign of z keeps sign + z at least 1 from zero, so the division also holds for an
  // axis pointing straight down.
  const sign = z >= 0 ? 1 : -1
  const a = -1 / (sign + z)
  const b = x * y * a
  const u = Math.cos(turn) * s
  const v = Math.sin(turn) * s
  into[0] = u * (1 + sign * x * x * a) + v * b + c * x
  into[1] = u * sign * b + v * (sign + y * y * a) + c * y
  into[2] = -u * sign * x - v * y + c * z
}

const way = [0, 0, 0]
const light = [0, 0, 0]
const lampShare = 2 * (1 - lampEdge) // the lamp's solid angle over pi, for a matt surface

/** The light that comes from one direction, added to `sum`. */
function gather(ox, oy, oz, dx, dy, dz, sum) {
  // The share of light that survives the bounces so far, per colour.
  let red = 1
  let green = 1
  let blue = 1
  let seesLamp = true
  for (let bounce = 0; bounce < 5; bounce += 1) {
    if (!look(ox, oy, oz, dx, dy, dz, false)) {
      roomLight(dx, dy, dz, seesLamp, light)
      break
    }
    const { far, bead, x, y, z } = hit
    // The new start lies 0.003 off the surface, beyond the 0.0015 that counts as a hit, or the
    // next ray would meet the same bead at once.
    ox += dx * far + x * 0.003
    oy += dy * far + y * 0.003
    oz += dz * far + z * 0.003
    const { colour, metal = 0, gloss = 0.003 } = bead < 0 ? ground : ordered[bead]
    const facing = -(dx * x + dy * y + dz * z)
    // Schlick's approximation: 0.06 of the light is mirrored when seen head-on, and all of it at a
    // grazing angle.
    const shine = 0.06 + 0.94 * (1 - Math.min(1, Math.max(0, facing))) ** 5
    // Glass shows the lamp only to who looks at it: what it throws on its surroundings would be mere noise.
    const mirrors = metal > 0 ? 1 : bead >= 0 && seesLamp ? 0.4 : 0
    // If the bounces run out, the sum after the loop then adds nothing.
    light[0] = light[1] = light[2] = 0
    if (chance() < mirrors) {
      // Dividing by the odds keeps the average right: head-on, 0.06 / 0.4 = 0.15 in 40% of cases
      // makes 0.06, and below 0.94 / 0.6 in the other 60% makes 0.94.
      red *= metal > 0 ? colour[0] + (1 - colour[0]) * shine : shine / mirrors
      green *= metal > 0 ? colour[1] + (1 - colour[1]) * shine : shine / mirrors
      blue *= metal > 0 ? colour[2] + (1 - colour[2]) * shine : shine / mirrors
      lean(dx + 2 * facing * x, dy + 2 * facing * y, dz + 2 * facing * z, 1 - gloss * chance(), way)
      if (way[0] * x + way[1] * y + way[2] * z <= 0) return
    } else {
      const kept = mirrors > 0 ? (1 - shine) / (1 - mirrors) : 1
      red *= colour[0] * kept
      green *= colour[1] * kept
      blue *= colour[2] * kept
      lean(lamp[0], lamp[1], lamp[2], lampEdge + (1 - lampEdge) * chance(), way)
      const lit = way[0] * x + way[1] * y + way[2] * z
      // This look overwrites `hit`, which is why its values were copied before.
      if (lit > 0 && !look(ox, oy, oz, way[0], way[1], way[2], true)) {
        sum[0] += red * lampLight[0] * lit * lampShare
        sum[1] += green * lampLight[1] * lit * lampShare
        sum[2] += blue * lampLight[2] * lit * lampShare
      }
      // The root favours directions near the normal just as a matt surface does, so no further
      // weight is needed.
      lean(x, y, z, Math.sqrt(chance()), way)
      // The lamp was counted directly above; meeting it again by chance would count it twice.
      seesLamp = false
    }
    dx = way[0]
    dy = way[1]
    dz = way[2]
  }
  sum[0] += red * light[0]
  sum[1] += green * light[1]
  sum[2] += blue * light[2]
}

// The lens: what lies at `target` is sharp.
const forward = unit(camera.target.map((part, k) => part - camera.at[k]))
/**
 * The camera must not look exactly straight down or up, as this product would be zero and have no
 * direction.
 */
const right = unit(cross(forward, [0, 0, 1]))
const up = cross(right, forward)
const focus = Math.hypot(...camera.target.map((part, k) => part - camera.at[k]))
const spread = Math.tan(camera.angle / 2) / width

/** Bright parts fade to white softly, as on film. */
function developed(bright) {
  // The final power undoes the 2.2 with which the colours were made linear.
  const x = Math.max(0, bright * 0.62)
  const film = (x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14)
  return Math.round(255 * Math.min(1, film) ** (1 / 2.2))
}

const sum = [0, 0, 0]
for (const row of rows) {
  const line = new Uint8ClampedArray(width * 4)
  for (let column = 0; column < width; column += 1) {
    // A seed per pixel makes the picture independent of how the rows are shared among workers.
    seed = Math.imul(row * width + column + 1, 0x9e3779b1)
    sum.fill(0)
    for (let sample = 0; sample < samples; sample += 1) {
      // A random place within the pixel smooths edges; both axes use the same `spread`, so pixels
      // stay square.
      const x = (2 * (column + chance()) - width) * spread
      const y = (height - 2 * (row + chance())) * spread
      const turn = 2 * Math.PI * chance()
      // The root spreads the starting points evenly over the lens instead of crowding its middle.
      const open = camera.lens * Math.sqrt(chance())
      const lensX = Math.cos(turn) * open
      const lensY = Math.sin(turn) * open
      const [ox, oy, oz] = camera.at.map((part, k) => part + right[k] * lensX + up[k] * lensY)
      // Taking off the lens shift over `focus` makes the rays of one picture point meet again at
      // that distance, while nearer and farther things blur.
      const [dx, dy, dz] = unit(
        forward.map((part, k) => part + right[k] * (x - lensX / focus) + up[k] * (y - lensY / focus)),
      )
      gather(ox, oy, oz, dx, dy, dz, sum)
    }
    const edge = ((column - width / 2) / width) ** 2 + ((row - height * 0.45) / height) ** 2
    for (let k = 0; k < 3; k += 1)
      line[column * 4 + k] = developed((sum[k] / samples) * (1.12 - shade * edge))
    line[column * 4 + 3] = 255
  }
  parentPort.postMessage({ row, line })
}
