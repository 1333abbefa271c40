import { type MouseEvent, type ReactNode, useEffect, useState } from 'react'
import { type PressActions, PressGesture } from './press-gestures'

interface SwatchPressListenerProps extends PressActions {
  /** Something that can have the focus, so that keys press it too. */
  readonly children: ReactNode
}

/** Hears taps and long presses on a colour swatch, and leaves scrolling to the strip that the swatch lies in. */
export function SwatchPressListener({ children, ...actions }: SwatchPressListenerProps) {
  const [gesture] = useState(() => new PressGesture())
  useEffect(() => () => gesture.cancel(), [gesture])

  // Keys and screen readers press without a pointer.
  const onClick = (event: MouseEvent) => event.detail === 0 && actions.onTap?.()
  // The other mouse button and the menu key do what a long press does.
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
