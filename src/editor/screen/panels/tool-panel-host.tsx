/*
 * Looks up the panel for the active toolbar in a table and renders it with a close button. Both
 * the active tool and the weaving state come from stores, so the host keeps no state and a panel
 * is unmounted as soon as its tool ends or weaving starts. With no tool active, the photograph's
 * panel takes the place.
 */
import type { ComponentType } from 'react'
import { RoundCloseButton } from '../../../ui/controls/round-buttons'
import { useStore } from '../../../ui/use-store'
import { tutorialModeProvider } from '../../state/tutorial-mode'
import { activeToolbarProvider, closeActiveToolbar, type ToolName } from '../../tools/tools'
import { GridControlsPanel } from './grid-controls-panel'
import { HuefindPanel } from './huefind-panel'
import { ImageStretchPanel } from './image-stretch-panel'
import { discardRecording, InstructionRecordingBar } from './instruction-recording-bar'
import { LayoutEditorBar } from './layout-editor-bar'
import { MirrorPanel } from './mirror-panel'
import { PaletteEditingPanel } from './palette-editing-panel'
import { RepeatPanel } from './repeat-panel'
import { SelectionPanel } from './selection-panel'
import { StarToolbar } from './star-toolbar'
import styles from './tool-panel-host.module.css'
import { TracingPanel } from './tracing-panel'

interface ToolPanel {
  readonly Panel: ComponentType
  /** Replaces `closeActiveToolbar`, for a tool that has to ask first. */
  readonly close?: () => unknown
}

/** The panel of each tool, shown between the grid and the colours. */
const toolPanels: Partial<Record<ToolName | 'none', ToolPanel>> = {
  selection: { Panel: SelectionPanel },
  paletteEditing: { Panel: PaletteEditingPanel },
  layoutEditing: { Panel: LayoutEditorBar },
  instructionRecording: { Panel: InstructionRecordingBar, close: discardRecording },
  gridControl: { Panel: GridControlsPanel },
  mirror: { Panel: MirrorPanel },
  repeat: { Panel: RepeatPanel },
  huefind: { Panel: HuefindPanel },
  star: { Panel: StarToolbar },
  imageStretch: { Panel: ImageStretchPanel },
  none: { Panel: TracingPanel },
}

/** The panel of the active tool. Closing it ends the tool. */
export function ToolPanelHost() {
  const tool = useStore(activeToolbarProvider)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  // The table is partial: a tool without an entry gives `undefined`, and nothing is shown for it.
  const panel = toolPanels[tool]
  if (!panel || isWeaving) return null
  // The default applies to each entry without its own `close`. The recording brings one, so that
  // its button runs `discardRecording` instead of ending the tool at once. The `none` entry gets
  // no button, since there is no tool to end.
  const { Panel, close = closeActiveToolbar } = panel
  return (
    <div className={styles.panel}>
      <Panel />
      {tool !== 'none' && (
        <div className={styles.close}>
          <RoundCloseButton onClick={close} />
        </div>
      )}
    </div>
  )
}
