/*
 * Shows a photograph in a dialog and hands back the chosen use with the crop, orientation and
 * view, so that the editor can open again as it was left. `ImageEditor` owns the part and the
 * view: its buttons change them directly, and `CropArea` gets them with their setters. The crop is
 * kept in pixels of the rotated photograph, apart from the view, so zooming does not change what
 * is cut out. `CropArea` converts it to screen pixels for the frame and back after a change.
 */
import Close from '@mui/icons-material/Close'
import CropFree from '@mui/icons-material/CropFree'
import FitScreen from '@mui/icons-material/FitScreen'
import Flip from '@mui/icons-material/Flip'
import RotateLeft from '@mui/icons-material/RotateLeft'
import RotateRight from '@mui/icons-material/RotateRight'
import ZoomIn from '@mui/icons-material/ZoomIn'
import ZoomOut from '@mui/icons-material/ZoomOut'
import { Button, DialogContentText } from '@mui/material'
import { type ReactNode, useId, useMemo, useState } from 'react'
import type { Rect, Size } from '../../basics/rect'
import { IconPress } from '../../ui/controls/icon-press'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { containRect } from '../../ui/pictures/contain-rect'
import { keptInFrame, type PanZoom, unmoved, zoomAbout } from '../../ui/pictures/pan-zoom'
import { PanZoomView } from '../../ui/pictures/pan-zoom-view'
import type { OpenPhoto } from '../open-photo'
import { PhotoPicture } from '../photo-picture'
import { useElementSize } from '../use-element-size'
import { CropFrame } from './crop-frame'
import styles from './image-editor.module.css'
import type { ImageEditorOptions, ImageEditorResult } from './image-editor-state'
import {
  type ImageTransformOp,
  type PhotoPart,
  rotatedSize,
  transformed,
  wholePhoto,
} from './picture-transform'

/**
 * Lets the user crop, mirror and rotate a photograph, and choose how to use it. Resolves to undefined when cancelled.
 */
export const openImageEditor = (options: ImageEditorOptions) =>
  openDialog<ImageEditorResult>((close) => <ImageEditor {...options} onClose={close} />)

/**
 * Shared by the zoom buttons and the gestures of `PanZoomView`, so that both stop at the same
 * scales.
 */
const zoomLimits = { least: 1, most: 8 }
/**
 * Space in screen pixels on each side of the photograph at scale 1. It is taken off the area
 * twice, then added once to the position.
 */
const margin = 32

function ImageEditor({
  photo,
  saved,
  canTransfer,
  onClose,
}: ImageEditorOptions & { readonly onClose: (result?: ImageEditorResult) => void }) {
  const titleId = useId()
  // The saved state only sets the first value. Without it, the crop is the whole photograph in its
  // original orientation.
  const [part, setPart] = useState(saved?.part ?? wholePhoto(photo.size))
  const [view, setView] = useState(saved?.view ?? unmoved)
  const [area, measure] = useElementSize()
  const finish = (choice: ImageEditorResult['choice']) => onClose({ choice, state: { part, view } })
  // Starts again with a whole crop, because the old one is in pixels of the previous orientation.
  // After a quarter turn, a 4000 × 3000 photograph is 3000 × 4000, and the old crop could reach
  // outside it. The view is reset for the new shape too.
  const transform = (operation: ImageTransformOp) => {
    setPart(wholePhoto(photo.size, transformed(part.orientation, operation)))
    setView(unmoved)
  }
  // Zooms about the middle of the canvas, as a button has no finger position to zoom about. The
  // factors 1.4 and 1 / 1.4 undo each other between the limits. `keptInFrame` comes last, because
  // zooming out can leave the view shifted too far for the new scale.
  const zoom = (factor: number) => {
    const middle = { x: area.width / 2, y: area.height / 2 }
    setView(keptInFrame(zoomAbout(view, middle, factor, zoomLimits), area))
  }
  return (
    <Dialog
      aria-labelledby={titleId}
      onClose={() => onClose()}
      ignoresBackdropTap
      slotProps={{ paper: { className: styles.paper } }}
    >
      <header className={styles.bar}>
        <IconPress
          icon={<Close />}
          label={translateKey('image_editor.cancel_tooltip')}
          onClick={() => onClose()}
        />
        <h1 id={titleId}>{translateKey('image_editor.title')}</h1>
        <IconPress
          icon={<FitScreen />}
          label={translateKey('image_editor.fit_screen_tooltip')}
          onClick={() => setView(unmoved)}
        />
        <IconPress
          icon={<CropFree />}
          label={translateKey('image_editor.reset_crop_tooltip')}
          onClick={() => {
            // Only the crop is reset here; mirroring and rotation stay.
            setPart(wholePhoto(photo.size, part.orientation))
            setView(unmoved)
          }}
        />
      </header>
      <div className={styles.panel}>
        <div className={styles.zoom}>
          <IconPress icon={<ZoomOut />} label="Zoom out" onClick={() => zoom(1 / 1.4)} />
          <IconPress icon={<FitScreen />} label="Reset zoom" onClick={() => setView(unmoved)} />
          <IconPress icon={<ZoomIn />} label="Zoom in" onClick={() => zoom(1.4)} />
        </div>
        <div ref={measure} className={styles.canvas}>
          <CropArea photo={photo} part={part} onPart={setPart} view={view} onView={setView} area={area} />
        </div>
        <div className={styles.tools}>
          <Tool icon={<Flip />} name="flip_h" onClick={() => transform('horizontal')} />
          <Tool
            icon={<Flip style={{ rotate: '90deg' }} />}
            name="flip_v"
            onClick={() => transform('vertical')}
          />
          <Tool icon={<RotateLeft />} name="rotate_ccw" onClick={() => transform('rotateCcw')} />
          <Tool icon={<RotateRight />} name="rotate_cw" onClick={() => transform('rotateCw')} />
        </div>
      </div>
      <footer className={styles.actions}>
        <Button variant="outlined" onClick={() => finish('useAsTracing')}>
          {translateKey('image_editor.manual_tracing')}
        </Button>
        <Button
          variant="contained"
          className={classes(!canTransfer && styles.unsupported)}
          onClick={() => (canTransfer ? finish('autoTransfer') : showUnsupportedLayout())}
        >
          {translateKey('image_editor.auto_transfer')}
        </Button>
      </footer>
    </Dialog>
  )
}

interface ToolProps {
  readonly icon: ReactNode
  /**
   * Also the last part of the translation key, so a new name needs a text under `image_editor`.
   */
  readonly name: 'flip_h' | 'flip_v' | 'rotate_ccw' | 'rotate_cw'
  readonly onClick: () => void
}

function Tool({ icon, name, onClick }: ToolProps) {
  return (
    <Press className={styles.tool} onClick={onClick}>
      {icon}
      {translateKey(`image_editor.${name}`)}
    </Press>
  )
}

interface CropAreaProps {
  readonly photo: OpenPhoto
  readonly part: PhotoPart
  readonly onPart: (part: PhotoPart) => void
  readonly view: PanZoom
  readonly onView: (view: PanZoom) => void
  /**
   * Size of the canvas as measured by `ImageEditor`, which needs it for its zoom buttons as well.
   */
  readonly area: Size
}

/** The photograph with its crop frame. Two fingers zoom; one finger moves the frame or the view. */
function CropArea({ photo, part, onPart, view, onView, area }: CropAreaProps) {
  // True while the crop frame is dragged. Panning is then off, or the same finger would move the
  // view along with the frame.
  const [isDragging, setDragging] = useState(false)
  const { orientation, crop } = part
  // Stays the same object while only the crop changes, so dragging the frame does not give
  // `PhotoPicture` a new part. The picture always shows the whole photograph, with the frame on
  // top.
  const whole = useMemo(() => wholePhoto(photo.size, orientation), [photo, orientation])
  const size = rotatedSize(photo.size, orientation)
  const fitted = containRect(size.width, size.height, {
    width: Math.max(0, area.width - 2 * margin),
    height: Math.max(0, area.height - 2 * margin),
  })
  // There is no room before the canvas is measured, or when it is narrower than its margins. A
  // scale of 0 would make `saveCrop` divide by zero. The hooks have to stay above this return,
  // because React needs them in the same order each time.
  if (fitted.width === 0) return null
  const shown = { ...fitted, left: fitted.left + margin, top: fitted.top + margin }
  // Screen pixels for each pixel of the photograph, before the zoom of the view. In an area of 864
  // × 664, a 4000 × 3000 photograph gets 800 × 600, so the scale is 0.2 and a crop that starts at
  // 1000 is shown at 32 + 200 = 232.
  const scale = shown.width / size.width
  const onScreen: Rect = {
    left: shown.left + crop.left * scale,
    top: shown.top + crop.top * scale,
    width: crop.width * scale,
    height: crop.height * scale,
  }
  // Reverses `onScreen`: 232 on the screen becomes (232 − 32) / 0.2 = 1000 again. The result is
  // not rounded; `pixelCrop` does that when whole pixels are needed.
  const saveCrop = ({ left, top, width, height }: Rect) =>
    onPart({
      orientation,
      crop: {
        left: (left - shown.left) / scale,
        top: (top - shown.top) / scale,
        width: width / scale,
        height: height / scale,
      },
    })
  return (
    <PanZoomView view={view} onChange={onView} {...zoomLimits} panEnabled={!isDragging}>
      <div style={{ position: 'absolute', ...shown }}>
        <PhotoPicture photo={photo} part={whole} />
      </div>
      <CropFrame
        area={area}
        bounds={shown}
        crop={onScreen}
        scale={view.scale}
        onChange={saveCrop}
        onDragging={setDragging}
      />
    </PanZoomView>
  )
}

/** Explains that only rectangular pieces can be made from a photograph. Others can still be traced. */
export const showUnsupportedLayout = () =>
  openDialog<void>((close) => (
    <DialogFrame
      title={translateKey('image_pattern_import.unsupported_title')}
      width={480}
      hasCancel={false}
      onClose={close}
      actions={
        <Button variant="contained" onClick={() => close()}>
          OK
        </Button>
      }
    >
      <DialogContentText>{translateKey('image_pattern_import.unsupported_message')}</DialogContentText>
    </DialogFrame>
  ))
