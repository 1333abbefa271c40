import { createStore } from '../../basics/store'
import type { DesignDocument } from '../../model/design-document'
import { logError } from '../../platform/log'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { gridProvider } from './grid-store'

/** The document that the open grid was read from or last saved to. Null for a new grid. */
type DesignManagementNotifier = DesignDocument | null

export const currentDesignProvider = createStore<DesignManagementNotifier>(null)

/** Increases when another design or layout is opened. Tools that work on the old one then stop. */
export const gridGenerationProvider = createStore<number>(0)

export function endUnfinishedTools(): void {
  gridGenerationProvider.setState((generation) => generation + 1)
}

type Farewell = () => unknown

const farewells = new Set<Farewell>()

/** Registers an action that runs while the open design is still complete, before another one replaces it. */
export function beforeDesignLeaves(action: Farewell): () => void {
  farewells.add(action)
  return () => farewells.delete(action)
}

/** Must be called first when another design is opened. */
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
