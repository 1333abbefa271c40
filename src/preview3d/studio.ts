import {
  AmbientLight,
  type BufferGeometry,
  CircleGeometry,
  DirectionalLight,
  HemisphereLight,
  InstancedBufferAttribute,
  InstancedMesh,
  type Material,
  Mesh,
  NeutralToneMapping,
  PerspectiveCamera,
  Scene,
  ShadowMaterial,
  Vector3,
  VSMShadowMap,
  WebGLRenderer,
} from 'three'
import type { Size } from '../basics/rect'
import type { SpacePoint } from '../basics/space'
import type { GlassFinish } from './bead-finish'
import { type BeadBatch, beadsByFinish } from './beads-by-finish'
import { type Insets, noInsets, sightAngle } from './first-look'
import { glassMaterial, liningMaterial } from './glass-materials'
import { glassTube, liningTube, type TubeDetail } from './glass-tube'
import type { PieceInSpace } from './piece-in-space'
import { studioReflections } from './studio-reflections'

/** Above so many beads each of them is drawn more simply. */
const mostFineBeads = 20_000
/** In pixels: a bead that looks smaller than this needs no ends. */
const distantBead = 6

const keyLightAt = new Vector3(40, 50, 40)

export interface StudioScreen extends Size {
  readonly pixelRatio: number
  readonly insets: Insets
}

/** A room with lamps in which one piece lies. Frames are drawn only when they are asked for. */
export class Studio {
  readonly camera = new PerspectiveCamera(sightAngle * (180 / Math.PI), 1, 0.1, 2000)
  readonly renderer: WebGLRenderer

  private readonly scene = new Scene()
  private readonly reflections
  private readonly beadDiameter = { value: 1 }
  /** Kept from piece to piece: graphics cards take long to learn them. */
  private readonly materials = new Map<GlassFinish | 'lining', Material>()
  private readonly towardsKeyLight = keyLightAt.clone().normalize()
  private readonly keyLight = shadowLight(1, 1024, 20)
  /** Gives no light. Its shadow makes flat pieces rest on the ground. */
  private readonly contact = shadowLight(0, 256, 8)
  private readonly ground = new Mesh(new CircleGeometry(1, 48), new ShadowMaterial({ opacity: 0.16 }))

  screen: StudioScreen = { width: 1, height: 1, pixelRatio: 1, insets: noInsets }
  private piece: PieceInSpace | undefined
  private meshes: InstancedMesh[] = []
  private tubes: Partial<Record<TubeDetail, BufferGeometry>> = {}

  constructor(canvas: HTMLCanvasElement | OffscreenCanvas) {
    this.renderer = new WebGLRenderer({
      canvas,
      antialias: true,
      alpha: true,
      powerPreference: 'high-performance',
    })
    this.renderer.toneMapping = NeutralToneMapping
    this.renderer.toneMappingExposure = 1.1
    this.renderer.shadowMap.enabled = true
    this.renderer.shadowMap.type = VSMShadowMap
    // Only the camera moves.
    this.renderer.shadowMap.autoUpdate = false
    this.reflections = studioReflections(this.renderer)

    const sky = new HemisphereLight('#ffffff', '#eaeaea', 0.3)
    sky.position.set(20, 60, -10)
    const fill = new DirectionalLight('#ffffff', 0.9)
    fill.position.set(-20, 30, -60)
    this.ground.rotation.set(-Math.PI / 2, 0, -Math.atan2(keyLightAt.z, keyLightAt.x))
    this.ground.receiveShadow = true
    this.scene.add(new AmbientLight('#ffffff', 0.2), sky, fill, this.ground)
    for (const light of [this.keyLight, this.contact]) this.scene.add(light, light.target)
  }

  /** Puts a piece in the place of the one before. */
  show(piece: PieceInSpace): void {
    this.clear()
    this.piece = piece
    const { glass, lining } = beadsByFinish(piece)
    this.beadDiameter.value = piece.tube.diameter
    const tube = this.tubeFor('plain')
    this.meshes = glass.map((batch) => coloured(tube, this.materialFor(batch.finish), batch))
    if (lining.length > 0) {
      this.meshes.push(instanced(liningTube(piece.tube), this.materialFor('lining'), lining))
    }
    for (const mesh of this.meshes) this.scene.add(mesh)
    this.lightPiece(piece)
  }

  look({ from, at }: { readonly from: SpacePoint; readonly at: SpacePoint }): void {
    this.camera.position.copy(from)
    this.camera.lookAt(at.x, at.y, at.z)
  }

  /** Makes the picture as large as told and puts its middle into the middle of the free room. */
  fit(screen: StudioScreen): void {
    const { width, height, pixelRatio, insets } = screen
    this.screen = screen
    this.renderer.setPixelRatio(pixelRatio)
    this.renderer.setSize(width, height, false)
    this.camera.aspect = width / height
    this.camera.setViewOffset(width, height, 0, (insets.bottom - insets.top) / 2, width, height)
  }

  draw(): void {
    this.chooseDetail()
    this.renderer.render(this.scene, this.camera)
  }

  /** Builds what the graphics card needs without stopping the page. */
  prepare(): Promise<unknown> {
    this.chooseDetail()
    return this.renderer.compileAsync(this.scene, this.camera)
  }

  dispose(): void {
    this.clear()
    for (const material of this.materials.values()) material.dispose()
    this.ground.geometry.dispose()
    this.ground.material.dispose()
    for (const light of [this.keyLight, this.contact]) light.dispose()
    this.reflections.dispose()
    this.renderer.dispose()
    // A browser allows few of them, and takes its time to notice that one is no longer needed.
    this.renderer.forceContextLoss()
  }

  private clear(): void {
    for (const mesh of this.meshes) {
      this.scene.remove(mesh)
      mesh.geometry.dispose()
      mesh.dispose()
    }
    for (const tube of Object.values(this.tubes)) tube.dispose()
    this.meshes = []
    this.tubes = {}
    this.piece = undefined
  }

  private materialFor(kind: GlassFinish | 'lining'): Material {
    const { reflections, towardsKeyLight, beadDiameter } = this
    const light = { reflections: reflections.texture, towardsKeyLight, beadDiameter }
    const material =
      this.materials.get(kind) ?? (kind === 'lining' ? liningMaterial(light) : glassMaterial(kind, light))
    this.materials.set(kind, material)
    return material
  }

  private tubeFor(detail: TubeDetail): BufferGeometry {
    this.tubes[detail] ??= glassTube(this.piece!.tube, detail)
    return this.tubes[detail]
  }

  private chooseDetail(): void {
    if (!this.piece) return
    const geometry = this.tubeFor(this.detailOf(this.piece))
    for (const mesh of this.meshes) if (mesh.instanceColor) mesh.geometry = geometry
  }

  private detailOf({ beads, tube, box }: PieceInSpace): TubeDetail {
    if (beads.count <= mostFineBeads) return 'fine'
    const { x, y, z } = this.camera.position
    const gap = (at: number, least: number, most: number) => Math.max(least - at, at - most, 0)
    const nearest = Math.hypot(
      gap(x, box.least.x, box.most.x),
      gap(y, box.least.y, box.most.y),
      gap(z, box.least.z, box.most.z),
    )
    const pixels = this.renderer.domElement.height / (2 * Math.tan(sightAngle / 2))
    return (tube.diameter * pixels) / Math.max(nearest, 1) < distantBead ? 'distant' : 'plain'
  }

  private lightPiece({ box: { least, most }, ground }: PieceInSpace): void {
    const middle = new Vector3(least.x + most.x, least.y + most.y, least.z + most.z).divideScalar(2)
    const reach = 0.56 * Math.hypot(most.x - least.x, most.y - least.y, most.z - least.z) + 3
    const below = middle.y - ground
    aim(this.keyLight, middle, this.towardsKeyLight, reach, below)
    aim(this.contact, middle, new Vector3(0, 1, 0), reach, below)
    this.contact.shadow.intensity = most.y - least.y < 0.3 * reach ? 1 : 0
    // Only where the key light reaches with its whole blur: further out the ground would shadow itself.
    const { x, y, z } = this.towardsKeyLight
    this.ground.position.set(middle.x - (below * x) / y, ground, middle.z - (below * z) / y)
    this.ground.scale.set((0.9 * reach) / y, 0.9 * reach, 1)
    this.camera.far = Math.max(2000, 20 * reach)
    this.renderer.shadowMap.needsUpdate = true
  }
}

function shadowLight(intensity: number, mapSide: number, blur: number): DirectionalLight {
  const light = new DirectionalLight('#ffffff', intensity)
  light.castShadow = true
  light.shadow.mapSize.set(mapSide, mapSide)
  light.shadow.radius = blur
  light.shadow.blurSamples = 24
  light.shadow.bias = -0.002
  return light
}

/** The light moves with the piece, so that tall ones are not lit from below. */
function aim(light: DirectionalLight, at: Vector3, from: Vector3, reach: number, below: number): void {
  // The ground rises and falls far across the light that comes from aside. All of it must lie in its range.
  const depth = 1.2 * reach + 2 * below + 5
  const distance = Math.max(75, depth + 1)
  light.target.position.copy(at)
  light.position.copy(at).addScaledVector(from, distance)
  const { camera } = light.shadow
  camera.left = camera.bottom = -reach
  camera.right = camera.top = reach
  camera.near = 1
  camera.far = distance + depth
  camera.updateProjectionMatrix()
}

function coloured(tube: BufferGeometry, material: Material, batch: BeadBatch): InstancedMesh {
  const mesh = instanced(tube, material, batch.places)
  mesh.instanceColor = new InstancedBufferAttribute(batch.colours, 3)
  mesh.castShadow = true
  mesh.receiveShadow = true
  return mesh
}

function instanced(tube: BufferGeometry, material: Material, places: Float32Array): InstancedMesh {
  const mesh = new InstancedMesh(tube, material, 0)
  mesh.instanceMatrix = new InstancedBufferAttribute(places, 16)
  mesh.count = places.length / 16
  mesh.frustumCulled = false
  return mesh
}
