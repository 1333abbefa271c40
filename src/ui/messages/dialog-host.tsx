import { Fragment, useEffect } from 'react'
import { appLocale } from '../language/language'
import { useLayer, watchBrowserBack } from '../layers'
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
    <>
      {dialogs.map((dialog) => (
        <Fragment key={dialog.id}>
          {dialog.view(dialog.close)}
          <DialogLayer />
        </Fragment>
      ))}
    </>
  )
}

function DialogLayer() {
  useLayer(pressEscape)
  return null
}

/** "Back" does to what lies on top what this key does: a dialog that asks first, or stays, does so here too. */
function pressEscape(): void {
  const top = [...document.querySelectorAll('.MuiModal-root')].at(-1)
  top?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }))
}
