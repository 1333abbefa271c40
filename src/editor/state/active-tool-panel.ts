/*
 * Keeps at most one tool panel open. Each tool is described by a test for being on, a way to watch
 * its store and a way to close it; the loop at the end subscribes to all of them when the module
 * loads. A tool that switches itself on becomes the active panel and the earlier one is closed,
 * and a tool that switches itself off resets the panel to none.
 */
import { createStore, type StoreApi } from 'zustand/vanilla'
import { cancelRecording, recordingProvider } from './instruction-recording'
import { cancelLayoutEditing, layoutEditProvider } from './layout-edit-store'
import { mirrorAxisProvider } from './mirror-state'
import { endPaletteEdit, paletteEditProvider } from './palette-edit-store'
import { starToolbarVisibleProvider } from './star-lens'
import {
  gridControlsOpenProvider,
  gridLocationOperationProvider,
  huefindModeProvider,
  mirrorToolbarOpenProvider,
  selectModeProvider,
  setHuefindMode,
  setSelectMode,
} from './tool-modes'
import { tracingImageProvider } from './tracing-image'

/** A tool with a panel above the grid: what switches it on, and how it is put away. */
interface PanelTool {
  readonly isOn: () => boolean
  readonly watch: (listener: () => void) => void
  readonly close: () => void
}

/**
 * Hides the state type of each store, so that tools with different states fit in one table.
 */
function tool<State>(store: StoreApi<State>, isOn: (state: State) => boolean, close: () => void): PanelTool {
  return { isOn: () => isOn(store.getState()), watch: (listener) => store.subscribe(listener), close }
}

const switchedOn = (isOn: boolean) => isOn

/**
 * The keys double as the panel names, so adding an entry extends ActiveToolbar and gets the tool
 * watched by the loop below.
 */
const tools = {
  selection: tool(selectModeProvider, switchedOn, () => setSelectMode(false)),
  paletteEditing: tool(paletteEditProvider, ({ active }) => active, endPaletteEdit),
  layoutEditing: tool(layoutEditProvider, ({ isActive }) => isActive, cancelLayoutEditing),
  instructionRecording: tool(recordingProvider, ({ isRecording }) => isRecording, cancelRecording),
  imageStretch: tool(
    tracingImageProvider,
    ({ isVisible, imageBytes, stretchMode }) => isVisible && imageBytes !== null && stretchMode !== 'none',
    () => tracingImageProvider.setState({ stretchMode: 'none' }),
  ),
  eyeDropper: tool(huefindModeProvider, switchedOn, () => setHuefindMode(false)),
  gridControl: tool(gridControlsOpenProvider, switchedOn, () => {
    gridControlsOpenProvider.setState(false)
    gridLocationOperationProvider.setState(null, true)
  }),
  mirror: tool(mirrorToolbarOpenProvider, switchedOn, () => {
    // Closing also stops waiting for an axis tap, otherwise the next touch on the grid could still
    // be taken as one.
    mirrorToolbarOpenProvider.setState(false)
    mirrorAxisProvider.setState({ awaitsTap: false })
  }),
  star: tool(starToolbarVisibleProvider, switchedOn, () => starToolbarVisibleProvider.setState(false)),
} satisfies Record<string, PanelTool>

export type ActiveToolbar = 'none' | keyof typeof tools
export type ActiveToolbarNotifier = ActiveToolbar

/** Whose panel is open. Opening another closes it, and the tool with it. */
export const activeToolbarProvider = createStore<ActiveToolbarNotifier>(() => 'none')

/**
 * True while one tool replaces another. The watchers then stay quiet, so closing star for mirror
 * goes from star to mirror without a moment of none.
 */
let isSwitching = false

/**
 * Records the panel and closes the one before; it does not switch the new tool on.
 */
export function activateToolbar(member: ActiveToolbar): void {
  // Watchers fire on every change of their store, for example while an image is being stretched.
  // Without this return, the tool would close itself.
  if (member === activeToolbarProvider.getState()) return
  isSwitching = true
  try {
    closeActiveToolbar()
    activeToolbarProvider.setState(member)
  } finally {
    // Reset even if closing throws, because a flag left true would silence all watchers.
    isSwitching = false
  }
}

/** Puts the present tool away. */
export function closeActiveToolbar(): void {
  const member = activeToolbarProvider.getState()
  // Does not set none itself: outside a switch, the tool's watcher does that when its store turns
  // off.
  if (member !== 'none' && tools[member].isOn()) tools[member].close()
}

for (const member of Object.keys(tools) as (keyof typeof tools)[]) {
  tools[member].watch(() => {
    if (isSwitching) return
    if (tools[member].isOn()) activateToolbar(member)
    else if (activeToolbarProvider.getState() === member) activeToolbarProvider.setState('none')
  })
}
