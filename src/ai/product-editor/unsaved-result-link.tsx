/*
 * Offers a way back to a finished result that was not saved, unless it belongs to this wizard.
 */
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { type ProductEditor, showUnsavedResult, unsavedResult } from './product-editor-state'
import styles from './wizard.module.css'

/** A link to the unsaved result of another wizard that was closed. */
export function UnsavedResultLink({ editor }: { readonly editor: ProductEditor }) {
  const source = useStore(unsavedResult)
  // Compares by identity: a wizard opened with this same source object shows no link to it.
  if (!source || source === editor.getState().openedWith) return null
  return (
    <Press className={styles.ready} onClick={showUnsavedResult}>
      {translateKey('ai_editor.ready')}
      <strong>{translateKey('ai_editor.look')}</strong>
    </Press>
  )
}
