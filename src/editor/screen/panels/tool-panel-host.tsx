import { Box } from '@mui/material'
import type { ComponentType } from 'react'
import { RoundCloseButton } from '../../../ui/controls/round-buttons'
import { useStore } from '../../../ui/use-store'
import { tutorialModeProvider } from '../../state/tutorial-mode'
import { activeToolbarProvider, closeActiveToolbar, type ToolName } from '../../tools/tools'
import { GridControlsPanel } from './grid-controls-panel'
import { HuefindPanel } from './huefind-panel'
import { ImageStretchPanel } from './image-stretch-panel'
import { LayoutEditorBar } from './layout-editor-bar'
import { MirrorPanel } from './mirror-panel'
import { PaletteEditingPanel } from './palette-editing-panel'
import { SelectionPanel } from './selection-panel'
import { StarToolbar } from './star-toolbar'
import { TracingPanel } from './tracing-panel'

/** What each tool shows between the grid and the colours. */
const toolPanels: Partial<Record<ToolName | 'none', ComponentType>> = {
  selection: SelectionPanel,
  paletteEditing: PaletteEditingPanel,
  layoutEditing: LayoutEditorBar,
  gridControl: GridControlsPanel,
  mirror: MirrorPanel,
  huefind: HuefindPanel,
  star: StarToolbar,
  imageStretch: ImageStretchPanel,
  none: TracingPanel,
}

/** The panel of the tool that is in use. Closing it ends the tool. */
export function ToolPanelHost() {
  const tool = useStore(activeToolbarProvider)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  const Panel = toolPanels[tool]
  if (!Panel || isWeaving) return null
  return (
    <Box
      sx={{
        position: 'relative',
        width: 'fit-content',
        minWidth: 'min(100%, 440px)',
        maxWidth: 'min(100%, 800px)',
        marginInline: 'auto',
        paddingInlineEnd: tool === 'none' ? 0 : '28px',
      }}
    >
      <Panel />
      {tool !== 'none' && (
        <Box sx={{ position: 'absolute', top: 2, insetInlineEnd: 2 }}>
          <RoundCloseButton onClick={closeActiveToolbar} />
        </Box>
      )}
    </Box>
  )
}
