/*
 * Lets the weaver pick a step in a dialog and moves the weaving session there only on
 * confirmation. The buttons, the slider and the start and end shortcuts all change one number held
 * inside the dialog, so trying out steps leaves the session alone. Indices count from 0 throughout
 * and become step numbers only where they are displayed.
 */
import Add from '@mui/icons-material/Add'
import FirstPage from '@mui/icons-material/FirstPage'
import LastPage from '@mui/icons-material/LastPage'
import Remove from '@mui/icons-material/Remove'
import { Box, Button, Slider } from '@mui/material'
import { type ReactNode, useState } from 'react'
import { clamp } from '../../basics/rounding'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { useHeldSteps } from '../../ui/controls/held-steps'
import { IconPress } from '../../ui/controls/icon-press'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../../ui/messages/dialogs'
import { jumpToStep } from './weaving-session'

/** Opens a dialog in which the weaver can go to any step. */
export const openJumpToStep = oneDialogAtATime(async () => {
  // Read once on opening: the dialog keeps this position and this number of steps for as long as
  // it is open.
  const { steps, currentStepIndex } = tutorialModeProvider.getState()
  const last = steps.length - 1
  const step = await openDialog<number>((close) => (
    <JumpToStepDialog current={clamp(currentStepIndex, 0, last)} last={last} onClose={close} />
  ))
  // Closing without a choice gives undefined. The comparison has to be this exact, since 0 is the
  // first step and a valid choice.
  if (step !== undefined) jumpToStep(step)
})

interface JumpToStepDialogProps {
  readonly current: number
  readonly last: number
  /**
   * Called with a step to confirm and without one to dismiss.
   */
  readonly onClose: (step?: number) => void
}

function JumpToStepDialog({ current, last, onClose }: JumpToStepDialogProps) {
  // `current` is only the starting value; a later change of the prop would not move the choice.
  const [step, setStep] = useState(current)
  // Starts from the latest state and not from the rendered one, so quick repeats add up even if
  // several fall between two renders. The clamp holds at the ends: with `last` 9, a step on from 9
  // stays at 9.
  const moveBy = (steps: number) => setStep((step) => clamp(step + steps, 0, last))
  // All labels add one: index 0 reads "Step 1", and with 42 steps `last` is 41 and reads "Step
  // 42". The slider itself works with indices, so its value goes into the state unchanged.
  return (
    <DialogFrame
      title="Jump to Step"
      width={480}
      hasCloseIcon
      hasCancel={false}
      onClose={() => onClose()}
      actions={
        <Button fullWidth variant="contained" size="large" onClick={() => onClose(step)}>
          Jump to Step
        </Button>
      }
    >
      <Box sx={numberStyles} aria-live="polite">
        <StepperButton icon={<Remove />} label="Step back" onStep={() => moveBy(-1)} />
        <b>Step {step + 1}</b>
        <StepperButton icon={<Add />} label="Step on" onStep={() => moveBy(1)} />
      </Box>
      <Box sx={{ paddingInline: '12px' }}>
        <Slider
          aria-label="Jump to Step"
          min={0}
          max={last}
          value={step}
          getAriaValueText={(step) => `Step ${step + 1}`}
          onChange={(_, step) => setStep(step as number)}
        />
        <Box sx={{ display: 'flex', justifyContent: 'space-between', color: 'text.secondary', fontSize: 13 }}>
          <span>Step 1</span>
          <span>Step {last + 1}</span>
        </Box>
      </Box>
      <Box sx={{ display: 'flex', gap: 1, '& > *': { flex: 1 } }}>
        <Button variant="outlined" startIcon={<FirstPage />} onClick={() => setStep(0)}>
          Start
        </Button>
        <Button variant="outlined" endIcon={<LastPage />} onClick={() => setStep(last)}>
          End
        </Button>
      </Box>
    </DialogFrame>
  )
}

/**
 * Tabular figures have equal widths, so the number does not jitter while it counts. The const
 * assertion keeps the literal types that `sx` expects.
 */
const numberStyles = {
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'space-between',
  padding: '8px',
  borderRadius: '12px',
  background: 'color-mix(in srgb, var(--primary-container) 50%, transparent)',
  color: 'primary.main',
  fontSize: 32,
  fontVariantNumeric: 'tabular-nums',
} as const

/** Calls `onStep` once per tap, and repeatedly while it is held. */
function StepperButton({ icon, label, onStep }: { icon: ReactNode; label: string; onStep: () => void }) {
  // Tap and repeat do the same here. Each button is a component of its own, so each has its own
  // hook state for the hold. The events are spread last and would win over an equally named prop
  // above.
  return (
    <IconPress
      icon={icon}
      label={label}
      hint=""
      style={{ width: 52, height: 52, background: 'var(--paper)', boxShadow: '0 1px 4px rgb(0 0 0 / 0.25)' }}
      {...useHeldSteps({ onTap: onStep, onRepeat: onStep }).events}
    />
  )
}
