import { gridProvider, openGridSize } from '../../editor/state/grid-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { writeCurrentWork } from '../../editor/state/working-state'
import { storeInstructions } from '../../library/design-repository'
import { customInstructionsText } from '../word-chart/custom-instructions'
import type { CustomInstructions } from '../word-chart/step-model'

/**
 * Stores recorded steps with the open design; null removes them. If the design is already saved in this size, the saved
 * copy is updated at once.
 */
export async function saveCustomInstructions(instructions: CustomInstructions | null): Promise<void> {
  const json = instructions && customInstructionsText(instructions)
  gridProvider.setState({ customInstructionsJson: json, holdsWork: true })
  currentDesignProvider.setState((design) => design?.setCustomInstructionsJson(json) ?? null, true)
  const id = currentDesignProvider.getState()?.id
  const isStored = id && (await storeInstructions(id, openGridSize(), json))
  if (isStored) gridProvider.setState({ customInstructionsJson: null })
  await writeCurrentWork()
}
