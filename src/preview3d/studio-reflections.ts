import {
  DataTexture,
  DataUtils,
  EquirectangularReflectionMapping,
  HalfFloatType,
  LinearFilter,
  PMREMGenerator,
  RGBAFormat,
  type WebGLRenderer,
  type WebGLRenderTarget,
} from 'three'

const width = 512
const height = 256
const degrees = Math.PI / 180

/** Long lamps above the piece, parallel to the thread holes and tilted to the left or right. */
const bars = [
  { lean: -22 * degrees, halfWidth: 3 * degrees, light: 5.5 },
  { lean: 40 * degrees, halfWidth: 2 * degrees, light: 3 },
]
const barReach = 65 * degrees

/** Square lamps on all four sides. */
const lampHeight = 38.7 * degrees
const lampLight = 7

/** The brightness in a direction. The room is dark, so that black and red beads keep their colours. */
function lightFrom(x: number, y: number, z: number): number {
  const fromLevel = Math.asin(y)
  const fromLamp = Math.atan2(z, x) / (Math.PI / 2)
  const aside = Math.abs(fromLamp - Math.round(fromLamp)) * 90 * degrees
  if (aside < 8 * degrees && Math.abs(fromLevel - lampHeight) < 4 * degrees) return lampLight
  for (const { lean, halfWidth, light } of bars) {
    const [sin, cos] = [Math.sin(lean), Math.cos(lean)]
    const aside = Math.asin(x * cos - y * sin)
    const along = Math.atan2(z, x * sin + y * cos)
    if (Math.abs(aside) < halfWidth && Math.abs(along) < barReach) return light
  }
  return y > 0 ? 0.08 : 0.12
}

/** The environment map that the beads reflect. It is never visible itself. */
export function studioReflections(renderer: WebGLRenderer): WebGLRenderTarget {
  const pixels = new Uint16Array(4 * width * height)
  const opaque = DataUtils.toHalfFloat(1)
  for (let row = 0; row < height; row++) {
    const up = ((row + 0.5) / height - 0.5) * Math.PI
    for (let column = 0; column < width; column++) {
      const around = ((column + 0.5) / width - 0.5) * 2 * Math.PI
      const light = lightFrom(Math.cos(up) * Math.cos(around), Math.sin(up), Math.cos(up) * Math.sin(around))
      const at = 4 * (row * width + column)
      pixels.fill(DataUtils.toHalfFloat(light), at, at + 3)
      pixels[at + 3] = opaque
    }
  }
  const picture = new DataTexture(pixels, width, height, RGBAFormat, HalfFloatType)
  picture.mapping = EquirectangularReflectionMapping
  picture.minFilter = LinearFilter
  picture.magFilter = LinearFilter
  picture.needsUpdate = true
  const generator = new PMREMGenerator(renderer)
  const reflections = generator.fromEquirectangular(picture)
  generator.dispose()
  picture.dispose()
  return reflections
}
