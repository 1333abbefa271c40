/*
 * Measures the 3-D view of a finished piece inside the page: how long it takes to build, what a
 * frame of it costs, and whether closed views give their graphics contexts back. Each exported
 * function gets its views from `openStudio`, which registers the bead colours before it makes the
 * piece, and disposes of them when the work is done. Building is timed on its own, without
 * drawing. Frames are timed by `timeOfFrame`, which also waits for the graphics card.
 */
import { Mesh, MeshBasicMaterial, PerspectiveCamera, PlaneGeometry, Scene, WebGLRenderer } from 'three'
import { registerBuiltInBeadColours } from '../src/colour/colour-database'
import { initialCameraPose, noInsets } from '../src/preview3d/camera-pose'
import { firstViewOf, pieceInSpace } from '../src/preview3d/piece-in-space'
import { Studio } from '../src/preview3d/studio'
import { pieceOf } from '../src/stitch/piece'
import { beadGrid } from './bead-grid'

const screen = { width: 412, height: 700 }

/**
 * For an even count this is the upper of the two middle values, so ten times give the sixth
 * smallest. An empty list gives undefined.
 */
const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]

async function openStudio(rows: number, columns: number) {
  await registerBuiltInBeadColours()
  const piece = pieceOf(beadGrid(rows, columns, 1), { style: 'peyote' })
  const view = { ...firstViewOf(piece), shape: 'circle' as const }
  const studio = new Studio(document.createElement('canvas'))
  const build = () => {
    const placed = pieceInSpace(piece, view)
    studio.show(placed)
    return placed
  }
  studio.resize({ ...screen, pixelRatio: 1, insets: noInsets })
  return {
    studio,
    build,
    // The camera pose is computed from the placed piece, so this builds first. Call it before
    // drawing.
    look: () => studio.placeCamera(initialCameraPose(build(), 'circle', screen, noInsets)),
  }
}

export async function buildPiece(rows: number, columns: number): Promise<number> {
  const { studio, build } = await openStudio(rows, columns)
  const times = Array.from({ length: 7 }, () => {
    const start = performance.now()
    build()
    return performance.now() - start
  })
  studio.dispose()
  return median(times)
}

/** The time of one frame of the piece, as a multiple of a frame with as many plain triangles. */
export async function turningCost(rows: number, columns: number): Promise<number> {
  const { studio, look } = await openStudio(rows, columns)
  look()
  const piece = await timeOfFrame(studio.renderer, () => studio.draw())
  const { triangles } = studio.renderer.info.render
  studio.dispose()

  const bare = new WebGLRenderer({ canvas: document.createElement('canvas'), antialias: true })
  bare.setSize(screen.width, screen.height)
  // A plane with `side` segments each way has 2 × side × side triangles, so 20,000 triangles give
  // a side of 100.
  const side = Math.round(Math.sqrt(triangles / 2))
  const scene = new Scene().add(new Mesh(new PlaneGeometry(1, 1, side, side), new MeshBasicMaterial()))
  const camera = new PerspectiveCamera(35, screen.width / screen.height)
  camera.position.z = 2
  const plain = await timeOfFrame(bare, () => bare.render(scene, camera))
  bare.dispose()
  // `dispose` frees the renderer's resources but leaves the context alive, and browsers allow only
  // a limited number of those.
  bare.forceContextLoss()
  return piece / plain
}

async function timeOfFrame({ getContext }: WebGLRenderer, draw: () => void): Promise<number> {
  const context = getContext()
  const times: number[] = []
  for (let frame = 0; frame < 12; frame++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    draw()
    // Reading a pixel waits until the frame is finished.
    context.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, new Uint8Array(4))
    times.push(performance.now() - start)
  }
  // The first two frames are dropped because shaders are compiled and buffers uploaded then, which
  // leaves ten.
  return median(times.slice(2))
}

/** Opens and closes views. Returns how many of their graphics contexts still exist. */
export async function openOften(times: number): Promise<number> {
  const contexts: (WebGLRenderingContext | WebGL2RenderingContext)[] = []
  for (let opening = 0; opening < times; opening++) {
    const { studio, look } = await openStudio(100, 25)
    look()
    studio.draw()
    contexts.push(studio.renderer.getContext())
    studio.dispose()
  }
  await new Promise((settled) => setTimeout(settled, 500))
  return contexts.filter((context) => !context.isContextLost()).length
}
