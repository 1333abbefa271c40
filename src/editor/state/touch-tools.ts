/*
 * Makes sure that at most one tool waits for the next touch of the grid. Each tool is wrapped in
 * the same three functions around its own store, and subscriptions to these stores end the others
 * as soon as one starts to wait. Further subscriptions tie pasting and repeating to select mode.
 */
import type { StoreApi } from 'zustand/vanilla'
import { mirrorAxisProvider } from './mirror-state'
import { repeatToolProvider, resetRepeatTool } from './repeat-tool'
import {
  eyeDropperModeProvider,
  fillModeProvider,
  gridLocationOperationProvider,
  selectModeProvider,
  setFillMode,
  setHuefindMode,
  setSelectMode,
  tapToPasteMode,
} from './tool-modes'

/** Something that waits for a touch of the grid. */
interface TouchTool {
  readonly isWaiting: () => boolean
  /**
   * Calls the listener on every change of the store, also when the tool stops waiting.
   */
  readonly watch: (listener: () => void) => void
  /**
   * Must leave `isWaiting` false. Ending a tool notifies its own listener, which would otherwise
   * end the tool that has just asked.
   */
  readonly end: () => void
}

function tool<State>(
  store: StoreApi<State>,
  isWaiting: (state: State) => boolean,
  end: () => void,
): TouchTool {
  return { isWaiting: () => isWaiting(store.getState()), watch: (listener) => store.subscribe(listener), end }
}

const tools = {
  fill: tool(fillModeProvider, Boolean, () => setFillMode(false)),
  eyeDropper: tool(eyeDropperModeProvider, Boolean, () => setHuefindMode(false)),
  repeat: tool(repeatToolProvider, ({ repeatSelecting }) => repeatSelecting, resetRepeatTool),
  line: tool(gridLocationOperationProvider, Boolean, () =>
    gridLocationOperationProvider.setState(null, true),
  ),
  mirrorAxis: tool(
    mirrorAxisProvider,
    ({ awaitsTap }) => awaitsTap,
    () => mirrorAxisProvider.setState({ awaitsTap: false }),
  ),
  paste: tool(tapToPasteMode, Boolean, () => tapToPasteMode.setState(false)),
} satisfies Record<string, TouchTool>

type TouchToolName = keyof typeof tools

/** What the next touch is for: at most one. */
export function waitingTools(): TouchToolName[] {
  return (Object.keys(tools) as TouchToolName[]).filter((name) => tools[name].isWaiting())
}

// Whoever asks last has the touch.
for (const asking of Object.values(tools)) {
  asking.watch(() => {
    if (!asking.isWaiting()) return
    for (const name of waitingTools()) if (tools[name] !== asking) tools[name].end()
  })
}

// Copied beads are pasted while the user selects, and no longer.
selectModeProvider.subscribe((isOn) => (isOn ? resetRepeatTool() : tapToPasteMode.setState(false)))
// Repeating and selecting exclude each other. This does not run in circles: the reset from select
// mode arrives here with `repeatSelecting` false, and `setSelectMode(false)` returns early when
// the mode is already off.
repeatToolProvider.subscribe(({ repeatSelecting }) => {
  if (repeatSelecting) setSelectMode(false)
})
