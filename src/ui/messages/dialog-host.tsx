import { Fragment } from 'react'
import { useStore } from 'zustand'
import { openDialogs } from './dialogs'

/** Draws the open dialogs, the newest on top. */
export function DialogHost() {
  const dialogs = useStore(openDialogs)
  return dialogs.map((dialog) => <Fragment key={dialog.id}>{dialog.view(dialog.close)}</Fragment>)
}
