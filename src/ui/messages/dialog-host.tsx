/*
 * Draws each dialog in the store of open dialogs, handing every view its own close function.
 */
import { Fragment, useEffect } from 'react'
import { appLocale } from '../language/language'
import { useStore } from '../use-store'
import { openDialogs } from './dialogs'
import { dropRepeatedTaps } from './repeated-taps'

/** Renders the open dialogs, the newest on top. */
export function DialogHost() {
  // Only subscribes: translateKey reads the store without doing so.
  useStore(appLocale)
  const dialogs = useStore(openDialogs)
  useEffect(dropRepeatedTaps, [])
  return dialogs.map(({ id, view, close }) => <Fragment key={id}>{view(close)}</Fragment>)
}
