/*
 * Shows the size of the piece with one wheel for the width and one for the height. Turning a wheel
 * writes the new side to the editor state and sets `sizeManual`, which brings up the reset button.
 * Reset puts back the size measured from the source picture and clears that mark, so the button
 * goes away again.
 */
import Restore from '@mui/icons-material/RestartAlt'
import Straighten from '@mui/icons-material/Straighten'
import { Press } from '../../ui/controls/press'
import { ValueWheelPicker } from '../../ui/controls/wheel-picker'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { changeChoices, type ProductEditor } from './product-editor-state'
import { formatSizeCm, measuredSize, productSizeLabel, roundSizeCm } from './product-size'
import styles from './prompt-notes-sheet.module.css'

/**
 * The wheel position 0 stands for an unknown side and is labelled `~` instead of a number.
 */
const unknown = new Map([[0, formatSizeCm(0)]])

/** The real size of the piece, as measured or as set by the user. */
export function ProductSizeCard({ editor }: { readonly editor: ProductEditor }) {
  const { choices, source } = useStore(editor)
  // A plain function that returns an element, not a component. A component defined in here would
  // be a new type on each render, and React would remount the wheels while they are being turned.
  const wheel = (side: 'widthCm' | 'heightCm', caption: string) => (
    <ValueWheelPicker
      caption={caption}
      min={0}
      max={100}
      step={0.5}
      height={104}
      valueLabels={unknown}
      value={choices[side]}
      onChanged={(size) => {
        // Compares with the current state rather than the value from the last render. A wheel that
        // merely reports the value already stored must not mark a measured size as set by hand.
        if (size !== editor.getState().choices[side])
          changeChoices(editor, { [side]: roundSizeCm(size), sizeManual: true })
      }}
    />
  )
  return (
    <section className={styles.size}>
      <h3>
        <Straighten />
        {translateKey('ai_editor.product_size')}
        {choices.sizeManual && (
          <Press className={styles.reset} onClick={() => changeChoices(editor, measuredSize(source))}>
            <Restore />
            {translateKey('ai_editor.reset_size')}
          </Press>
        )}
      </h3>
      <p>{productSizeLabel(choices)}</p>
      <div className={styles.wheels}>
        {wheel('widthCm', translateKey('ai_editor.width_cm'))}
        {wheel('heightCm', translateKey('ai_editor.height_cm'))}
      </div>
    </section>
  )
}
