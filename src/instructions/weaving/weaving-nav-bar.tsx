import ExpandLess from '@mui/icons-material/ExpandLess'
import ExpandMore from '@mui/icons-material/ExpandMore'
import { useRef } from 'react'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { HoldRepeatStepButton } from '../../ui/controls/hold-repeat-button'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import styles from './reading-panel.module.css'
import { openTutorialComplete } from './tutorial-complete-dialog'
import { stepBackward, stepForward } from './weaving-session'

/** A second touch within this time is ignored, because a knuckle bounces. In milliseconds. */
const bounceMs = 150

const buttonStyle = {
  iconColor: 'var(--text)',
  disabledIconColor: 'var(--divider)',
  borderColor: 'var(--outline)',
  cornerRadius: 12,
}

/** Buttons for one step back and one step forward, large enough for a knuckle. */
export function GuidedWeavingNavBar() {
  const isFirst = useStore(tutorialModeProvider, ({ currentStepIndex }) => currentStepIndex < 1)
  const isLast = useStore(
    tutorialModeProvider,
    ({ currentStepIndex, steps }) => currentStepIndex >= steps.length - 1,
  )
  const lastTap = useRef(-bounceMs)
  // Only an accepted tap restarts the timer. Otherwise, fast taps would never get past the first step.
  const ignoreBounces = (run: () => unknown) => () => {
    const now = performance.now()
    if (now - lastTap.current < bounceMs) return
    lastTap.current = now
    run()
  }
  return (
    <nav className={styles.bar}>
      <HoldRepeatStepButton
        {...buttonStyle}
        side="backward"
        label={translateKey('weaving.step_back')}
        enabled={!isFirst}
        icon={<ExpandLess />}
        onTap={isFirst ? undefined : ignoreBounces(stepBackward)}
        onRepeat={isFirst ? undefined : stepBackward}
      />
      <HoldRepeatStepButton
        {...buttonStyle}
        side="forward"
        label={isLast ? 'Finish' : translateKey('weaving.step_on')}
        enabled
        icon={isLast ? undefined : <ExpandMore />}
        text="Finish"
        textColor="#2e7d32"
        onTap={ignoreBounces(isLast ? openTutorialComplete : stepForward)}
        onRepeat={isLast ? undefined : stepForward}
      />
    </nav>
  )
}
