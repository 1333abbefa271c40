/*
 * Asks the weaver to pick one of two reading modes and hands the answer to the weaving session.
 * The current mode is read when the dialog opens, and pressing a card closes the dialog with a
 * boolean, so nothing changes while it is still open. Both cards use the same three sample beads:
 * the line of beads follows the order of the card's mode, and the small drawing below it is the
 * same in both.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import RadioButtonChecked from '@mui/icons-material/RadioButtonChecked'
import RadioButtonUnchecked from '@mui/icons-material/RadioButtonUnchecked'
import { cssColour } from '../../basics/argb'
import { classicReadingMode } from '../../editor/state/tutorial-mode'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import styles from './choice-cards.module.css'
import { Runs } from './step-line'
import { setClassicReadingMode } from './weaving-session'

export const openReadingMode = oneDialogAtATime(async () => {
  // The mode is read here once, to mark the card that is in use now. Pressing either card, even
  // the marked one, closes the dialog with its boolean.
  const isClassic = await openDialog<boolean>((close) => (
    <ReadingModeDialog isClassic={classicReadingMode.getState()} onClose={close} />
  ))
  // False is a real answer (the visual mode), so the result is compared with undefined. A plain
  // truth test would drop that choice.
  if (isClassic !== undefined) setClassicReadingMode(isClassic)
})

interface ReadingModeDialogProps {
  readonly isClassic: boolean
  /**
   * A card passes its own mode. A call without a value means that the weaver made no choice.
   */
  readonly onClose: (isClassic?: boolean) => void
}

function ReadingModeDialog({ isClassic, onClose }: ReadingModeDialogProps) {
  return (
    <DialogFrame title={translateKey('word_chart.reading_mode_title')} width={480} onClose={onClose}>
      {translateKey('word_chart.reading_mode_description')}
      <div className={styles.modes} role="radiogroup">
        {[true, false].map((mode) => (
          <ModeCard
            key={String(mode)}
            isClassic={mode}
            isChosen={mode === isClassic}
            onChoose={() => onClose(mode)}
          />
        ))}
      </div>
    </DialogFrame>
  )
}

/**
 * The order here is the one that the classic card shows. The visual card and the drawing turn it
 * round without changing this array.
 */
const beads = [
  { letter: 'A', count: 1, color: 0xffe53935 },
  { letter: 'B', count: 1, color: 0xff43a047 },
  { letter: 'C', count: 1, color: 0xff1e88e5 },
]

interface ModeCardProps {
  readonly isClassic: boolean
  readonly isChosen: boolean
  readonly onChoose: () => void
}

/** One of the two ways to write a leftward row, with three beads as an example. */
function ModeCard({ isClassic, isChosen, onChoose }: ModeCardProps) {
  // The stem of two translation keys, for example word_chart.classic_mode and
  // word_chart.classic_mode_subtitle. Renaming it breaks both texts.
  const name = isClassic ? 'classic_mode' : 'visual_mode'
  return (
    <Press
      role="radio"
      aria-checked={isChosen}
      className={classes(styles.card, styles.mode, isChosen && styles.chosen)}
      onClick={onChoose}
    >
      <span className={styles.title}>
        {isChosen ? <RadioButtonChecked /> : <RadioButtonUnchecked />}
        <span>
          {translateKey(`word_chart.${name}`)}
          <small>{translateKey(`word_chart.${name}_subtitle`)}</small>
        </span>
      </span>
      <span className={styles.example}>
        <span className={styles.chart}>
          {isClassic && <ArrowBack />}
          <Runs runs={isClassic ? beads : beads.toReversed()} />
          {!isClassic && <ArrowBack />}
        </span>
        {translateKey(isClassic ? 'word_chart.you_read_ltr' : 'word_chart.you_read_rtl')}
        <span className={styles.table}>
          <SmallPattern />
          <span className={styles.way}>
            <ArrowBack />
            <br />
            {translateKey('word_chart.weaving_direction')}
          </span>
        </span>
      </span>
    </Press>
  )
}

/** Four rows of four beads. Every second row is offset by half a bead. */
function SmallPattern() {
  // Four beads of 16 and the half-bead offset make 72 units, and four rows make 64. The view box
  // adds one unit on each side, so that the outer strokes are not cut off.
  return (
    <svg width={74} height={66} viewBox="-1 -1 74 66" aria-hidden>
      {Array.from({ length: 16 }, (_, index) => {
        // The index runs row by row: 6 gives row 1, column 2.
        const [row, column] = [Math.floor(index / 4), index % 4]
        // Only the second row is coloured, and it runs from right to left: columns 3, 2 and 1 get
        // A, B and C. Column 0 asks for beads[3], which is undefined, so that cell stays blank
        // like the other rows.
        const bead = row === 1 ? beads[3 - column] : undefined
        // Odd rows move 8 units to the right, so row 1, column 3 starts at 48 + 8 = 56.
        const x = column * 16 + (row % 2) * 8
        return (
          <g key={index}>
            <rect
              x={x}
              y={row * 16}
              width={16}
              height={16}
              fill={bead ? cssColour(bead.color) : 'var(--paper)'}
              stroke="var(--divider)"
            />
            {bead && (
              <text
                x={x + 8}
                y={row * 16 + 12}
                textAnchor="middle"
                fontSize={11}
                fontWeight={700}
                fill="#fff"
              >
                {bead.letter}
              </text>
            )}
          </g>
        )
      })}
    </svg>
  )
}
