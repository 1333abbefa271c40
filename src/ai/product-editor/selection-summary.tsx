/*
 * Draws a bar that repeats the choices made so far as small pictures joined by plus signs. It
 * keeps no state and does not touch the editor: the choices come in as a prop, and presses go out
 * through two callbacks. The type and the edit button share one callback, the scene has its own,
 * and the hardware cannot be pressed.
 */
import Add from '@mui/icons-material/Add'
import Edit from '@mui/icons-material/Edit'
import type { ReactNode } from 'react'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { hardwareName, productTypeName, sceneName } from './choice-names'
import { HardwarePicture, ProductTypePicture } from './choice-pictures'
import { needsAccessorySelection, type ProductChoices } from './product-choices'
import { SceneDrawing } from './scene-drawing'
import styles from './selection-summary.module.css'

interface SelectionSummaryProps {
  readonly choices: ProductChoices
  readonly onBack: () => void
  /** Undefined on the scene page itself. */
  readonly onScene?: () => void
}

/** Shows the choices so far, with buttons that lead back. */
export function SelectionSummary({ choices, onBack, onScene }: SelectionSummaryProps) {
  // The hardware value is read for every type of piece, but its chip appears just for types that
  // need such a choice.
  const { productType, scene, hardware } = choices
  return (
    <div className={styles.bar}>
      <Chip name={productTypeName(productType)} onPress={onBack}>
        <ProductTypePicture type={productType} />
      </Chip>
      <Add />
      <Chip name={sceneName(scene)} onPress={onScene}>
        <SceneDrawing scene={scene} />
      </Chip>
      {needsAccessorySelection(productType) && (
        <>
          <Add />
          <Chip name={hardwareName(hardware)}>
            <HardwarePicture hardware={hardware} />
          </Chip>
        </>
      )}
      <Press className={styles.edit} onClick={onBack}>
        <Edit />
        {translateKey('general.edit')}
      </Press>
    </div>
  )
}

interface ChipProps {
  readonly name: string
  readonly onPress?: () => void
  readonly children: ReactNode
}

/**
 * With a handler the chip is a button. Without one it is a span with the image role, so a screen
 * reader still gets the name but no control that does nothing.
 */
const Chip = ({ name, onPress, children }: ChipProps) =>
  onPress ? (
    <Press aria-label={name} hint={name} onClick={onPress} className={styles.chip}>
      {children}
    </Press>
  ) : (
    <span role="img" aria-label={name} className={styles.chip}>
      {children}
    </span>
  )
