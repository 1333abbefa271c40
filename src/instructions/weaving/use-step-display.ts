/*
 * Gathers three separately stored settings into one object for components that show steps.
 */
import { useMemo } from 'react'
import { classicReadingMode, pickupGrouping, tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { useStore } from '../../ui/use-store'
import type { StepDisplay } from '../word-chart/step-display'

/** The weaver's current display settings for steps. */
export function useStepDisplay(): StepDisplay {
  const isClassic = useStore(classicReadingMode)
  const isGrouped = useStore(pickupGrouping)
  const stepSize = useStore(tutorialModeProvider, ({ stepSize }) => stepSize)
  // Returns the same object until one of the values changes, so memoised children and effects do
  // not run again without cause.
  return useMemo(
    () => ({ classicReadingMode: isClassic, pickupGrouping: isGrouped, stepSize }),
    [isClassic, isGrouped, stepSize],
  )
}
