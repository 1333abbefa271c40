import type { Rect } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { isPhoneInLandscape } from '../../ui/screen-shape'
import { activeToolbarProvider } from '../tools/tools'
import {
  addScratchColumnRight,
  addScratchRowBottom,
  clearScratchSelection,
  largestScratchSide,
  scratchGridProvider,
  scratchPaneVisible,
  scratchSelectMode,
  showScratch,
} from './scratch-grid-store'
import { initialFloatingRect, isNarrowArea, type PanelArea } from './scratch-panel-layout'

type ScratchPresentationMode = 'docked' | 'floating'

/** The window or docked pane that shows the scratch grid. */
interface ScratchPane {
  readonly presentation: ScratchPresentationMode
  /** Whether touches move the window or work on its grid. */
  readonly mode: 'arrange' | 'grid'
  readonly rect: Rect
}

const docked: ScratchPane = {
  presentation: 'docked',
  mode: 'grid',
  rect: { left: 0, top: 0, width: 0, height: 0 },
}

export const scratchPaneProvider = createStore<ScratchPane>(docked)

/** The area that the scratch grid may cover, as measured by the panel. */
export const scratchAreaProvider = createStore<PanelArea>({
  width: globalThis.innerWidth ?? 0,
  height: globalThis.innerHeight ?? 0,
})

export function showScratchPane(): void {
  scratchSelectMode.setState(false)
  scratchPaneProvider.setState(docked)
  scratchPaneVisible.setState(true)
}

export function hideScratchPane(): void {
  scratchPaneVisible.setState(false)
}

/** True while the pane is minimised until a tool panel closes. */
let isHiddenByTool = false

scratchPaneVisible.subscribe(() => {
  isHiddenByTool = false
})

/** On a phone in landscape, hides the pane while a tool panel is open, because there is no space for both. */
activeToolbarProvider.subscribe((tool) => {
  const isDocked = scratchPaneProvider.getState().presentation === 'docked'
  if (tool === 'none') {
    if (isHiddenByTool && scratchGridProvider.getState()) showScratchPane()
  } else if (isPhoneInLandscape.getState() && isDocked && scratchPaneVisible.getState()) {
    hideScratchPane()
    isHiddenByTool = true
  }
})

/** On a phone, minimises the pane, so that beads taken from it can be placed in the open grid. */
export function makeRoomForGrid(): void {
  if (isNarrowArea(scratchAreaProvider.getState())) hideScratchPane()
}

/** Turns the pane into a floating window that can be moved. */
export function floatScratchPane(): void {
  const rect = initialFloatingRect(scratchAreaProvider.getState())
  scratchPaneProvider.setState({ presentation: 'floating', rect })
  setScratchPaneMode('arrange')
}

export function placeFloatingPane(rect: Rect): void {
  scratchPaneProvider.setState({ rect })
}

export function setScratchPaneMode(mode: ScratchPane['mode']): void {
  scratchPaneProvider.setState({ mode })
  if (mode === 'arrange') setScratchSelectMode(false)
}

export function setScratchSelectMode(selects: boolean): void {
  scratchSelectMode.setState(selects)
  if (!selects) clearScratchSelection()
}

/** Called by the toolbar button. Returns false when there is no scratch grid to show. */
export function toggleScratchPane(): boolean {
  if (!scratchGridProvider.getState()) return false
  const { presentation, mode } = scratchPaneProvider.getState()
  if (!scratchPaneVisible.getState()) showScratchPane()
  else if (presentation === 'floating' && mode === 'grid') floatScratchPane()
  else hideScratchPane()
  return true
}

/** Closes the scratch grid and discards it. */
export function closeScratch(): void {
  hideScratchPane()
  scratchPaneProvider.setState(docked)
  scratchSelectMode.setState(false)
  showScratch(null)
}

const growth = {
  addRowBottom: [addScratchRowBottom, 'clipboard.added_row_bottom', 'clipboard.max_rows'],
  addColumnRight: [addScratchColumnRight, 'clipboard.added_column_right', 'clipboard.max_columns'],
} as const

/** Adds a row or column, up to the maximum size. */
export function growScratch(action: keyof typeof growth): void {
  const [grow, done, full] = growth[action]
  if (grow()) showSuccessMessage(translateKey(done))
  else showMessage(fillPlaceholders(translateKey(full), { max: largestScratchSide }), { seconds: 2 })
}

/** True for six seconds after a paste, or until the next change. */
export const undoPasteOffered = createStore<boolean>(false)

let offerTimer: ReturnType<typeof setTimeout> | undefined

scratchGridProvider.subscribe((now, before) => {
  const isPaste = (now?.pasteCount ?? 0) > (before?.pasteCount ?? 0)
  clearTimeout(offerTimer)
  undoPasteOffered.setState(isPaste, true)
  if (isPaste) offerTimer = setTimeout(() => undoPasteOffered.setState(false, true), 6000)
})
