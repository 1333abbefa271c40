import { BufferAttribute, BufferGeometry } from 'three'
import type { TubeSize } from './placed-beads'

/**
 * "plain" has fewer triangles, for pieces with many beads. "distant" has the fewest, for beads that are only a few
 * pixels large.
 */
export type TubeDetail = 'fine' | 'plain' | 'distant'

/** A ring of vertices: its radius, its height, and the outward and upward parts of the surface normal. */
type Ring = readonly [radius: number, height: number, outwards: number, upwards: number]

const edge = 0.12
const diagonal = Math.SQRT1_2

/** The surfaces of a tube, each as a sequence of rings. */
const surfaces: Readonly<Record<TubeDetail, (tube: TubeSize) => readonly (readonly Ring[])[]>> = {
  fine: ({ diameter, length }) => {
    const [radius, hole, end] = [diameter / 2, diameter / 4, length / 2]
    const round = (edge * diameter) / 1.6
    const corner = round * (1 - diagonal)
    return [
      [
        [hole, -end, 0, -1],
        [radius - round, -end, 0, -1],
        [radius - corner, corner - end, diagonal, -diagonal],
        [radius, round - end, 1, 0],
        [radius, end - round, 1, 0],
        [radius - corner, end - corner, diagonal, diagonal],
        [radius - round, end, 0, 1],
        [hole, end, 0, 1],
      ],
      innerWall(hole, end),
    ]
  },
  plain: ({ diameter, length }) => {
    const [radius, hole, end] = [diameter / 2, diameter / 4, length / 2]
    return [
      [
        [hole, -end, 0, -1],
        [radius, -end, 0, -1],
      ],
      outerWall(radius, end),
      [
        [radius, end, 0, 1],
        [hole, end, 0, 1],
      ],
    ]
  },
  distant: ({ diameter, length }) => [outerWall(diameter / 2, length / 2)],
}

const outerWall = (radius: number, end: number): readonly Ring[] => [
  [radius, -end, 1, 0],
  [radius, end, 1, 0],
]

const innerWall = (radius: number, end: number): readonly Ring[] => [
  [radius, end, -1, 0],
  [radius, -end, -1, 0],
]

/** A bead around its own centre. Its hole runs along the y axis. */
export function glassTube(tube: TubeSize, detail: TubeDetail): BufferGeometry {
  return revolve(surfaces[detail](tube), tube, detail === 'fine' ? 16 : 8)
}

/** The bright lining in the hole of a bead. */
export function liningTube(tube: TubeSize): BufferGeometry {
  return revolve([innerWall(0.24 * tube.diameter, tube.length / 2)], tube, 8)
}

function revolve(chains: readonly (readonly Ring[])[], { diameter, length }: TubeSize, segments: number) {
  const vertices: number[] = []
  const normals: number[] = []
  const shades: number[] = []
  const textureCoordinates: number[] = []
  const triangles: number[] = []
  for (const chain of chains) {
    const first = vertices.length / 3
    for (const [radius, height, outwards, upwards] of chain) {
      for (let k = 0; k <= segments; k++) {
        const angle = (2 * Math.PI * k) / segments
        const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
        vertices.push(radius * cos, height, radius * sin)
        normals.push(outwards * cos, upwards, outwards * sin)
        // The sides and ends are darker, because little light falls between neighbouring beads.
        const shade =
          (1 - 0.5 * Math.abs((2 * radius * cos) / diameter) ** 3) * (1 - 0.35 * Math.abs(upwards))
        shades.push(shade, shade, shade)
        textureCoordinates.push(k / segments, height / length + 0.5)
      }
    }
    const verticesPerRing = segments + 1
    for (let ring = 0; ring < chain.length - 1; ring++) {
      for (let k = 0; k < segments; k++) {
        const below = first + ring * verticesPerRing + k
        const above = below + verticesPerRing
        triangles.push(below, above, below + 1, above, above + 1, below + 1)
      }
    }
  }
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(Float32Array.from(vertices), 3))
  geometry.setAttribute('normal', new BufferAttribute(Float32Array.from(normals), 3))
  geometry.setAttribute('color', new BufferAttribute(Float32Array.from(shades), 3))
  geometry.setAttribute('uv', new BufferAttribute(Float32Array.from(textureCoordinates), 2))
  geometry.setIndex(triangles)
  return geometry
}
