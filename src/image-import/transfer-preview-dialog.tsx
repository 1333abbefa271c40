/*
 * Connects the transfer of the tracing photograph with its dialogs and supplies the last one, a
 * preview of the finished beads. The transfer passes a grid to confirmResult and waits; only the
 * button answers true. The preview is painted with the layers of the editor on a canvas that is
 * fitted again whenever its size changes.
 */
import { Button } from '@mui/material'
import { useLayoutEffect, useRef } from 'react'
import type { Grid } from '../basics/grid'
import { createGridLayers } from '../editor/painters/grid-layers'
import type { GridPainterConfig } from '../editor/painters/grid-painter-config'
import { canvasGeometry } from '../editor/view/canvas-geometry'
import { shownGrid } from '../editor/view/open-canvas'
import { translateKey } from '../ui/language/language'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { showProgress } from './progress-dialog'
import { askTransferOptions } from './transfer-options-dialog'
import { transferImageToGrid } from './transfer-to-grid'

/** Gives the beads the colours of the tracing photograph, after the user has confirmed a preview. */
export const transferTracingImage = () =>
  transferImageToGrid({ askOptions: askTransferOptions, showProgress, confirmResult })

const confirmResult = (grid: Grid) =>
  openDialog<boolean>((close) => (
    <DialogFrame
      title={translateKey('image_transfer.preview_title')}
      width={900}
      onClose={close}
      actions={
        <Button variant="contained" onClick={() => close(true)}>
          {translateKey('image_transfer.apply_to_grid')}
        </Button>
      }
    >
      <ResultPicture grid={grid} />
    </DialogFrame>
  ))

/** The space around the beads for their outlines, in pixels. */
const margin = 2

/** Draws the open design with other beads, as the editor would show it. */
function ResultPicture({ grid }: { readonly grid: Grid }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current!
    // The grid and the display settings must follow the spread, because they replace those of the
    // open design.
    const shown: GridPainterConfig = {
      ...shownGrid(),
      grid,
      showsLegend: false,
      showsLetters: false,
      emptyCells: 'hidden',
    }
    const size = canvasGeometry(shown, shown.quarterTurns).shownSize
    const paint = () => {
      const { clientWidth: width, clientHeight: height } = element
      // The smaller ratio makes the whole design fit. A design of 400 × 100 in a canvas of 804 ×
      // 504 gets min(800 / 400, 500 / 100) = 2, with left 2 and top 152.
      const scale = Math.min((width - 2 * margin) / size.width, (height - 2 * margin) / size.height)
      // A canvas without room inside the margins, such as one not laid out yet, is skipped until
      // the next resize.
      if (scale <= 0) return
      layers.paint(element, {
        width,
        height,
        left: (width - size.width * scale) / 2,
        top: (height - size.height * scale) / 2,
        scale,
        pixelRatio: window.devicePixelRatio,
        isZooming: false,
      })
    }
    // May be declared after paint, which uses it, because paint first runs in a later frame or
    // observer call.
    const layers = createGridLayers(() => requestAnimationFrame(paint))
    layers.show(shown)
    const resizes = new ResizeObserver(paint)
    // Observing also reports the initial size, which causes a first painting without a resize.
    resizes.observe(element)
    return () => {
      resizes.disconnect()
      layers.close()
    }
  }, [grid])
  return (
    <canvas
      ref={canvas}
      role="img"
      aria-label={translateKey('image_transfer.tab_result')}
      style={{ display: 'block', width: '100%', height: 'min(60dvh, 100dvh - 216px)' }}
    />
  )
}
