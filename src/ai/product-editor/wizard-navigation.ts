import { closePages, goToLocation, pushNamedRoute, routePaths } from '../../ui/navigation'
import { type AiProductType, needsAccessorySelection } from './product-choices'
import {
  canGenerate,
  isStyleStepComplete,
  isTypeStepComplete,
  type ProductEditorState,
} from './product-editor-state'

export type WizardPage = 'type' | 'scene' | 'hardware' | 'result'

/** The pages for a kind of piece, in their order. */
export const wizardPages = (type: AiProductType): readonly WizardPage[] =>
  needsAccessorySelection(type) ? ['type', 'scene', 'hardware', 'result'] : ['type', 'scene', 'result']

const mayLeave: Record<WizardPage, (state: ProductEditorState) => boolean> = {
  type: isTypeStepComplete,
  scene: isStyleStepComplete,
  hardware: canGenerate,
  result: () => true,
}

/** Back always; forward when the page is complete, and to the result when there is one. */
export function canScrollToPage(state: ProductEditorState, from: number, to: number): boolean {
  if (to <= from) return to >= 0
  const pages = wizardPages(state.choices.productType)
  if (to >= pages.length || !mayLeave[pages[from]](state)) return false
  return pages[to] !== 'result' || state.result !== null
}

/** The page to show for an address, which may be older than the choices. */
export function reachablePage(state: ProductEditorState, wanted: number): number {
  let page = 0
  while (page < wanted && canScrollToPage(state, page, page + 1)) page += 1
  return page
}

/** Each page lies over the one before it in the browser's history, so that "back" leads through them. */
export const openStep = (step: number) => pushNamedRoute('aiProductEditor', { query: { step: `${step}` } })

export function leaveWizard(step: number): void {
  if (!closePages(step + 1)) goToLocation(routePaths['/designers'])
}
