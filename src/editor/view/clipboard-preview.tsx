/*
 * Turns clipboard content into a small canvas picture. The thumbnail builds the preview and
 * chooses its size and theme colours, and the box draws it on a canvas through a ref once React
 * has put the element in place.
 */
import { Box } from '@mui/material'
import { alpha, useTheme } from '@mui/material/styles'
import { useLayoutEffect, useMemo, useRef } from 'react'
import type { Size } from '../../basics/rect'
import { containRect } from '../../ui/pictures/contain-rect'
import {
  buildClipboardPreview,
  type ClipboardPreview,
  fitPreviewSize,
  paintClipboardPreview,
} from '../painters/clipboard-cells'
import type { ClipboardContent } from '../state/clipboard-content'

interface ClipboardPreviewThumbnailProps {
  readonly content: ClipboardContent
  readonly maxExtent?: number
}

/** A small picture of copied beads. Renders nothing when there are none. */
export function ClipboardPreviewThumbnail({ content, maxExtent = 28 }: ClipboardPreviewThumbnailProps) {
  const { surface, outline } = useTheme().palette.scheme
  const preview = useMemo(() => buildClipboardPreview(content), [content])
  if (!preview) return null
  return (
    <ClipboardPreviewBox
      preview={preview}
      displaySize={fitPreviewSize(preview, maxExtent)}
      background={alpha(surface, 0.86)}
      border={alpha(outline, 0.51)}
    />
  )
}

interface ClipboardPreviewBoxProps {
  readonly preview: ClipboardPreview
  readonly displaySize: Size
  readonly background: string
  readonly border: string
}

export function ClipboardPreviewBox({ preview, displaySize, background, border }: ClipboardPreviewBoxProps) {
  const picture = useRef<HTMLCanvasElement>(null)
  const { width, height } = displaySize
  // A layout effect runs before the browser shows the frame, so the canvas is not seen blank. It
  // depends on the two numbers, because displaySize can be a new object with equal values on every
  // render.
  useLayoutEffect(() => {
    const element = picture.current!
    // The bitmap counts device pixels, the style CSS pixels: 28 at a pixel ratio of 2 gives 56.
    // Assigning a size also clears the canvas and resets its transform, so this must come before
    // setTransform.
    element.width = width * devicePixelRatio
    element.height = height * devicePixelRatio
    // Measures the element itself, because it keeps whole pixels only: 28 at a ratio of 1.1 is
    // 30.8 and is stored as 30.
    const place = containRect(preview.width, preview.height, element)
    const scale = place.width / preview.width
    const canvas = element.getContext('2d')!
    canvas.setTransform(scale, 0, 0, scale, place.left, place.top)
    paintClipboardPreview(canvas, preview)
  }, [preview, width, height])

  return (
    <Box
      component="span"
      sx={{ display: 'inline-flex', flexShrink: 0, padding: '2px', borderRadius: '4px' }}
      style={{ background, border: `1px solid ${border}` }}
    >
      <canvas ref={picture} aria-hidden style={{ width, height }} />
    </Box>
  )
}
