import { closePages, goToLocation, pushNamedRoute, routePaths } from '../../ui/navigation'
import { type AiProductType, needsAccessorySelection } from './product-choices'
import {
  canGenerate,
  isStyleStepComplete,
  isTypeStepComplete,
  type ProductEditorState,
} from './product-editor-state'

export type WizardPage = 'type' | 'scene' | 'hardware' | 'result'

/** The pages for a type of piece, in order. */
export const wizardPages = (type: AiProductType): readonly WizardPage[] =>
  needsAccessorySelection(type) ? ['type', 'scene', 'hardware', 'result'] : ['type', 'scene', 'result']

const isPageComplete: Record<WizardPage, (state: ProductEditorState) => boolean> = {
  type: isTypeStepComplete,
  scene: isStyleStepComplete,
  hardware: canGenerate,
  result: () => true,
}

/** Going back is always possible. Going forward needs a complete page, and a result for the result page. */
export function canScrollToPage(state: ProductEditorState, from: number, to: number): boolean {
  if (to <= from) return to >= 0
  const pages = wizardPages(state.choices.productType)
  if (to >= pages.length || !isPageComplete[pages[from]](state)) return false
  return pages[to] !== 'result' || state.result !== null
}

/** The page to show for an address. The choices may have changed since the address was created. */
export function reachablePage(state: ProductEditorState, wanted: number): number {
  let page = 0
  while (page < wanted && canScrollToPage(state, page, page + 1)) page += 1
  return page
}

/** Adds a history entry for each page, so that the browser's back button leads through them. */
export const openStep = (step: number) => pushNamedRoute('aiProductEditor', { query: { step: `${step}` } })

export function leaveWizard(step: number): void {
  if (!closePages(step + 1)) goToLocation(routePaths['/designers'])
}
