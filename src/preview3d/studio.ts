/*
 * Draws one beaded piece with Three.js, lit by a key light and a reflected environment, above a
 * ground that shows only shadows. `show` turns the beads into instanced meshes, one for each batch
 * of a finish, and fits lights and ground to the piece; `resize` and `placeCamera` set up the
 * view, and `draw` picks a level of detail before rendering. Materials outlive a piece, while
 * meshes and tubes are released with it. After `dispose` the WebGL context is gone, so the studio
 * cannot be used again.
 */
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
import { fieldOfView, type Insets, noInsets } from './camera-pose'
import { glassMaterial, liningMaterial } from './glass-materials'
import { glassTube, liningTube, type TubeDetail } from './glass-tube'
import type { PieceInSpace } from './piece-in-space'
import { studioReflections } from './studio-reflections'

/** Pieces with more beads use a simpler geometry. */
const maxFineBeads = 20_000
/** In pixels. Smaller beads are drawn without their ends. */
const distantBeadPixels = 6

/**
 * Only the direction counts. `aimLight` works out the distance for the piece.
 */
const keyLightAt = new Vector3(40, 50, 40)

export interface StudioScreen extends Size {
  /**
   * Drawing-buffer pixels per CSS pixel; width and height are in CSS pixels.
   */
  readonly pixelRatio: number
  readonly insets: Insets
}

/** A lit scene with a single piece. It only renders when `draw` is called. */
export class Studio {
  readonly camera = new PerspectiveCamera(fieldOfView * (180 / Math.PI), 1, 0.1, 2000)
  readonly renderer: WebGLRenderer

  private readonly scene = new Scene()
  private readonly reflections
  /**
   * One object is passed to all materials, which are kept between pieces. So `show` changes the
   * value inside it instead of replacing it.
   */
  private readonly beadDiameter = { value: 1 }
  /** Reused for every piece, because compiling their shaders takes long. */
  private readonly materials = new Map<GlassFinish | 'lining', Material>()
  private readonly towardsKeyLight = keyLightAt.clone().normalize()
  private readonly keyLight = shadowLight(1, 1024, 20)
  /** Gives no light, only a shadow right below the piece. It makes flat pieces rest on the ground. */
  private readonly contactShadowLight = shadowLight(0, 256, 8)
  /**
   * A unit circle that `lightPiece` moves and stretches. Its material is transparent except where
   * a shadow falls.
   */
  private readonly ground = new Mesh(new CircleGeometry(1, 48), new ShadowMaterial({ opacity: 0.16 }))

  screen: StudioScreen = { width: 1, height: 1, pixelRatio: 1, insets: noInsets }
  private piece: PieceInSpace | undefined
  private meshes: InstancedMesh[] = []
  private tubes: Partial<Record<TubeDetail, BufferGeometry>> = {}

  constructor(canvas: HTMLCanvasElement | OffscreenCanvas) {
    // With `alpha` the canvas stays transparent around the piece, so the page behind it shows
    // through.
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
    // Shadows do not change while only the camera moves.
    this.renderer.shadowMap.autoUpdate = false
    this.reflections = studioReflections(this.renderer)

    const sky = new HemisphereLight('#ffffff', '#eaeaea', 0.3)
    sky.position.set(20, 60, -10)
    const fill = new DirectionalLight('#ffffff', 0.9)
    fill.position.set(-20, 30, -60)
    // The turn about z applies first, in the circle's own plane, then the turn about x lays it
    // flat. This points its local x axis along the key light's horizontal direction, here 45
    // degrees, which `lightPiece` relies on when it stretches x.
    this.ground.rotation.set(-Math.PI / 2, 0, -Math.atan2(keyLightAt.z, keyLightAt.x))
    this.ground.receiveShadow = true
    this.scene.add(new AmbientLight('#ffffff', 0.2), sky, fill, this.ground)
    // The targets must be in the scene too, because `aimLight` moves them and their world matrices
    // are updated with the scene.
    for (const light of [this.keyLight, this.contactShadowLight]) this.scene.add(light, light.target)
  }

  /** Replaces the previous piece. */
  show(piece: PieceInSpace): void {
    // Must come before the new piece is stored, because it also resets `piece` and the cached
    // tubes, and `tubeFor` reads both.
    this.clear()
    this.piece = piece
    const { glass, lining } = beadsByFinish(piece)
    this.beadDiameter.value = piece.tube.diameter
    // A starting geometry only; `chooseDetail` replaces it before anything is drawn.
    const tube = this.tubeFor('plain')
    this.meshes = glass.map((batch) => beadMesh(tube, this.materialFor(batch.finish), batch))
    if (lining.length > 0) {
      this.meshes.push(instancedMesh(liningTube(piece.tube), this.materialFor('lining'), lining))
    }
    for (const mesh of this.meshes) this.scene.add(mesh)
    this.lightPiece(piece)
  }

  placeCamera({ from, at }: { readonly from: SpacePoint; readonly at: SpacePoint }): void {
    this.camera.position.copy(from)
    this.camera.lookAt(at.x, at.y, at.z)
  }

  /** Resizes the picture and centres the view in the area that the insets leave free. */
  resize(screen: StudioScreen): void {
    const { width, height, pixelRatio, insets } = screen
    this.screen = screen
    this.renderer.setPixelRatio(pixelRatio)
    // `false` leaves the CSS size of the canvas alone, so the page's layout keeps control of it.
    this.renderer.setSize(width, height, false)
    this.camera.aspect = width / height
    // With 100 covered at the top and 40 at the bottom, the offset is −30, which moves the picture
    // 30 pixels down to the middle of the free area. The call also updates the projection matrix,
    // so the new aspect takes effect.
    this.camera.setViewOffset(width, height, 0, (insets.bottom - insets.top) / 2, width, height)
  }

  draw(): void {
    this.chooseDetail()
    this.renderer.render(this.scene, this.camera)
  }

  /** Compiles the shaders without blocking the page. */
  prepare(): Promise<unknown> {
    // Done first so that compiling sees the same geometry as the next `draw`.
    this.chooseDetail()
    return this.renderer.compileAsync(this.scene, this.camera)
  }

  dispose(): void {
    this.clear()
    for (const material of this.materials.values()) material.dispose()
    this.ground.geometry.dispose()
    this.ground.material.dispose()
    for (const light of [this.keyLight, this.contactShadowLight]) light.dispose()
    this.reflections.dispose()
    this.renderer.dispose()
    // Browsers allow few WebGL contexts, and take long to release unused ones.
    this.renderer.forceContextLoss()
  }

  private clear(): void {
    for (const mesh of this.meshes) {
      this.scene.remove(mesh)
      // Needed for the lining, whose geometry is not in `tubes`. The loop below also reaches
      // detail levels that no mesh is using at the moment.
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

  /**
   * Built on first use and kept until the piece is cleared. Needs a current piece.
   */
  private tubeFor(detail: TubeDetail): BufferGeometry {
    this.tubes[detail] ??= glassTube(this.piece!.tube, detail)
    return this.tubes[detail]
  }

  private chooseDetail(): void {
    if (!this.piece) return
    const geometry = this.tubeFor(this.detailOf(this.piece))
    // Glass meshes have instance colours and the lining has none, so the lining keeps its own
    // geometry.
    for (const mesh of this.meshes) if (mesh.instanceColor) mesh.geometry = geometry
  }

  private detailOf({ beads, tube, box }: PieceInSpace): TubeDetail {
    // Small pieces stay fine at any distance, so the camera matters only above this count.
    if (beads.count <= maxFineBeads) return 'fine'
    const { x, y, z } = this.camera.position
    // The distance to the box along one axis, and 0 within it: for a box from 0 to 6, a camera at
    // 10 gives 4.
    const gap = (at: number, least: number, most: number) => Math.max(least - at, at - most, 0)
    const nearest = Math.hypot(
      gap(x, box.least.x, box.most.x),
      gap(y, box.least.y, box.most.y),
      gap(z, box.least.z, box.most.z),
    )
    // How many pixels one unit covers at distance 1. If that is 1000, a bead of 1.6 covers 8
    // pixels at distance 200 and stays plain, but 4 at distance 400 and loses its ends.
    const pixels = this.renderer.domElement.height / (2 * Math.tan(fieldOfView / 2))
    return (tube.diameter * pixels) / Math.max(nearest, 1) < distantBeadPixels ? 'distant' : 'plain'
  }

  private lightPiece({ box: { least, most }, ground }: PieceInSpace): void {
    const middle = new Vector3(least.x + most.x, least.y + most.y, least.z + most.z).divideScalar(2)
    // Slightly more than half the diagonal, so the whole box fits in any direction. A diagonal of
    // 100 gives 59.
    const reach = 0.56 * Math.hypot(most.x - least.x, most.y - least.y, most.z - least.z) + 3
    const below = middle.y - ground
    aimLight(this.keyLight, middle, this.towardsKeyLight, reach, below)
    aimLight(this.contactShadowLight, middle, new Vector3(0, 1, 0), reach, below)
    // Shown only for flat pieces: with a reach of 59, those less than 17.7 high.
    this.contactShadowLight.shadow.intensity = most.y - least.y < 0.3 * reach ? 1 : 0
    // Covers only the area in which the shadow of the key light is complete, including its blur. Further out, the
    // ground would shadow itself.
    const { x, y, z } = this.towardsKeyLight
    // Where the key light's ray through the middle meets the ground. Its direction is 4 : 5 : 4,
    // so a middle 50 above the ground moves the circle by −40 in x and z.
    this.ground.position.set(middle.x - (below * x) / y, ground, middle.z - (below * z) / y)
    this.ground.scale.set((0.9 * reach) / y, 0.9 * reach, 1)
    this.camera.far = Math.max(2000, 20 * reach)
    // Automatic updates are off, so without this the shadows of the previous piece would remain.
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

/** Moves the light with the piece, so that tall pieces are not lit from below. */
function aimLight(light: DirectionalLight, at: Vector3, from: Vector3, reach: number, below: number): void {
  // Seen from a slanting light, the ground extends far into the distance. The shadow range must contain all of it.
  const depth = 1.2 * reach + 2 * below + 5
  // Greater than `depth`, so the near plane at 1 still lies at least `depth` in front of the
  // middle. For a reach of 59 and 50 below, depth is 175.8, distance 176.8 and the far plane
  // 352.6.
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

function beadMesh(tube: BufferGeometry, material: Material, batch: BeadBatch): InstancedMesh {
  const mesh = instancedMesh(tube, material, batch.matrices)
  // Three floats per bead. Having this attribute is also what marks a mesh as glass for
  // `chooseDetail`.
  mesh.instanceColor = new InstancedBufferAttribute(batch.colours, 3)
  mesh.castShadow = true
  mesh.receiveShadow = true
  return mesh
}

function instancedMesh(tube: BufferGeometry, material: Material, matrices: Float32Array): InstancedMesh {
  // Created with room for no instances, because the finished matrices replace its own buffer on
  // the next line. `count` must then be set by hand, at 16 floats per matrix.
  const mesh = new InstancedMesh(tube, material, 0)
  mesh.instanceMatrix = new InstancedBufferAttribute(matrices, 16)
  mesh.count = matrices.length / 16
  mesh.frustumCulled = false
  return mesh
}
