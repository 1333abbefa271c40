/*
 * Draws the crop frame over a photograph and turns drags into new crop rectangles. The crop itself
 * belongs to the parent: a drag region reports how far the pointer moved, the geometry functions
 * make a rectangle from that and from the bounds, and onChange passes it up to come back as a
 * prop. One region moves the crop and the others, one for each handle, resize it, while the
 * picture beneath them is drawing alone and takes no pointer events.
 */
import { type PointerEvent, useRef, useState } from 'react'
import type { Point, Rect, Size } from '../../basics/rect'
import { type CropHandle, cropHandles, movedCrop, resizedCrop } from './crop-geometry'

interface CropFrameProps {
  /** The size of the editing area. */
  readonly area: Size
  /** The position of the photograph. */
  readonly bounds: Rect
  readonly crop: Rect
  /** The zoom factor of the view. Lines and handles are divided by it, so that they keep their size on the screen. */
  readonly scale: number
  readonly onChange: (crop: Rect) => void
  readonly onDragging: (isDragging: boolean) => void
}

const handleSize = 56
const minSide = 32

/** The frame around the part of a photograph that is kept. Its inside moves it, its corners and edges resize it. */
export function CropFrame({ area, bounds, crop, scale, onChange, onDragging }: CropFrameProps) {
  const [isDragging, setDragging] = useState(false)
  const drag = (isOn: boolean) => {
    setDragging(isOn)
    onDragging(isOn)
  }
  const isWhole = crop.width > bounds.width - 1 && crop.height > bounds.height - 1
  const regions = { scale, onDrag: drag }
  return (
    <>
      <CropPicture area={area} crop={crop} scale={scale} showsThirds={isDragging} />
      {/* A frame around the whole photograph cannot be moved: there, a finger moves the view. */}
      {!isWhole && (
        <DragRegion
          {...regions}
          place={crop}
          cursor="move"
          onMove={(by) => onChange(movedCrop(crop, by, bounds))}
        />
      )}
      {(Object.keys(cropHandles) as CropHandle[]).map((handle) => {
        // The values -1, 0 and 1 stand for the near edge, the middle and the far edge. With a left
        // of 100 and a width of 200, they put the centre of a handle at 100, 200 and 300.
        const [across, down] = cropHandles[handle]
        const size = handleSize / scale
        return (
          <DragRegion
            key={handle}
            {...regions}
            place={{
              left: crop.left + (crop.width * (across + 1)) / 2 - size / 2,
              top: crop.top + (crop.height * (down + 1)) / 2 - size / 2,
              width: size,
              height: size,
            }}
            cursor={down === 0 ? 'ew-resize' : across === 0 ? 'ns-resize' : cornerCursor(across * down)}
            onMove={(by) => onChange(resizedCrop(crop, handle, by, bounds, minSide / scale))}
          />
        )
      })}
    </>
  )
}

/**
 * Down counts as positive, so the top left corner (-1 times -1) and the bottom right one give 1
 * and share a cursor; the other two give -1.
 */
const cornerCursor = (slope: number) => (slope > 0 ? 'nwse-resize' : 'nesw-resize')

interface DragRegionProps {
  readonly place: Rect
  readonly cursor: string
  readonly scale: number
  readonly onDrag: (isOn: boolean) => void
  /** Called with the distance that the finger has moved since the last call. */
  readonly onMove: (by: Point) => void
}

function DragRegion({ place, cursor, scale, onDrag, onMove }: DragRegionProps) {
  // A ref, because a move must see the position stored by the previous one at once, without a
  // render in between. It is null when no drag is going on.
  const finger = useRef<{ readonly id: number; readonly at: Point } | null>(null)
  const end = () => {
    // A pointer up is followed by the loss of the capture, so this can run twice for one drag; the
    // check reports the end once.
    if (!finger.current) return
    finger.current = null
    onDrag(false)
  }
  const move = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (finger.current?.id !== pointerId) return
    const { at } = finger.current
    // Stored before the report, so that the next move counts from here and no distance is added
    // twice.
    finger.current = { id: pointerId, at: { x: clientX, y: clientY } }
    // Screen distances become units of the area: 30 pixels at scale 2 move the crop by 15.
    onMove({ x: (clientX - at.x) / scale, y: (clientY - at.y) / scale })
  }
  return (
    <div
      onPointerDown={(event) => {
        // Other mouse buttons and further fingers start no drag, so a second touch cannot replace
        // the first pointer.
        if (event.button !== 0 || !event.isPrimary) return
        event.currentTarget.setPointerCapture(event.pointerId)
        finger.current = { id: event.pointerId, at: { x: event.clientX, y: event.clientY } }
        onDrag(true)
      }}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={end}
      onLostPointerCapture={end}
      style={{ position: 'absolute', ...place, cursor, touchAction: 'none' }}
    />
  )
}

interface CropPictureProps {
  readonly area: Size
  readonly crop: Rect
  readonly scale: number
  readonly showsThirds: boolean
}

/**
 * The dark cover is one path of two rectangles, area and crop; with the even-odd rule the crop
 * stays uncovered.
 */
function CropPicture({ area, crop, scale, showsThirds }: CropPictureProps) {
  const { left, top, width, height } = crop
  const [right, bottom] = [left + width, top + height]
  const [middleX, middleY] = [left + width / 2, top + height / 2]
  const unit = 1 / scale
  const [mark, gap, bar] = [16 * unit, 2 * unit, 11 * unit]
  // A corner and the signed lengths of its two strokes, which run outwards from the frame: at the
  // top left, 16 to the left and 16 up at scale 1.
  const corners = [
    [left, top, -mark, -mark],
    [right, top, mark, -mark],
    [left, bottom, -mark, mark],
    [right, bottom, mark, mark],
  ]
  return (
    <svg
      aria-hidden
      width={area.width}
      height={area.height}
      fill="none"
      stroke="#fff"
      strokeWidth={2 * unit}
      style={{ position: 'absolute', inset: 0, pointerEvents: 'none' }}
    >
      <path
        d={`M0 0h${area.width}v${area.height}H0z M${left} ${top}h${width}v${height}h${-width}z`}
        fill="#000"
        fillOpacity={0.75}
        fillRule="evenodd"
        stroke="none"
      />
      {showsThirds && (
        <path
          d={[1 / 3, 2 / 3]
            .map(
              (part) => `M${left + part * width} ${top}v${height} M${left} ${top + part * height}h${width}`,
            )
            .join('')}
          strokeOpacity={0.7}
          strokeWidth={unit}
        />
      )}
      <path
        d={corners.map(([x, y, across, down]) => `M${x + across} ${y}H${x}V${y + down}`).join('')}
        strokeLinecap="square"
      />
      <path
        d={`M${middleX - bar} ${top - gap}h${2 * bar} M${middleX - bar} ${bottom + gap}h${2 * bar}
          M${left - gap} ${middleY - bar}v${2 * bar} M${right + gap} ${middleY - bar}v${2 * bar}`}
        strokeLinecap="round"
      />
      {corners.map(([x, y]) => (
        <circle key={`${x} ${y}`} cx={x} cy={y} r={2.5 * unit} fill="#fff" stroke="none" />
      ))}
    </svg>
  )
}
