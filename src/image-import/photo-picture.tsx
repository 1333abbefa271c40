/*
 * Draws the chosen part of an open photograph on a canvas that CSS stretches over its parent.
 */
import { useLayoutEffect, useRef } from 'react'
import { drawPart, type PhotoPart } from './image-editor/picture-transform'
import type { OpenPhoto } from './open-photo'

interface PhotoPictureProps {
  readonly photo: OpenPhoto
  readonly part: PhotoPart
}

/** Shows a part of a photograph, stretched to the size of the parent element. */
export function PhotoPicture({ photo, part }: PhotoPictureProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const { picture, size } = photo
    // The crop is measured in pixels of the full photograph, but the picture may be smaller. With
    // a picture 2000 wide for a photograph of 4000, a crop of 1000 needs 500 canvas pixels.
    const scale = picture.width / size.width
    canvas.current!.width = Math.max(1, Math.round(part.crop.width * scale))
    canvas.current!.height = Math.max(1, Math.round(part.crop.height * scale))
    drawPart(canvas.current!.getContext('2d')!, picture, size, part)
  }, [photo, part])
  return <canvas ref={canvas} aria-hidden style={{ display: 'block', width: '100%', height: '100%' }} />
}
