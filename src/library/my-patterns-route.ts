import { hasUnsavedWork } from '../editor/state/unsaved-work'
import { getPersonalDesigns } from './design-repository'

/** The route to the user's patterns: the editor if it has unsaved work or no design is stored, else the design list. */
export function myPatternsRoute(): 'home' | 'designPicker' {
  return hasUnsavedWork() || getPersonalDesigns().length === 0 ? 'home' : 'designPicker'
}
