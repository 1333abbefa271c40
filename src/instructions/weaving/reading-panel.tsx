/*
 * Shows the position in the word chart and the controls that change how it is read. The controls
 * take no props from the panel: each reads the stores it needs and redraws from them. Switches
 * that only concern the display write to their own store, while the step size and the tubular
 * setting go through the weaving session. The kind of the open piece decides which buttons appear.
 */
import ArrowDropDown from '@mui/icons-material/ArrowDropDown'
import Article from '@mui/icons-material/ArticleOutlined'
import EditLocation from '@mui/icons-material/EditLocationAltOutlined'
import FormatTextdirectionLToR from '@mui/icons-material/FormatTextdirectionLToR'
import Grain from '@mui/icons-material/Grain'
import GridOff from '@mui/icons-material/GridOff'
import GridOn from '@mui/icons-material/GridOn'
import Panorama from '@mui/icons-material/PanoramaHorizontal'
import PanoramaSelected from '@mui/icons-material/PanoramaHorizontalSelect'
import Straighten from '@mui/icons-material/Straighten'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import { useEffect, useMemo } from 'react'
import { gridDividersShown } from '../../editor/state/display-switches'
import { customInstructionsForDesign } from '../../editor/state/instruction-recording'
import {
  classicReadingMode,
  pickupGrouping,
  tutorialModeProvider,
  wordChartTextSize,
} from '../../editor/state/tutorial-mode'
import { openPattern } from '../../editor/view/open-canvas'
import { keepScreenOn } from '../../platform/device/keep-screen-on'
import { pieceKind } from '../../stitch/piece'
import { StitchIcon } from '../../stitch/stitch-icons'
import { IconPress } from '../../ui/controls/icon-press'
import { classes, Press } from '../../ui/controls/press'
import { HorizontalWheelPicker } from '../../ui/controls/wheel-picker'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { pickupGroupingOffered } from '../word-chart/line-groups'
import { stepStyleOf } from '../word-chart/step-styles'
import { stepSizeUnit } from '../word-chart/word-chart'
import { CurrentStepCard } from './current-step-card'
import { openFullWordChart } from './full-word-chart'
import { openJumpToStep } from './jump-to-step'
import { openReadingMode } from './reading-mode-dialog'
import styles from './reading-panel.module.css'
import { openStepStyles } from './step-style-dialog'
import { openStringingChart } from './stringing-chart'
import { changeReading, toggleTubular } from './weaving-session'

/** Shows the current step, the progress and the reading settings during guided weaving. */
export function WordChartReadingPanel() {
  // The function itself is the effect, so a cleanup that it returns runs when the panel goes away.
  // The empty list keeps it from running again after each render.
  useEffect(keepScreenOn, [])
  return (
    <section className={styles.panel} aria-label={translateKey('toolbar.weaving')}>
      <div className={styles.head}>
        <StepCounter />
        <div className={styles.buttons}>
          <ReadingModeButton />
          <PickupGroupingButton />
          <TubularButton />
          <DividerButton />
          <ChartButton />
        </div>
      </div>
      <ProgressBar />
      <div className={styles.controls}>
        <StepStyleButton />
        <StepSizeWheel />
        <TextSizeWheel />
      </div>
      <CurrentStepCard />
    </section>
  )
}

/**
 * The stored index starts at 0, so index 0 of 12 steps reads "Step 1/12". With one step or none
 * there is nowhere to jump to, and the press gets no handler.
 */
function StepCounter() {
  const index = useStore(tutorialModeProvider, ({ currentStepIndex }) => currentStepIndex)
  const count = useStore(tutorialModeProvider, ({ steps }) => steps.length)
  return (
    <Press className={styles.counter} onClick={count > 1 ? openJumpToStep : undefined} aria-haspopup="dialog">
      Step {index + 1}/{count}
      <EditLocation />
    </Press>
  )
}

function ProgressBar() {
  // The current step counts as done, so the bar is full on the last step: index 4 of 20 gives 5 /
  // 20 = 0.25. Without steps the division would give infinity, hence the 0.
  const done = useStore(tutorialModeProvider, ({ currentStepIndex, steps }) =>
    steps.length > 0 ? (currentStepIndex + 1) / steps.length : 0,
  )
  return (
    <div className={styles.progress}>
      <div className={styles.done} style={{ transform: `scaleX(${done})` }} />
    </div>
  )
}

function DividerButton() {
  const isShown = useStore(gridDividersShown)
  return (
    <IconPress
      icon={isShown ? <GridOn /> : <GridOff />}
      label="Toggle 5x5 Dividers"
      aria-pressed={isShown}
      onClick={() => gridDividersShown.setState(!isShown)}
    />
  )
}

/** The open piece. It is cached per chart, because it does not change during weaving. */
const useOpenPiece = () => {
  // The steps serve only as the cache key; openPattern does not receive them. Code that swaps the
  // piece must also replace the steps array, or the controls here keep using the old piece.
  const steps = useStore(tutorialModeProvider, ({ steps }) => steps)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another piece always comes with a new chart.
  return useMemo(openPattern, [steps])
}

function ChartButton() {
  // A rope is strung before it is crocheted, so it gets the stringing chart in place of the full
  // word chart.
  const isRope = pieceKind(useOpenPiece()) === 'rope'
  return isRope ? (
    <IconPress icon={<Straighten />} label="Show Stringing Chart" onClick={openStringingChart} />
  ) : (
    <IconPress icon={<Article />} label="Show Full Word Chart" onClick={openFullWordChart} />
  )
}

function StepStyleButton() {
  // The style follows from the piece and the reading options together, so this button listens to
  // the whole store and not to a single field.
  const { name, icon } = stepStyleOf(useOpenPiece(), useStore(tutorialModeProvider))
  return (
    <Press className={styles.style} hint="Step Style" onClick={openStepStyles} aria-haspopup="dialog">
      <StitchIcon name={icon} />
      {/* The zero-width space lets a long name break after its slash. */}
      <span>{name.replace('/', '/\u200b')}</span>
      <ArrowDropDown />
    </Press>
  )
}

/**
 * The label and the icon name the mode in use, not the one that a press would bring. A press opens
 * the dialog and does not switch directly.
 */
function ReadingModeButton() {
  const isClassic = useStore(classicReadingMode)
  return (
    <IconPress
      icon={isClassic ? <FormatTextdirectionLToR /> : <SwapHoriz />}
      label={isClassic ? 'Classic Mode' : 'Orvane Visual Mode'}
      className={classes(isClassic && styles.on)}
      onClick={openReadingMode}
    />
  )
}

function PickupGroupingButton() {
  const isOn = useStore(pickupGrouping)
  // The hook inside the condition runs on every render, because nothing returns before it. An
  // early return placed above it would change the order of hooks, which React does not allow.
  if (!pickupGroupingOffered(useOpenPiece())) return null
  return (
    <IconPress
      icon={<Grain />}
      label={translateKey('word_chart.pickup_grouping')}
      aria-pressed={isOn}
      className={classes(isOn && styles.on)}
      onClick={() => pickupGrouping.setState(!isOn)}
    />
  )
}

function TubularButton() {
  const isOn = useStore(tutorialModeProvider, ({ isTubular }) => isTubular)
  const piece = useOpenPiece()
  // Only a flat peyote piece can be switched to tubular. The check stands after all hooks, so that
  // their order stays the same when the button is hidden.
  if (piece.style !== 'peyote' || pieceKind(piece) !== 'flat') return null
  return (
    <IconPress
      icon={isOn ? <PanoramaSelected /> : <Panorama />}
      label={`Tubular Peyote (${isOn ? 'ON' : 'OFF'})`}
      aria-pressed={isOn}
      className={classes(isOn && styles.on)}
      onClick={toggleTubular}
    />
  )
}

function StepSizeWheel() {
  // The stored size is a number of units, not of beads. With a unit of 2, the value 3 is labelled
  // "6", but 3 is what goes back to changeReading.
  const size = useStore(tutorialModeProvider, ({ stepSize }) => stepSize)
  const unit = stepSizeUnit(useOpenPiece(), customInstructionsForDesign())
  // One label for each value from 0 to 50, which must match the limits of the wheel below. The
  // value 0 stands for no limit and is shown as ∞.
  const labels = useMemo(
    () => new Map(Array.from({ length: 51 }, (_, value) => [value, value ? String(value * unit) : '∞'])),
    [unit],
  )
  // From a unit of 2 on, labels can have three digits (50 * 2 = 100), so the items get 36 instead
  // of 28 pixels.
  return (
    <HorizontalWheelPicker
      caption="Beads per Step"
      min={0}
      max={50}
      step={1}
      value={size}
      valueLabels={labels}
      thickness={32}
      itemExtent={unit < 2 ? 28 : 36}
      onChanged={(stepSize) => changeReading({ stepSize })}
    />
  )
}

function TextSizeWheel() {
  // The wheel writes straight to the text size store. Unlike the step size, this value does not
  // pass through changeReading.
  return (
    <HorizontalWheelPicker
      caption="Aa | Text Size"
      min={15}
      max={40}
      step={1}
      value={useStore(wordChartTextSize)}
      showAsInteger
      thickness={32}
      itemExtent={28}
      onChanged={(size) => wordChartTextSize.setState(size)}
    />
  )
}
