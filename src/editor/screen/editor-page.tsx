import { Box } from '@mui/material'
import { type ComponentType, lazy, Suspense, useEffect, useRef, useState } from 'react'
import { useLocation } from 'react-router'
import { UndoRedoShortcuts } from '../../app/undo-redo-shortcuts'
import { LoadingAnimation } from '../../ui/pictures/loading-animation'
import { useStore } from '../../ui/use-store'
import { ScratchDropZone } from '../scratch/scratch-drop-zone'
import { ScratchPanel } from '../scratch/scratch-panel'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { keepWorkingState } from '../state/working-state'
import { CanvasLayers } from '../view/canvas-layers'
import { ColourStrip } from './colour-strip'
import { EditorBar } from './editor-bar'
import { openEditor, welcomeDesigns } from './editor-opening'
import { ToolPanelHost } from './panels/tool-panel-host'
import { confirmOtherDesign } from './pattern-questions'
import { EditorToolStrip } from './tool-strip'

const WordChartReadingPanel = lazy(async () => {
  const { WordChartReadingPanel } = await import('../../instructions/weaving/reading-panel')
  return { default: WordChartReadingPanel }
})
const GuidedWeavingNavBar = lazy(async () => {
  const { GuidedWeavingNavBar } = await import('../../instructions/weaving/weaving-nav-bar')
  return { default: GuidedWeavingNavBar }
})

const WeavingPart = ({ part: Part }: { part: ComponentType }) => (
  <Suspense>
    <Part />
  </Suspense>
)

/** Where patterns are drawn: the grid, the tools beside it, the colours below. */
export function EditorPage() {
  const [isOpen, setOpen] = useState(false)
  const { search } = useLocation()
  useEffect(() => {
    void openEditor(new URLSearchParams(search), confirmOtherDesign).finally(() => setOpen(true))
  }, [search])
  useEffect(keepWorkingState, [])
  const [namesDesign] = useState(() => new URLSearchParams(search).has('loadDesignId'))
  useFirstHints(isOpen && !namesDesign)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)

  return (
    <Box component="main" sx={isWeaving ? weavingStyles : pageStyles}>
      {!isWeaving && <UndoRedoShortcuts />}
      {/* What is saved or left from here must be the user's design, not the blank one before it. */}
      <Box inert={!isOpen} sx={{ gridArea: 'bar' }}>
        {isWeaving ? <WeavingPart part={WordChartReadingPanel} /> : <EditorBar />}
      </Box>
      {isOpen ? (
        <>
          <Canvas />
          <ScratchPanel />
          <Box sx={{ gridArea: 'tools', minHeight: 0 }}>
            <EditorToolStrip />
          </Box>
          {!isWeaving && (
            <Box sx={{ gridArea: 'panel', alignSelf: 'end', minWidth: 0 }}>
              <ToolPanelHost />
            </Box>
          )}
          <Box sx={{ gridArea: 'colours', minWidth: 0 }}>
            {isWeaving ? <WeavingPart part={GuidedWeavingNavBar} /> : <ColourStrip />}
          </Box>
        </>
      ) : (
        <Box sx={waitingStyles}>
          <LoadingAnimation />
        </Box>
      )}
    </Box>
  )
}

/** Newcomers are shown around, once the editor stands before them. */
function useFirstHints(isTime: boolean) {
  useEffect(() => {
    if (!isTime) return
    let isShown = true
    const timer = setTimeout(async () => {
      const { showMainScreenHintsOnce } = await import('../../onboarding/hints/main-screen-hints')
      await showMainScreenHintsOnce(() => isShown)
    }, 500)
    return () => {
      isShown = false
      clearTimeout(timer)
    }
  }, [isTime])
}

const pageStyles = {
  position: 'fixed',
  inset: 0,
  display: 'grid',
  gridTemplateColumns: 'minmax(0, 1fr) auto',
  gridTemplateRows: 'auto minmax(0, 1fr) auto auto',
  gridTemplateAreas: '"bar bar" "canvas tools" "panel panel" "colours colours"',
  // The tools take the whole height where the width is there for it.
  '@media (min-width: 900px)': {
    gridTemplateAreas: '"bar tools" "canvas tools" "panel tools" "colours tools"',
  },
  // On a phone that lies on its side, a panel above the colours would leave nothing of the grid.
  '@media (max-height: 500px)': {
    gridTemplateColumns: 'minmax(0, 1fr) fit-content(min(400px, 50vw)) auto',
    gridTemplateRows: 'auto minmax(0, 1fr) auto',
    gridTemplateAreas: '"bar bar tools" "canvas panel tools" "colours colours tools"',
  },
  // Quick taps neither enlarge the page nor mark its texts.
  touchAction: 'manipulation',
  userSelect: 'none',
  paddingTop: 'env(safe-area-inset-top)',
  paddingBottom: 'env(safe-area-inset-bottom)',
  paddingInline: 'env(safe-area-inset-left) env(safe-area-inset-right)',
} as const

/** Beads and buttons stand above and below the pattern, or beside it on a phone that lies on its side. */
const weavingStyles = {
  ...pageStyles,
  '@media (max-height: 500px)': {
    gridTemplateColumns: 'minmax(0, 46%) minmax(0, 1fr) auto',
    gridTemplateRows: 'minmax(0, 1fr) auto',
    gridTemplateAreas: '"bar canvas tools" "colours canvas tools"',
  },
} as const

/** Only those who have to wait see that they do. */
const waitingStyles = {
  gridArea: 'canvas',
  position: 'relative',
  animation: 'appear 1s step-end',
  '@keyframes appear': { from: { opacity: 0 } },
} as const

function Canvas() {
  const view = useRef<HTMLDivElement>(null)
  useEffect(() => welcomeDesigns(view.current!), [])
  return (
    <Box ref={view} sx={{ gridArea: 'canvas', position: 'relative', minWidth: 0, overflow: 'hidden' }}>
      <CanvasLayers />
      <ScratchDropZone />
    </Box>
  )
}
