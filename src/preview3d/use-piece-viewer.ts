import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { logError } from '../platform/log'
import type { Piece } from '../stitch/piece'
import { translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'
import { goToLocation, routeLocation } from '../ui/navigation'
import type { Insets } from './first-look'
import type { PieceView } from './piece-in-space'
import type { PieceViewer } from './piece-viewer'

/** A size counts once it has been still for so long. */
const stillMs = 200

/**
 * Shows the piece within an element. Null until it is there. A browser that cannot draw in space gets the projected
 * preview instead.
 */
export function usePieceViewer(
  room: RefObject<HTMLElement | null>,
  piece: Piece,
  view: PieceView,
  measureInsets: () => Insets,
): PieceViewer | null {
  const [viewer, setViewer] = useState<PieceViewer | null>(null)
  /** Phones take the graphics card away from pages that were in the background. */
  const [contexts, setContexts] = useState(0)
  const start = useEffectEvent((started: PieceViewer) => started.start(view))
  const fitTo = useEffectEvent(
    ({ clientWidth: width, clientHeight: height }: HTMLElement, shown: PieceViewer) => {
      if (width > 0 && height > 0) shown.fit({ width, height }, measureInsets())
    },
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: a lost context needs a new canvas.
  useEffect(() => {
    // Kept: when the user leaves, the page lets go of it before this effect ends.
    const element = room.current!
    const canvas = document.createElement('canvas')
    element.prepend(canvas)
    let isClosed = false
    let opened: PieceViewer | undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const sizes = new ResizeObserver(() => {
      clearTimeout(timer)
      timer = setTimeout(() => opened && fitTo(element, opened), stillMs)
    })
    canvas.addEventListener('webglcontextlost', () => {
      if (!isClosed) setContexts((count) => count + 1)
    })

    async function open() {
      const [{ PieceViewer }] = await Promise.all([import('./piece-viewer'), registerBuiltInBeadColours()])
      if (isClosed) return
      opened = new PieceViewer(canvas, piece)
      fitTo(element, opened)
      await start(opened)
      if (isClosed) return
      sizes.observe(element)
      setViewer(opened)
    }
    open().catch((error) => {
      logError('The 3-D view cannot start: ', error)
      if (isClosed) return
      showMessage(translateKey('viewer_3d.impossible'), { seconds: 5 })
      goToLocation(routeLocation('preview3d'))
    })

    return () => {
      isClosed = true
      clearTimeout(timer)
      sizes.disconnect()
      opened?.dispose()
      canvas.remove()
      setViewer(null)
    }
  }, [piece, room, contexts])

  useEffect(() => viewer?.show(view), [viewer, view])
  return viewer
}
