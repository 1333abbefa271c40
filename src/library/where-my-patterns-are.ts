import { hasUnsavedWork } from '../editor/state/unsaved-work'
import { getPersonalDesigns } from './design-repository'

/** The editor, while a pattern waits there that is stored nowhere else, or where there is none yet; else the list. */
export function whereMyPatternsAre(): 'home' | 'designPicker' {
  return hasUnsavedWork() || getPersonalDesigns().length === 0 ? 'home' : 'designPicker'
}
