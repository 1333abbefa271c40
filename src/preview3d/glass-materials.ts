/*
 * Makes the materials of the beads: physical glass for a given finish, and a bright metal for the
 * lining in the hole. The parameters of the finish are joined with the reflections of the studio
 * light. A finish with an iridescent film also gets a thickness texture of its own, and two
 * finishes get the refraction shader on top.
 */
import {
  DataTexture,
  type Material,
  MeshPhysicalMaterial,
  type MeshPhysicalMaterialParameters,
  MeshStandardMaterial,
  RepeatWrapping,
} from 'three'
import type { GlassFinish } from './bead-finish'
import { addGlassShader } from './glass-shader'
import type { StudioLight } from './studio-light'

const parametersByFinish: Readonly<Record<GlassFinish, MeshPhysicalMaterialParameters>> = {
  Gloss: { roughness: 0.12 },
  Matte: { roughness: 0.85, metalness: 0.02 },
  Metallic: { roughness: 0.35, metalness: 0.8, envMapIntensity: 2 },
  'Silver-Lined': { roughness: 0.1, metalness: 0.1 },
  Transparent: { roughness: 0.1, ior: 1.49 },
  Silk: {
    roughness: 0.2,
    metalness: 0.25,
    anisotropy: 0.6,
    clearcoat: 0.4,
    clearcoatRoughness: 0.1,
    ior: 1.52,
  },
  Iris: {
    roughness: 0.1,
    metalness: 0.95,
    clearcoat: 1,
    clearcoatRoughness: 0.02,
    iridescence: 0.8,
    iridescenceIOR: 1.8,
    iridescenceThicknessMinimum: 200,
    iridescenceThicknessMaximum: 600,
  },
  AB: {
    roughness: 0.1,
    metalness: 0.2,
    iridescence: 1,
    iridescenceIOR: 1.9,
    iridescenceThicknessMinimum: 100,
    iridescenceThicknessMaximum: 400,
    clearcoat: 0.8,
    clearcoatRoughness: 0.1,
  },
}

export function glassMaterial(finish: GlassFinish, light: StudioLight): Material {
  const material = new MeshPhysicalMaterial({
    vertexColors: true,
    envMap: light.reflections,
    ...parametersByFinish[finish],
  })
  // Disposing of a material in three.js leaves its textures alone, so the film has to be freed
  // along with it. Among the finishes above, only Iris and AB come here.
  if (material.iridescence > 0) {
    const film = filmThicknessMap()
    material.iridescenceThicknessMap = film
    material.addEventListener('dispose', () => film.dispose())
  }
  const isLined = finish === 'Silver-Lined'
  if (isLined || finish === 'Transparent') addGlassShader(material, light, isLined)
  return material
}

export function liningMaterial({ reflections }: StudioLight): Material {
  return new MeshStandardMaterial({ color: '#f5f5f5', metalness: 0.9, roughness: 0.1, envMap: reflections })
}

/** A texture for the iridescent film, whose thickness varies twice around the bead. */
function filmThicknessMap(): DataTexture {
  const [width, height] = [64, 16]
  const pixels = new Uint8Array(4 * width * height)
  for (let at = 0; at < width * height; at++) {
    const around = (at % width) / width
    const along = Math.floor(at / width) / height
    // At the first texel the sine is 0, so 0.5 is stored as 128; eight texels further around it is
    // 1, stored as 255. For Iris, 0 to 255 spans 200 to 600 nanometres.
    const thickness = 0.5 + 0.5 * Math.sin(4 * Math.PI * around + 2 * along)
    pixels.fill(Math.round(255 * thickness), 4 * at, 4 * at + 4)
  }
  const film = new DataTexture(pixels, width, height)
  // Two whole waves fit around the bead, so repeating the texture joins its last column to its
  // first without a seam.
  film.wrapS = RepeatWrapping
  film.needsUpdate = true
  return film
}
