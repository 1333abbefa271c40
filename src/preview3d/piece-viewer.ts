import type { Vector3 } from 'three'
import { OrbitControls } from 'three/examples/jsm/controls/OrbitControls.js'
import type { Size } from '../basics/rect'
import type { Piece } from '../stitch/piece'
import {
  fittedCameraPose,
  fittingDistance,
  type Insets,
  initialCameraPose,
  noInsets,
  sizeSeenFrom,
} from './camera-pose'
import { captureScene } from './capture-scene'
import { type PieceInSpace, type PieceView, pieceInSpace } from './piece-in-space'
import { Studio, type StudioScreen } from './studio'

const maxPixelRatio = 2
const square: Size = { width: 1024, height: 1024 }

/** A piece that the user can rotate. It only renders when something changes. */
export class PieceViewer {
  private readonly studio: Studio
  private readonly controls: OrbitControls
  private view: PieceView | undefined
  private placed: PieceInSpace | undefined
  private frame = 0
  private stage: 'starting' | 'shown' | 'disposed' = 'starting'

  /** Throws in a browser without WebGL. */
  constructor(
    canvas: HTMLCanvasElement,
    private readonly piece: Piece,
  ) {
    this.studio = new Studio(canvas)
    this.controls = new OrbitControls(this.studio.camera, canvas)
    this.controls.enableDamping = true
    this.controls.addEventListener('change', this.requestFrame)
  }

  /** Adapts to a new size. The direction of the camera stays the same, and its distance changes with the free area. */
  resize(size: Size, insets: Insets): void {
    const before = this.studio.screen
    this.studio.resize({ ...size, insets, pixelRatio: Math.min(devicePixelRatio, maxPixelRatio) })
    if (this.placed) this.keepInSight(this.placed, before)
    this.requestFrame()
  }

  private keepInSight(placed: PieceInSpace, before: StudioScreen): void {
    const { camera, screen } = this.studio
    const { target } = this.controls
    const fromTarget = camera.position.clone().sub(target)
    const [farNow, farBefore] = [screen, before].map((room) =>
      fittingDistance(placed, fromTarget.clone().normalize(), room, room.insets),
    )
    camera.position.copy(target).addScaledVector(fromTarget, farNow / farBefore)
  }

  /** Resets the camera when the shape changes. */
  show(view: PieceView): void {
    if (view === this.view) return
    const placed = pieceInSpace(this.piece, view)
    this.studio.show(placed)
    this.placed = placed
    if (view.shape !== this.view?.shape) {
      const { screen } = this.studio
      const { from, at } = initialCameraPose(placed, view.shape, screen, screen.insets)
      this.studio.camera.position.copy(from)
      this.controls.target.copy(at)
    }
    this.view = view
    this.requestFrame()
  }

  /** Resolves when the first frame can be rendered. The page is not blocked in the meantime. */
  async start(view: PieceView): Promise<void> {
    this.show(view)
    await this.studio.prepare()
    if (this.stage === 'disposed') return
    this.stage = 'shown'
    this.requestFrame()
  }

  /** A picture of the current view. */
  capture(): Promise<Uint8Array<ArrayBuffer>> {
    this.controls.update()
    return captureScene(this.studio)
  }

  /** A square picture of the whole piece from the current direction, and the size of the piece in centimetres. */
  async captureWholePiece(): Promise<{ picture: Uint8Array<ArrayBuffer>; sizeCm: Size }> {
    this.controls.update()
    const placed = this.placed!
    const pose = fittedCameraPose(placed, this.towardsEye(), square, noInsets)
    return { picture: await captureScene(this.studio, square, pose), sizeCm: sizeSeenFrom(placed, pose) }
  }

  private towardsEye(): Vector3 {
    return this.studio.camera.position.clone().sub(this.controls.target).normalize()
  }

  dispose(): void {
    this.stage = 'disposed'
    cancelAnimationFrame(this.frame)
    this.controls.dispose()
    this.studio.dispose()
  }

  private readonly requestFrame = () => {
    if (this.stage === 'shown') this.frame ||= requestAnimationFrame(this.draw)
  }

  private readonly draw = () => {
    this.frame = 0
    // Fires a "change" event while the piece is still rotating, which requests the next frame.
    this.controls.update()
    this.studio.draw()
  }
}
