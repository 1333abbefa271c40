import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { logError } from '../platform/log'
import type { Piece } from '../stitch/piece'
import { translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'
import { goToLocation, routeLocation } from '../ui/navigation'
import type { Insets } from './camera-pose'
import type { PieceView } from './piece-in-space'
import type { PieceViewer } from './piece-viewer'

/** The viewer adapts to a new size after this time without another change. */
const resizeDelayMs = 200

/**
 * Shows the piece in an element. Null until the viewer is ready. A browser without WebGL is redirected to the projected
 * preview.
 */
export function usePieceViewer(
  container: RefObject<HTMLElement | null>,
  piece: Piece,
  view: PieceView,
  measureInsets: () => Insets,
): PieceViewer | null {
  const [viewer, setViewer] = useState<PieceViewer | null>(null)
  /** Counts lost WebGL contexts. Phones take the context away from pages in the background. */
  const [lostContexts, setLostContexts] = useState(0)
  const start = useEffectEvent((started: PieceViewer) => started.start(view))
  const fitTo = useEffectEvent(
    ({ clientWidth: width, clientHeight: height }: HTMLElement, shown: PieceViewer) => {
      if (width > 0 && height > 0) shown.resize({ width, height }, measureInsets())
    },
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: a lost context needs a new canvas.
  useEffect(() => {
    // Stored, because the ref may be null when this effect is cleaned up.
    const element = container.current!
    const canvas = document.createElement('canvas')
    element.prepend(canvas)
    let isClosed = false
    let opened: PieceViewer | undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const sizes = new ResizeObserver(() => {
      clearTimeout(timer)
      timer = setTimeout(() => opened && fitTo(element, opened), resizeDelayMs)
    })
    canvas.addEventListener('webglcontextlost', () => {
      if (!isClosed) setLostContexts((count) => count + 1)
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
  }, [piece, container, lostContexts])

  useEffect(() => viewer?.show(view), [viewer, view])
  return viewer
}
