import { createStore } from '../../basics/store'
import type { DesignDocument } from '../../model/design-document'
import { logError } from '../../platform/log'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { gridProvider } from './grid-store'

/** The document that the open grid was read from or last saved to. Null for a new grid. */
type DesignManagementNotifier = DesignDocument | null

export const currentDesignProvider = createStore<DesignManagementNotifier>(null)

/** Increases when another design is opened or the stitch changes. Unfinished tools then stop. */
export const gridGenerationProvider = createStore<number>(0)

export function endUnfinishedTools(): void {
  gridGenerationProvider.setState((generation) => generation + 1)
}

type ClosingAction = () => unknown

const closingActions = new Set<ClosingAction>()

/**
 * Registers an action that runs before another design replaces the open one, which is still complete then. Returns the
 * function that removes it.
 */
export function beforeLeavingDesign(action: ClosingAction): () => void {
  closingActions.add(action)
  return () => closingActions.delete(action)
}

/** Must be called first when another design is opened. */
export async function leaveOpenDesign(): Promise<void> {
  for (const action of closingActions) {
    try {
      await action()
    } catch (error) {
      logError('An action on leaving the previous design failed: ', error)
    }
  }
  endUnfinishedTools()
}

export function setEditorBeadSize(beadSize: DesignBeadSize): void {
  currentDesignProvider.setState((design) => design?.setBeadSize(beadSize) ?? null, true)
  gridProvider.setState({ beadSize })
}
