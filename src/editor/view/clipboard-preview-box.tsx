/*
 * Draws copied beads on a canvas whose CSS size follows the longer side, while its bitmap has the
 * screen's pixel density. An effect repaints it when the preview or the size changes.
 */
import { Box, type BoxProps } from '@mui/material'
import { useEffect, useRef } from 'react'
import { containRect } from '../../ui/pictures/contain-rect'
import { type ClipboardPreview, fitPreviewSize, paintClipboardPreview } from '../painters/clipboard-cells'

interface ClipboardPreviewBoxProps extends Pick<BoxProps, 'sx'> {
  readonly preview: ClipboardPreview
  /** Of the longer side, in pixels. */
  readonly maxExtent: number
  readonly background: string
  readonly border: string
}

/** Copied beads as a small picture. */
export function ClipboardPreviewBox({
  preview,
  maxExtent,
  background,
  border,
  sx,
}: ClipboardPreviewBoxProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = fitPreviewSize(preview, maxExtent)

  useEffect(() => {
    const picture = canvas.current!
    // Assigning the size clears the canvas and resets its transformation, so the translate and
    // scale below do not add up over repaints. At a pixel ratio of 2, a width of 40 gives 80
    // bitmap pixels.
    picture.width = width * devicePixelRatio
    picture.height = height * devicePixelRatio
    const context = picture.getContext('2d')!
    const place = containRect(preview.width, preview.height, picture)
    context.translate(place.left, place.top)
    context.scale(place.width / preview.width, place.height / preview.height)
    paintClipboardPreview(context, preview)
  }, [preview, width, height])

  return (
    <Box
      sx={[
        { background, border: `1px solid ${border}`, borderRadius: '4px', padding: '2px', lineHeight: 0 },
        ...(Array.isArray(sx) ? sx : [sx]),
      ]}
    >
      <canvas ref={canvas} aria-hidden style={{ width, height }} />
    </Box>
  )
}
