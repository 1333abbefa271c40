/*
 * Shows a number with a button on either side that changes it by one per tap and repeatedly while
 * held. The value belongs to the parent: each step computes the next number from the last rendered
 * value and reports it through `onChange`. Refs carry the newest props into callbacks that outlive
 * a render, as a hold does.
 */
import Add from '@mui/icons-material/Add'
import Remove from '@mui/icons-material/Remove'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { clamp } from '../basics/rounding'
import { Press } from '../ui/controls/press'
import { holdToRepeat } from '../ui/controls/press-gestures'
import styles from './number-stepper.module.css'

interface NumberStepperProps {
  readonly label: string
  readonly value: number
  readonly least: number
  readonly most: number
  readonly onChange: (value: number) => void
}

/** A number between a minus and a plus. Holding them counts on. */
export function NumberStepper({ label, value, least, most, onChange }: NumberStepperProps) {
  const latest = useRef({ value, onChange })
  // Has no dependency list, so it runs after each render and the ref follows the value that the
  // parent passes back.
  useEffect(() => {
    latest.current = { value, onChange }
  })
  const step = (by: number) => {
    const now = latest.current
    const next = clamp(now.value + by, least, most)
    // At a limit nothing is reported: with `most` 10 and a value of 10, plus one is clamped to 10
    // again.
    if (next !== now.value) now.onChange(next)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset keeps its legend from standing above.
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

function StepPress({ icon, label, disabled, onStep }: StepPressProps) {
  const [isHeld, setHeld] = useState(false)
  // A ref and not state, since it only tells the click handler whether this hold has already
  // counted and needs no render.
  const hasRepeated = useRef(false)
  const latest = useRef(onStep)
  useEffect(() => {
    latest.current = onStep
  })
  useEffect(() => {
    if (!isHeld) return
    // The return value goes to React as the cleanup, which runs when the hold ends or the button
    // unmounts. The repeats call through the ref, as this effect does not run again for a new
    // `onStep`.
    return holdToRepeat(() => {
      hasRepeated.current = true
      latest.current()
    })
  }, [isHeld])
  // Leaves `hasRepeated` alone, because the click arrives after the pointer is up and still has to
  // read it.
  const release = () => setHeld(false)
  return (
    <Press
      aria-label={label}
      disabled={disabled}
      onPointerDown={() => {
        // Each new press starts afresh, or a tap after a long hold would be swallowed.
        hasRepeated.current = false
        setHeld(true)
      }}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onContextMenu={(event) => event.preventDefault()}
      // Letting go after a run of repeats is not one more step.
      onClick={() => hasRepeated.current || onStep()}
    >
      {icon}
    </Press>
  )
}
