import { type MouseEvent, type ReactNode, useEffect, useState } from 'react'
import { type PressActions, PressGesture } from './press-gestures'

interface SwatchPressListenerProps extends PressActions {
  /** Must be focusable, so that it can be pressed by keyboard. */
  readonly children: ReactNode
}

/** Adds tap and long press to a colour swatch without blocking the scrolling of its strip. */
export function SwatchPressListener({ children, ...actions }: SwatchPressListenerProps) {
  const [gesture] = useState(() => new PressGesture())
  useEffect(() => () => gesture.cancel(), [gesture])

  // Keyboards and screen readers click without a pointer.
  const onClick = (event: MouseEvent) => event.detail === 0 && actions.onTap?.()
  // The secondary mouse button and the menu key act like a long press.
  const onContextMenu = (event: MouseEvent) => {
    event.preventDefault()
    if ((event.nativeEvent as PointerEvent).pointerType !== 'touch') actions.onLongPress()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the swatch inside is the control.
    // biome-ignore lint/a11y/useKeyWithClickEvents: its keys click.
    <span
      style={{ display: 'inline-flex', WebkitTouchCallout: 'none' }}
      onPointerDown={(event) => event.button === 0 && gesture.start(event, actions)}
      onPointerMove={(event) => gesture.move(event)}
      onPointerUp={() => gesture.end()}
      onPointerCancel={() => gesture.cancel()}
      onPointerLeave={() => gesture.cancel()}
      onTouchEnd={(event) => gesture.wasLong && event.preventDefault()}
      onClick={onClick}
      onContextMenu={onContextMenu}
    >
      {children}
    </span>
  )
}
