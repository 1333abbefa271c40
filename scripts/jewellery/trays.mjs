// Photographs trays full of beads, one for each finish: node scripts/jewellery/trays.mjs [names ...]
//
// The pictures hold no colour. White beads and black beads are photographed in the same heap; what lies between
// the two shows how a colour would look, and is written as a film that is laid over it. What leaves a picture on
// one side comes in on the other, so that it can be repeated.
import { mkdirSync } from 'node:fs'
import { photograph, storePicture } from './photograph.mjs'

const folder = process.env.PICTURE_FOLDER ?? 'public/assets/bead_trays'
const width = Number(process.env.PICTURE_WIDTH ?? 200)
const height = Math.round(width / 0.85)
const samples = Number(process.env.SAMPLES ?? 250)
const beadsAcross = 5.4

const glass = { gloss: 0.003 }
const frosted = { gloss: 0.9 }
const pearl = { gloss: 0.05 }
const steel = { metal: 1, gloss: 0.1 }
const chrome = { metal: 1, gloss: 0.02 }

/** `glow`: how much light comes through the bead. `shine`: how bright its reflections are. `rainbow`: how coloured. */
const finishes = {
  opaque: { look: glass },
  matte: { look: frosted },
  ceylon: { look: pearl, glow: 0.3, shine: 1.5 },
  lined: { look: glass, glow: 0.55, shine: 1.25 },
  ab: { look: glass, glow: 0.2, shine: 1.1, rainbow: 0.24 },
  metallic: { look: steel, shine: 1.4 },
  galvanized: { look: chrome, shine: 1.8 },
}

let seed = 11
function chance() {
  seed = (seed * 16807) % 2147483647
  return seed / 2147483647
}

const room = [beadsAcross, beadsAcross / 0.85]
/** The shortest way from one place to another when the room begins again behind its edge. */
const around = (way, side) => way - side * Math.round(way / side)

/** Beads dropped one after the other; each comes to lie in the deepest of some hollows. */
function heapOfBeads() {
  const ends = []
  return Array.from({ length: 145 }, () => {
    const lift = (chance() - 0.5) * (chance() < 0.35 ? 3 : 0.6)
    const places = Array.from({ length: 80 }, () => {
      const turn = chance() * Math.PI
      const axis = [Math.cos(turn) * Math.cos(lift), Math.sin(turn) * Math.cos(lift), Math.sin(lift)]
      const [x, y] = room.map((side) => chance() * side)
      let z = 0.5
      for (const side of [-0.2, 0.2]) {
        for (const end of ends) {
          const aside =
            around(x + axis[0] * side - end[0], room[0]) ** 2 +
            around(y + axis[1] * side - end[1], room[1]) ** 2
          if (aside < 0.8) z = Math.max(z, end[2] - axis[2] * side + Math.sqrt(0.8 - aside))
        }
      }
      return { at: [x, y, z], axis }
    })
    const { at, axis } = places.reduce((low, place) => (place.at[2] < low.at[2] ? place : low))
    for (const side of [-0.2, 0.2]) ends.push(at.map((part, k) => part + axis[k] * side))
    return { at, axis, radius: 0.5, length: 0.82, hole: 0.22, round: 0.07 }
  })
}

const heap = heapOfBeads().flatMap((bead) =>
  [-1, 0, 1].flatMap((column) =>
    [-1, 0, 1].map((row) => ({
      ...bead,
      at: [bead.at[0] + column * room[0], bead.at[1] + row * room[1], bead.at[2]],
    })),
  ),
)
const top = Math.max(...heap.map((bead) => bead.at[2]))
const distance = 600 // so far away that beads lean to no side
const middle = room.map((side) => side / 2)
const camera = {
  at: [middle[0], middle[1] - 0.1, top + distance],
  target: [...middle, top - 1],
  lens: 0.001,
  angle: 2 * Math.atan(beadsAcross / 2 / (distance + 1)),
  shade: 0,
}

/** Beads of one finish and one grey, down to the ground. */
const photographHeap = (look, grey) => {
  const surface = { ...look, colour: [grey, grey, grey] }
  const beads = heap.map((bead) => ({ ...bead, ...surface }))
  return photograph({ beads, camera, ground: surface }, { width, height, samples })
}

const brightness = (picture, at) =>
  (0.3 * picture[at] + 0.59 * picture[at + 1] + 0.11 * picture[at + 2]) / 255

/** Any colour below it becomes colour × body + reflection, as on the photographs. */
function filmOf(white, black, { glow = 0, shine = 1, rainbow = 0 }) {
  const bodies = Float64Array.from({ length: width * height }, (_, pixel) =>
    Math.max(0, brightness(white, pixel * 4) - brightness(black, pixel * 4)),
  )
  const fullyLit = bodies.toSorted()[Math.floor(bodies.length * 0.9)]
  const film = new Uint8ClampedArray(width * height * 4)
  for (let pixel = 0; pixel < bodies.length; pixel += 1) {
    const lit = Math.min(1, bodies[pixel] / fullyLit) ** (1 - glow)
    const reflection = Math.min(1, brightness(black, pixel * 4) * shine)
    const turn = 9 * lit + 2 * Math.PI * ((pixel % width) / width + Math.floor(pixel / width) / height)
    const body = lit * (1 - rainbow)
    const cover = Math.max(1 - body, reflection, 1 / 255)
    for (let k = 0; k < 3; k += 1) {
      const hue = lit * rainbow * (0.62 + 0.38 * Math.cos(turn + (k * 2 * Math.PI) / 3))
      film[pixel * 4 + k] = 255 * Math.min(1, (reflection + hue) / cover)
    }
    film[pixel * 4 + 3] = 255 * cover
  }
  return film
}

mkdirSync(folder, { recursive: true })
const photographs = new Map()
for (const name of process.argv.length > 2 ? process.argv.slice(2) : Object.keys(finishes)) {
  const { look, ...development } = finishes[name]
  if (!photographs.has(look)) {
    photographs.set(look, [await photographHeap(look, 0.8), await photographHeap(look, 0.012)])
  }
  const film = filmOf(...photographs.get(look), development)
  await storePicture(`${folder}/${name}.webp`, film, { width, height })
}
