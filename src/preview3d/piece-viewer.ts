import type { Vector3 } from 'three'
import { OrbitControls } from 'three/examples/jsm/controls/OrbitControls.js'
import type { Size } from '../basics/rect'
import type { Piece } from '../stitch/piece'
import { captureScene } from './capture-scene'
import { firstLook, fittingDistance, type Insets, noInsets, sizeSeenFrom, wholeLook } from './first-look'
import { type PieceInSpace, type PieceView, pieceInSpace } from './piece-in-space'
import { Studio, type StudioScreen } from './studio'

const sharpestPixels = 2
const square: Size = { width: 1024, height: 1024 }

/** A piece that is turned with a finger. Nothing is drawn while it lies still. */
export class PieceViewer {
  private readonly studio: Studio
  private readonly controls: OrbitControls
  private view: PieceView | undefined
  private placed: PieceInSpace | undefined
  private frame = 0
  private stage: 'starting' | 'shown' | 'over' = 'starting'

  /** Fails in a browser that cannot draw in space. */
  constructor(
    canvas: HTMLCanvasElement,
    private readonly piece: Piece,
  ) {
    this.studio = new Studio(canvas)
    this.controls = new OrbitControls(this.studio.camera, canvas)
    this.controls.enableDamping = true
    this.controls.addEventListener('change', this.askForFrame)
  }

  /** In a room of another size the piece is seen from where it was, and as whole as it was. */
  fit(size: Size, insets: Insets): void {
    const before = this.studio.screen
    this.studio.fit({ ...size, insets, pixelRatio: Math.min(devicePixelRatio, sharpestPixels) })
    if (this.placed) this.keepInSight(this.placed, before)
    this.askForFrame()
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

  /** Another shape is looked at as if for the first time. */
  show(view: PieceView): void {
    if (view === this.view) return
    const placed = pieceInSpace(this.piece, view)
    this.studio.show(placed)
    this.placed = placed
    if (view.shape !== this.view?.shape) {
      const { screen } = this.studio
      const { from, at } = firstLook(placed, view.shape, screen, screen.insets)
      this.studio.camera.position.copy(from)
      this.controls.target.copy(at)
    }
    this.view = view
    this.askForFrame()
  }

  /** Settles when everything is there for the first frame: until then the page stays free. */
  async start(view: PieceView): Promise<void> {
    this.show(view)
    await this.studio.prepare()
    if (this.stage === 'over') return
    this.stage = 'shown'
    this.askForFrame()
  }

  /** As the piece is seen now. */
  capture(): Promise<Uint8Array<ArrayBuffer>> {
    this.controls.update()
    return captureScene(this.studio)
  }

  /** The whole piece in a square, turned as it is now, and its size in centimetres. */
  async portrait(): Promise<{ picture: Uint8Array<ArrayBuffer>; sizeCm: Size }> {
    this.controls.update()
    const placed = this.placed!
    const look = wholeLook(placed, this.towardsEye(), square, noInsets)
    return { picture: await captureScene(this.studio, square, look), sizeCm: sizeSeenFrom(placed, look) }
  }

  private towardsEye(): Vector3 {
    return this.studio.camera.position.clone().sub(this.controls.target).normalize()
  }

  dispose(): void {
    this.stage = 'over'
    cancelAnimationFrame(this.frame)
    this.controls.dispose()
    this.studio.dispose()
  }

  private readonly askForFrame = () => {
    if (this.stage === 'shown') this.frame ||= requestAnimationFrame(this.draw)
  }

  private readonly draw = () => {
    this.frame = 0
    // Asks for the next frame by itself while the piece is still turning.
    this.controls.update()
    this.studio.draw()
  }
}
