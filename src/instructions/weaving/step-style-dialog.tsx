/*
 * Lets the weaver try out the ways to weave the open piece. Each choice goes to the weaving
 * session at once, and the dialog redraws from the store that holds the options, so the button at
 * the bottom only closes it. The place in the piece is taken once on opening and sent along with
 * each change; progress is saved once, after closing.
 */
import CheckCircle from '@mui/icons-material/CheckCircle'
import Tune from '@mui/icons-material/Tune'
import { Button } from '@mui/material'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { openPattern } from '../../editor/view/open-canvas'
import { type Piece, pieceKind } from '../../stitch/piece'
import { StitchIcon } from '../../stitch/stitch-icons'
import { CompactCheckboxRow } from '../../ui/controls/check-row'
import { classes, Press } from '../../ui/controls/press'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import type { ReadingOptions } from '../word-chart/reading-options'
import {
  readingSwitches,
  type StepStyleOption,
  stepStyleOf,
  stepStyleOptions,
} from '../word-chart/step-styles'
import styles from './choice-cards.module.css'
import { saveProgress } from './weaving-progress'
import { changeReading, currentPlace } from './weaving-session'

/** True when there is a choice to make before weaving starts. */
export function offersStepStyles(): boolean {
  const piece = openPattern()
  // A loom piece or a rope counts even when it has a single style.
  return stepStyleOptions(piece).length > 1 || piece.style === 'loom' || pieceKind(piece) === 'rope'
}

/**
 * Lets the weaver choose how the piece is woven. All changes use the bead that was current when the dialog opened, so
 * that trying out styles does not lose the position.
 */
export const openStepStyles = oneDialogAtATime(async () => {
  const piece = openPattern()
  // This must be read before the first change. If it were read anew after each one, a style whose
  // steps start at other beads could move the weaver a little further with each try.
  const place = currentPlace()
  // The dialog has no result. Waiting for it only tells when it has closed.
  await openDialog<never>((close) => (
    <StepStyleDialog piece={piece} onChange={(changes) => changeReading(changes, place)} onClose={close} />
  ))
  // Runs after closing, whichever way the dialog was closed, and not for each style that was
  // tried.
  saveProgress()
})

interface StepStyleDialogProps {
  readonly piece: Piece
  /**
   * Receives only the fields that change: a card sends the style and the tubular setting together,
   * a checkbox sends its single field.
   */
  readonly onChange: (changes: Partial<ReadingOptions>) => void
  readonly onClose: () => void
}

function StepStyleDialog({ piece, onChange, onClose }: StepStyleDialogProps) {
  // The options are read live, unlike the piece, so a choice shows up in the cards and checkboxes
  // while the dialog is open.
  const options = useStore(tutorialModeProvider)
  // The chosen card is found by comparing names, which are also the keys of the list. Two styles
  // of a piece must therefore not share a name.
  const current = stepStyleOf(piece, options)
  // An inverted switch shows the opposite of its field: a stored true with isInverted set gives
  // true !== true, so the box is empty. A click flips the stored value in both cases, so the
  // handler needs no special case.
  return (
    <DialogFrame
      title={
        <span style={{ display: 'flex', alignItems: 'center', gap: 12 }}>
          <Tune color="primary" />
          Step Style
        </span>
      }
      width={480}
      hasCancel={false}
      onClose={onClose}
      actions={
        <Button variant="contained" onClick={onClose}>
          {translateKey('app.apply')}
        </Button>
      }
    >
      <ScrollStrip arrows="fading" gap={12} fraction={0} least={152} most={152} seconds={0.22}>
        {stepStyleOptions(piece).map((option) => (
          <StyleCard
            key={option.name}
            option={option}
            isChosen={option.name === current.name}
            onChoose={() => onChange({ tutorialStyle: option.tutorialStyle, isTubular: option.isTubular })}
          />
        ))}
      </ScrollStrip>
      {readingSwitches(piece, current.tutorialStyle).map(({ field, label, isInverted = false }) => (
        <CompactCheckboxRow
          key={field}
          label={label}
          value={options[field] !== isInverted}
          onChanged={() => onChange({ [field]: !options[field] })}
        />
      ))}
    </DialogFrame>
  )
}

interface StyleCardProps {
  readonly option: StepStyleOption
  readonly isChosen: boolean
  readonly onChoose: () => void
}

function StyleCard({ option: { name, description, icon }, isChosen, onChoose }: StyleCardProps) {
  // The chosen card has no click handler, so pressing it again does not send the same options to
  // the session a second time.
  return (
    <Press
      aria-pressed={isChosen}
      className={classes(styles.card, styles.style, isChosen && styles.chosen)}
      onClick={isChosen ? undefined : onChoose}
    >
      <span className={styles.tile}>
        <StitchIcon name={icon} fontSize="inherit" />
      </span>
      <b>{name}</b>
      <small>{description}</small>
      {isChosen && <CheckCircle />}
    </Press>
  )
}
