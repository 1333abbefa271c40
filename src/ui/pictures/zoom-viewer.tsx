/*
 * Shows one picture in a full-screen dialog with a close button and optional actions. The view is
 * state of this component: `PanZoomView` receives it and hands back changes through `setView`, and
 * a double click resets it. The upper zoom limit depends on the picture's shape, which is known
 * only once the image has loaded.
 */
import Close from '@mui/icons-material/Close'
import { Box, IconButton } from '@mui/material'
import { type ReactNode, type SyntheticEvent, useState } from 'react'
import { translateKey } from '../language/language'
import { Dialog } from '../messages/dialog'
import { unmoved } from './pan-zoom'
import { PanZoomView } from './pan-zoom-view'

interface ZoomViewerProps {
  readonly address: string
  readonly alt: string
  readonly onClose: () => void
  /** Actions for the picture, at the lower edge. */
  readonly children?: ReactNode
}

/** A full-screen picture. It can be enlarged to three times the scale at which it fills the screen. */
export function ZoomViewer({ address, alt, onClose, children }: ZoomViewerProps) {
  const [view, setView] = useState(unmoved)
  // Stays 1 until the picture has loaded, so the limit is 3 until then.
  const [fillScale, setFillScale] = useState(1)
  // The element fills its box while `contain` fits the picture inside, so the client size is that
  // of the box. The smaller ratio is the scale at which the whole picture fits, the larger one
  // that at which it covers the box. A 1000 x 500 picture in a 400 x 800 box gives 0.4 and 1.6: it
  // covers the box at zoom 4 and may be enlarged to 12.
  const readSize = ({ currentTarget: picture }: SyntheticEvent<HTMLImageElement>) => {
    const across = picture.clientWidth / picture.naturalWidth
    const down = picture.clientHeight / picture.naturalHeight
    setFillScale(Math.max(across, down) / Math.min(across, down))
  }
  return (
    <Dialog
      fullScreen
      aria-label={alt}
      onClose={onClose}
      slotProps={{ paper: { sx: { background: '#000' } } }}
    >
      <PanZoomView view={view} onChange={setView} least={1} most={3 * fillScale}>
        <Box
          component="img"
          src={address}
          alt={alt}
          draggable={false}
          onLoad={readSize}
          onDoubleClick={() => setView(unmoved)}
          sx={{ width: '100%', height: '100%', objectFit: 'contain' }}
        />
      </PanZoomView>
      <IconButton
        autoFocus
        aria-label={translateKey('app.close')}
        onClick={onClose}
        sx={{
          position: 'absolute',
          top: 'calc(8px + env(safe-area-inset-top))',
          right: 8,
          background: 'rgb(0 0 0 / 0.5)',
          color: 'common.white',
          '&:hover': { background: 'rgb(0 0 0 / 0.7)' },
        }}
      >
        <Close sx={{ fontSize: 30 }} />
      </IconButton>
      {children && (
        <Box
          sx={{
            position: 'absolute',
            insetInline: 16,
            bottom: 'calc(16px + env(safe-area-inset-bottom))',
            display: 'flex',
            justifyContent: 'center',
            gap: 1,
          }}
        >
          {children}
        </Box>
      )}
    </Dialog>
  )
}
