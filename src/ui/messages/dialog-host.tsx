import { Fragment, type KeyboardEvent, useEffect, useState } from 'react'
import { appLocale } from '../language/language'
import { watchBrowserBack } from '../navigation'
import { useStore } from '../use-store'
import { closeAllDialogs, openDialogs } from './dialogs'
import { dropRepeatedTaps } from './impatient-taps'

/** Draws the open dialogs, the newest on top. */
export function DialogHost() {
  useStore(appLocale)
  const dialogs = useStore(openDialogs)
  // A dialog belongs to the page that it was opened on.
  useEffect(() => watchBrowserBack(closeAllDialogs), [])
  useEffect(dropRepeatedTaps, [])
  return (
    <div onKeyDownCapture={keepFromBrowser}>
      {dialogs.map((dialog) => (
        <Fragment key={dialog.id}>
          {dialog.view(dialog.close)}
          <BackGesture />
        </Fragment>
      ))}
    </div>
  )
}

/** The dialog itself closes at this key. The browser would then close the next one below as well. */
function keepFromBrowser(event: KeyboardEvent) {
  if (event.key === 'Escape') event.preventDefault()
}

/** Where the browser lets us, the device's "back" does to the topmost dialog what the Escape key does. */
function BackGesture() {
  const [gestures, setGestures] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a watcher hears one gesture; a dialog that stays needs the next.
  useEffect(() => {
    if (!('CloseWatcher' in window)) return
    const watcher = new CloseWatcher()
    watcher.onclose = () => {
      const pressed = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true })
      document.activeElement?.dispatchEvent(pressed)
      setGestures((count) => count + 1)
    }
    return () => watcher.destroy()
  }, [gestures])
  return null
}
