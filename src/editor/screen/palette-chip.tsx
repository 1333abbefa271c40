/*
 * Draws one palette colour as a toggle button with a bead on it, and passes taps and long presses
 * to the parent. The empty bead colour stands for the eraser and gets an icon on white instead of
 * a mark. The chip keeps no state: whether it is current or pending comes in as props and reaches
 * the stylesheet through `data-mark`.
 */
import AutoFixNormal from '@mui/icons-material/AutoFixNormal'
import { useRef } from 'react'
import { type Argb, contrastColour, cssColour, isEmptyBeadColor } from '../../basics/argb'
import type { CodeBadge } from '../../colour/bead-labels'
import { FittedLabel } from '../../ui/controls/fitted-label'
import { flashHintOf } from '../../ui/controls/hints'
import { Press } from '../../ui/controls/press'
import { SwatchPressListener } from '../../ui/controls/swatch-press-listener'
import styles from './palette-chip.module.css'

interface PaletteChipProps {
  readonly colour: Argb
  /** The full name of the bead, shown briefly after a tap. */
  readonly label: string
  /** The text on the bead: its letter, its code or nothing. */
  readonly mark: string | CodeBadge | null
  /**
   * If `isPending` is true as well, `data-mark` says 'pending', while `aria-pressed` still follows
   * this flag.
   */
  readonly isCurrent: boolean
  /** True while the user chooses the second colour to swap or merge it with. */
  readonly isPending: boolean
  readonly onTap: () => void
  readonly onLongPress: () => void
}

/** A colour of the palette. */
export function PaletteChip(props: PaletteChipProps) {
  const { colour, label, mark, isCurrent, isPending, onTap, onLongPress } = props
  const isEraser = isEmptyBeadColor(colour)
  const chip = useRef<HTMLButtonElement>(null)
  // The parent handles the tap before the label is flashed. The ref is set by then, because only a
  // mounted button can be tapped.
  const tap = () => {
    onTap()
    flashHintOf(chip.current!)
  }
  return (
    <SwatchPressListener onTap={tap} onLongPress={onLongPress}>
      <Press
        ref={chip}
        hint={label}
        aria-label={label}
        aria-pressed={isCurrent}
        data-mark={isPending ? 'pending' : isCurrent ? 'current' : undefined}
        className={styles.chip}
      >
        <span
          className={styles.bead}
          style={{
            background: isEraser ? '#fff' : cssColour(colour),
            color: isEraser ? '#757575' : cssColour(contrastColour(colour, 0.18)),
          }}
        >
          {isEraser ? <AutoFixNormal /> : <BeadMark mark={mark} />}
        </span>
      </Press>
    </SwatchPressListener>
  )
}

function BeadMark({ mark }: { mark: PaletteChipProps['mark'] }) {
  if (mark === null) return null
  if (typeof mark === 'string') {
    return (
      <span className={styles.letter}>
        <FittedLabel text={mark} width={26} />
      </span>
    )
  }
  // Codes read from left to right in every language, so the prefix stays before the text. A
  // missing or empty prefix leaves out its span.
  return (
    <span dir="ltr" className={styles.code}>
      {mark.prefix && <span className={styles.maker}>{mark.prefix}</span>}
      <FittedLabel text={mark.text} width={27} />
    </span>
  )
}
