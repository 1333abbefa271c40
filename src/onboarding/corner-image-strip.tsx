import BrokenImage from '@mui/icons-material/BrokenImage'
import { type CSSProperties, useState } from 'react'
import { assetAddress } from '../platform/assets'

type Corner = 'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight'

interface EdgeImageStackProps {
  readonly images: readonly string[]
  readonly visibleCount: number
  /** Left and right are swapped in right-to-left languages. */
  readonly corner: Corner
  /** The size of a picture, as a CSS length. */
  readonly width: string
  readonly height: string
  /** How far each picture overlaps the one before it. */
  readonly overlap: number
  /** How far a visible picture extends into the page. */
  readonly peek: string
  readonly padding?: { readonly side: string; readonly edge: string }
  /** The index of the first visible picture. */
  readonly startIndex?: number
}

/** A column of pictures that slide in from the side of the screen. */
export function EdgeImageStack({
  images,
  visibleCount,
  corner,
  width,
  height,
  overlap,
  peek,
  padding = { side: '0px', edge: '0px' },
  startIndex = 0,
}: EdgeImageStackProps) {
  const shownCount = Math.min(Math.max(visibleCount, 0), images.length)
  const start = Math.min(startIndex, images.length - shownCount)
  const side = corner.endsWith('Left') ? 'insetInlineStart' : 'insetInlineEnd'
  const edge = corner.startsWith('top') ? 'top' : 'bottom'
  const outwards = corner.endsWith('Left') ? 1 : -1

  return images.map((image, index) => {
    const isVisible = index >= start && index < start + shownCount
    const offset = isVisible ? `min(${peek}, 100%) - 100%` : `-100% - ${padding.side}`
    return (
      <EdgeImage
        key={index}
        image={image}
        style={{
          position: 'absolute',
          [side]: padding.side,
          [edge]: `calc(${padding.edge} + (${height} - ${overlap}px) * ${index})`,
          width,
          height,
          transform: `translateX(calc((${offset}) * ${outwards} * var(--reading-direction)))`,
          transition: 'transform 1s cubic-bezier(0.215, 0.61, 0.355, 1)',
        }}
      />
    )
  })
}

function EdgeImage({ image, style }: { image: string; style: CSSProperties }) {
  const [missing, setMissing] = useState(false)
  if (missing) {
    return (
      <div style={{ ...style, display: 'grid', placeItems: 'center', background: 'rgb(158 158 158 / 0.3)' }}>
        <BrokenImage style={{ width: '50%', height: 'auto', color: 'rgb(255 255 255 / 0.7)' }} />
      </div>
    )
  }
  return (
    <div style={style}>
      <img
        src={assetAddress(image)}
        alt=""
        draggable={false}
        onError={() => setMissing(true)}
        style={{
          width: '100%',
          height: '100%',
          objectFit: 'cover',
          transform: 'scaleX(var(--reading-direction))',
        }}
      />
    </div>
  )
}
