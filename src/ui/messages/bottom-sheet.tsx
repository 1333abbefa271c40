/*
 * Shows a sheet at the lower edge that closes by its button, by its handle or through the Drawer.
 * The handle measures how far the pointer has moved since it was pressed and reports that to the
 * sheet, which shifts its paper element directly, without rendering again. On release the handle
 * either asks to close or moves the sheet back. The parent decides whether the sheet really goes
 * away.
 */
import CloseRounded from '@mui/icons-material/CloseRounded'
import { Box, IconButton } from '@mui/material'
import { type PointerEvent, type ReactNode, useRef } from 'react'
import { translateKey } from '../language/language'
import { Drawer } from './drawer'

interface BottomSheetProps {
  /** The id of the element that contains the title. */
  readonly labelledBy: string
  readonly maxWidth: number
  readonly onClose: () => void
  readonly children: ReactNode
}

/** A dialog that slides up from the lower edge. It also closes when its handle is pulled down. */
export function BottomSheet({ labelledBy, maxWidth, onClose, children }: BottomSheetProps) {
  const sheet = useRef<HTMLDivElement>(null)
  return (
    <Drawer
      anchor="bottom"
      onClose={onClose}
      slotProps={{
        paper: {
          ref: sheet,
          role: 'dialog',
          'aria-modal': true,
          'aria-labelledby': labelledBy,
          sx: {
            maxWidth,
            maxHeight: '90dvh',
            marginInline: 'auto',
            borderRadius: '24px 24px 0 0',
            backgroundImage: 'none',
          },
        },
      }}
    >
      <Handle onMove={(distance) => moveSheet(sheet.current!, distance)} onPulledDown={onClose} />
      <IconButton
        aria-label={translateKey('app.close')}
        onClick={onClose}
        sx={{ position: 'absolute', top: 2, right: 10, zIndex: 1 }}
      >
        <CloseRounded sx={{ fontSize: 20 }} />
      </IconButton>
      {children}
    </Drawer>
  )
}

/**
 * An upward pull gives a negative distance and clears the shift, so the sheet never rises above
 * its place. The CSS property translate is separate from transform, so the two add up instead of
 * overwriting each other.
 */
function moveSheet(sheet: HTMLElement, distance: number): void {
  sheet.style.translate = distance > 0 ? `0 ${distance}px` : ''
}

/** The distance in pixels after which a released sheet closes. */
const closingDistance = 80

interface HandleProps {
  /**
   * Gets the pixels since the press, negative when upwards. Zero puts the sheet back.
   */
  readonly onMove: (distance: number) => void
  readonly onPulledDown: () => void
}

function Handle({ onMove, onPulledDown }: HandleProps) {
  // The vertical position of the press, or null while nothing is pressed. A mouse that merely
  // passes over the handle thus yields distance 0.
  const start = useRef<number | null>(null)
  const distance = (event: PointerEvent) => (start.current === null ? 0 : event.clientY - start.current)
  const release = (event: PointerEvent) => {
    // Must be computed before start is cleared, or the distance would be 0. Pressed at 500 and
    // released at 590 gives 90 and closes; released at 580 gives exactly 80 and does not. A
    // cancelled gesture never closes.
    const pulledDown = event.type === 'pointerup' && distance(event) > closingDistance
    start.current = null
    // The shift is kept when closing, so that the sheet does not jump up first.
    if (pulledDown) onPulledDown()
    else onMove(0)
  }
  return (
    <Box
      onPointerDown={(event) => {
        // With the capture, moves and the release still arrive here after the pointer has left the
        // low handle.
        event.currentTarget.setPointerCapture(event.pointerId)
        start.current = event.clientY
      }}
      onPointerMove={(event) => onMove(distance(event))}
      onPointerUp={release}
      onPointerCancel={release}
      sx={{
        flexShrink: 0,
        display: 'grid',
        placeItems: 'center',
        height: 28,
        cursor: 'grab',
        touchAction: 'none',
        '&::before': {
          content: '""',
          width: 40,
          height: 4,
          borderRadius: '2px',
          background: (theme) => theme.palette.scheme.outlineVariant,
        },
      }}
    />
  )
}
