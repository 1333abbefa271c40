/*
 * Turns the stored bytes of the tracing image into a picture element and hands it, once loaded, to
 * the code that lays it out and handles its gestures. The outer component decides whether there is
 * anything to show. The inner one owns the object URL and the running layer, and gives both up
 * when the bytes change or it unmounts.
 */
import BrokenImage from '@mui/icons-material/BrokenImage'
import { useEffect, useRef, useState } from 'react'
import { log } from '../../platform/log'
import { useStore } from '../../ui/use-store'
import { tracingImageProvider } from '../state/tracing-image'
import { keepTracingImage } from '../state/tracing-image-session'
import styles from './tracing-image-layer.module.css'
import { showTracingImage } from './tracing-layer'

/** The tracing photograph, if there is one. */
export function TracingImageLayer() {
  // Runs here rather than in the inner component, so that it goes on while the photograph is
  // hidden.
  useEffect(keepTracingImage, [])
  const bytes = useStore(tracingImageProvider, ({ isVisible, imageBytes }) => (isVisible ? imageBytes : null))
  return bytes && <TracingImage bytes={bytes} />
}

function TracingImage({ bytes }: { readonly bytes: Uint8Array<ArrayBuffer> }) {
  const frame = useRef<HTMLDivElement>(null)
  const photo = useRef<HTMLImageElement>(null)
  const edge = useRef<HTMLDivElement>(null)
  const swatch = useRef<HTMLDivElement>(null)
  const opacity = useStore(tracingImageProvider, (tracing) => tracing.opacity)
  const isLocked = useStore(tracingImageProvider, (tracing) => tracing.isLocked)
  const [isBroken, setBroken] = useState(false)

  useEffect(() => {
    const address = URL.createObjectURL(new Blob([bytes]))
    const picture = photo.current!
    // Stays empty until the picture loads, since the effect may be cleaned up before that.
    let stop = () => {}
    picture.onload = () => {
      picture.hidden = false
      stop = showTracingImage({
        frame: frame.current!,
        photo: picture,
        edge: edge.current!,
        swatch: swatch.current!,
      })
    }
    picture.onerror = () => {
      log('❌ Error loading tracing image')
      setBroken(true)
    }
    picture.src = address
    return () => {
      // A load that finishes after this point would otherwise start a layer that nothing stops.
      picture.onload = null
      stop()
      URL.revokeObjectURL(address)
    }
  }, [bytes])

  return (
    <div
      ref={frame}
      dir="ltr"
      data-testid="tracing-image"
      className={styles.layer}
      style={{ opacity, pointerEvents: isLocked ? 'none' : 'auto' }}
    >
      <img ref={photo} alt="" hidden draggable={false} />
      <div ref={edge} className={styles.edge} hidden />
      <div ref={swatch} className={styles.swatch} hidden />
      {isBroken && <BrokenImage color="error" className={styles.broken} />}
    </div>
  )
}
