/*
 * Shows a number that is changed in steps of one within limits. The stepper does not store the
 * number: it reports the next one through `onChange`, and the parent has to pass it back as
 * `value` for the following step to count from it.
 */
import Add from '@mui/icons-material/Add'
import Remove from '@mui/icons-material/Remove'
import type { ReactNode } from 'react'
import { clamp } from '../basics/rounding'
import { useHeldSteps } from '../ui/controls/held-steps'
import { Press } from '../ui/controls/press'
import styles from './number-stepper.module.css'

interface NumberStepperProps {
  readonly label: string
  readonly value: number
  readonly least: number
  readonly most: number
  readonly onChange: (value: number) => void
}

/** A number between a minus and a plus button. Holding a button repeats its step. */
export function NumberStepper({ label, value, least, most, onChange }: NumberStepperProps) {
  const step = (by: number) => {
    // At a limit the clamped number equals the old one, and `onChange` is not called. A value
    // outside the limits is brought back to the nearest one.
    const next = clamp(value + by, least, most)
    if (next !== value) onChange(next)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset does not allow its label to be placed above it.
    <div role="group" aria-label={label} className={styles.stepper}>
      <span>{label}</span>
      <StepPress icon={<Remove />} label={`${label} −`} disabled={value <= least} onStep={() => step(-1)} />
      <output>{value}</output>
      <StepPress icon={<Add />} label={`${label} +`} disabled={value >= most} onStep={() => step(1)} />
    </div>
  )
}

interface StepPressProps {
  readonly icon: ReactNode
  readonly label: string
  readonly disabled: boolean
  readonly onStep: () => void
}

/**
 * A tap and each repeat while holding run the same step.
 */
function StepPress({ icon, label, disabled, onStep }: StepPressProps) {
  return (
    <Press
      aria-label={label}
      disabled={disabled}
      {...useHeldSteps({ onTap: onStep, onRepeat: onStep }).events}
    >
      {icon}
    </Press>
  )
}
