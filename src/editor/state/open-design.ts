import { createStore } from '../../basics/store'
import type { DesignDocument } from '../../model/design-document'
import { logError } from '../../platform/log'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { gridProvider } from './grid-store'

/** What the open grid was read from or last saved to. A new grid has none. */
type DesignManagementNotifier = DesignDocument | null

export const currentDesignProvider = createStore<DesignManagementNotifier>(null)

/** Rises when another design or layout comes in. Tools that are at work on the old one hear it and end. */
export const gridGenerationProvider = createStore<number>(0)

export function endUnfinishedTools(): void {
  gridGenerationProvider.setState((generation) => generation + 1)
}

type Farewell = () => unknown

const farewells = new Set<Farewell>()

/** Runs an action while the open design is still whole, before another takes its place. */
export function beforeDesignLeaves(action: Farewell): () => void {
  farewells.add(action)
  return () => farewells.delete(action)
}

/** Must come first when another design comes in. */
export async function leaveOpenDesign(): Promise<void> {
  for (const action of farewells) {
    try {
      await action()
    } catch (error) {
      logError('Something of the design before was not brought to an end: ', error)
    }
  }
  endUnfinishedTools()
}

/** Another bead for the open design. */
export function setEditorBeadSize(beadSize: DesignBeadSize): void {
  currentDesignProvider.setState((design) => design?.setBeadSize(beadSize) ?? null, true)
  gridProvider.setState({ beadSize })
}
