/*
 * Shows a round-the-clock main button that unfolds two choices, a dialog for a custom bead and the
 * colour picker. One boolean drives the shade, the choices and the button's expanded state. The
 * choices stay mounted while folded, but are inert, so they can't be clicked or focused.
 */
import Add from '@mui/icons-material/Add'
import EditNote from '@mui/icons-material/EditNote'
import Palette from '@mui/icons-material/PaletteOutlined'
import { type ReactNode, useRef, useState } from 'react'
import { showBeadColorPicker } from '../bead-picker/bead-colour-picker'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { useLayer } from '../ui/layers'
import styles from './add-menu.module.css'
import { showCustomBeadDialog } from './custom-bead-dialog'

/** The button with the two ways to add beads. */
export function AddMenu() {
  const [isOpen, setOpen] = useState(false)
  const main = useRef<HTMLButtonElement>(null)
  // Focus goes back to the main button, because the choice that held it becomes inert.
  const close = () => {
    setOpen(false)
    main.current?.focus()
  }
  useLayer(close, isOpen)
  const choice = (icon: ReactNode, label: string, open: () => Promise<unknown>) => (
    <Press
      className={styles.choice}
      onClick={() => {
        // Closing comes first, so the focus has already been returned when the new dialog opens
        // and can take it.
        close()
        void open()
      }}
    >
      {label}
      {icon}
    </Press>
  )
  return (
    <div
      role="toolbar"
      className={styles.menu}
      onKeyDown={(event) => event.key === 'Escape' && isOpen && close()}
    >
      {isOpen && <div className={styles.shade} role="presentation" onPointerDown={close} />}
      <div className={styles.choices} data-open={isOpen} inert={!isOpen}>
        {choice(<EditNote />, translateKey('inventory.add_custom_bead'), showCustomBeadDialog)}
        {choice(<Palette />, translateKey('inventory.add_from_picker'), showBeadColorPicker)}
      </div>
      <Press
        ref={main}
        className={styles.main}
        aria-label={translateKey('inventory.add_beads')}
        hint={translateKey('inventory.add_beads')}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <Add />
      </Press>
    </div>
  )
}
