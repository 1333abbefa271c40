import type { Rect } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { isPhoneLying } from '../../ui/screen-shape'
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
import { firstFloatingRect, isNarrowArea, type PanelArea } from './scratch-panel-layout'

type ScratchPresentationMode = 'docked' | 'floating'

/** How the scratch grid is shown beside the open one. */
interface ScratchPane {
  readonly presentation: ScratchPresentationMode
  /** A touch moves the window, or works on its grid. */
  readonly mode: 'arrange' | 'grid'
  readonly rect: Rect
}

const docked: ScratchPane = {
  presentation: 'docked',
  mode: 'grid',
  rect: { left: 0, top: 0, width: 0, height: 0 },
}

export const scratchPaneProvider = createStore<ScratchPane>(docked)

/** The part of the editor that the scratch grid may cover. The panel measures it. */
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

/** Whether the pane waits at its tab for a panel to close. */
let isAside = false

scratchPaneVisible.subscribe(() => {
  isAside = false
})

/** A phone on its side has no room for the pane and the panel of a tool. */
activeToolbarProvider.subscribe((tool) => {
  const isDocked = scratchPaneProvider.getState().presentation === 'docked'
  if (tool === 'none') {
    if (isAside && scratchGridProvider.getState()) showScratchPane()
  } else if (isPhoneLying.getState() && isDocked && scratchPaneVisible.getState()) {
    hideScratchPane()
    isAside = true
  }
})

/** On a phone the pane leaves, so that the beads which were taken from it can be put into the open grid. */
export function makeRoomForGrid(): void {
  if (isNarrowArea(scratchAreaProvider.getState())) hideScratchPane()
}

/** The window floats, and a touch moves it. */
export function floatScratchPane(): void {
  const rect = firstFloatingRect(scratchAreaProvider.getState())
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

/** The button of the tool strip. Without a scratch grid there is nothing to show yet: false. */
export function toggleScratchPane(): boolean {
  if (!scratchGridProvider.getState()) return false
  const { presentation, mode } = scratchPaneProvider.getState()
  if (!scratchPaneVisible.getState()) showScratchPane()
  else if (presentation === 'floating' && mode === 'grid') floatScratchPane()
  else hideScratchPane()
  return true
}

/** Puts the scratch grid away for good. */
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

/** One row or column more, as long as there may be more. */
export function growScratch(action: keyof typeof growth): void {
  const [grow, done, full] = growth[action]
  if (grow()) showSuccessMessage(translateKey(done))
  else showMessage(fillPlaceholders(translateKey(full), { max: largestScratchSide }), { seconds: 2 })
}

/** Beads were pasted, and nothing has changed since. */
export const undoPasteOffered = createStore<boolean>(false)

let offerTimer: ReturnType<typeof setTimeout> | undefined

scratchGridProvider.subscribe((now, before) => {
  const isPaste = (now?.pasteCount ?? 0) > (before?.pasteCount ?? 0)
  clearTimeout(offerTimer)
  undoPasteOffered.setState(isPaste, true)
  if (isPaste) offerTimer = setTimeout(() => undoPasteOffered.setState(false, true), 6000)
})
