/*
 * Decides what a window shows: the editor, a notice that it is open in another window, or a
 * waiting picture while neither is settled. Inside the editor, an effect opens the design that the
 * address asks for, and until that has settled the bar is inert and the canvas, tools and colours
 * are not mounted. The canvas then runs its own effects for the opened design. Weaving mode
 * replaces the bar and the colour strip with parts that are loaded on demand, and drops the tool
 * panel and the undo shortcuts.
 */
import { Button } from '@mui/material'
import { type ComponentType, lazy, Suspense, useEffect, useRef, useState } from 'react'
import { useLocation } from 'react-router'
import { followStoredCopy } from '../../library/newer-copy'
import { CenteredPage } from '../../ui/controls/centered-page'
import { classes } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { openDialogs } from '../../ui/messages/dialogs'
import { clearOfMessages } from '../../ui/messages/message-place'
import { LoadingAnimation } from '../../ui/pictures/loading-animation'
import { useStore } from '../../ui/use-store'
import { ScratchDropZone } from '../scratch/scratch-drop-zone'
import { ScratchPanel } from '../scratch/scratch-panel'
import { editorWindow, keepEditorInVisibleWindow, takeEditor } from '../state/editor-lock'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { hasOpenWork, keepWorkingState } from '../state/working-state'
import { CanvasLayers } from '../view/canvas-layers'
import { watchCoveredGrid } from '../view/uncovered-part'
import { ColourStrip } from './colour-strip'
import { EditorBar } from './editor-bar'
import { openEditor, prepareOpenedDesigns, warnOfAlteredColours } from './editor-opening'
import styles from './editor-page.module.css'
import { ToolPanelHost } from './panels/tool-panel-host'
import { confirmOtherDesign } from './pattern-questions'
import { EditorToolStrip } from './tool-strip'
import { UndoRedoShortcuts } from './undo-redo-shortcuts'

/**
 * React's `lazy` expects a module with a default export, so the named export is wrapped in one.
 * The code is fetched when weaving mode first renders it.
 */
const WordChartReadingPanel = lazy(async () => {
  const { WordChartReadingPanel } = await import('../../instructions/weaving/reading-panel')
  return { default: WordChartReadingPanel }
})
const GuidedWeavingNavBar = lazy(async () => {
  const { GuidedWeavingNavBar } = await import('../../instructions/weaving/weaving-nav-bar')
  return { default: GuidedWeavingNavBar }
})

/**
 * The boundary has no fallback, so the place of the part stays empty while its code loads and the
 * rest of the page remains on screen.
 */
const WeavingPart = ({ part: Part }: { part: ComponentType }) => (
  <Suspense>
    <Part />
  </Suspense>
)

/** The editor, or a notice when it is open in another window. */
export function EditorPage() {
  // A design that was just opened in this window takes the editor over from other windows.
  useEffect(() => keepEditorInVisibleWindow(hasOpenWork()), [])
  const place = useStore(editorWindow)
  if (place === 'this') return <Editor />
  if (place === 'another') return <EditorElsewhere />
  return (
    <main className={styles.page}>
      <Waiting />
    </main>
  )
}

const Waiting = () => (
  <div className={styles.waiting}>
    <LoadingAnimation />
  </div>
)

function EditorElsewhere() {
  return (
    <CenteredPage title={translateKey('editor.open_elsewhere')}>
      <Button variant="contained" onClick={() => takeEditor({ insists: true })}>
        {translateKey('editor.continue_here')}
      </Button>
    </CenteredPage>
  )
}

/** The main screen: the grid, the tools beside it and the colours below. */
function Editor() {
  // Turns true once and is not reset, so the canvas stays mounted when a later change of the
  // address opens a design.
  const [isOpen, setOpen] = useState(false)
  const { search } = useLocation()
  useEffect(() => {
    // `finally` runs after a failure too, so the user reaches the canvas instead of waiting
    // forever.
    void openEditor(new URLSearchParams(search), confirmOtherDesign).finally(() => setOpen(true))
  }, [search])
  useEffect(keepWorkingState, [])
  useEffect(followStoredCopy, [])
  // Read from the first address only, because the initial state is computed once. A window that
  // started with `loadDesignId` gets no hints, even if the parameter is gone later.
  const [opensDesign] = useState(() => new URLSearchParams(search).has('loadDesignId'))
  useFirstHints(isOpen && !opensDesign)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)

  return (
    <main className={classes(styles.page, isWeaving && styles.weaving)}>
      <h1 className={styles.spoken}>{translateKey('canvas.name')}</h1>
      {!isWeaving && <UndoRedoShortcuts />}
      {/* Disabled until the design is open, so that nobody saves the blank grid that is there before. */}
      <div inert={!isOpen} className={styles.bar}>
        {isWeaving ? <WeavingPart part={WordChartReadingPanel} /> : <EditorBar />}
      </div>
      {isOpen ? (
        <>
          <Canvas />
          <ScratchPanel />
          <div className={styles.tools} {...clearOfMessages}>
            <EditorToolStrip />
          </div>
          {!isWeaving && <Panel />}
          <div className={styles.colours} {...clearOfMessages}>
            {isWeaving ? <WeavingPart part={GuidedWeavingNavBar} /> : <ColourStrip />}
          </div>
        </>
      ) : (
        <Waiting />
      )}
    </main>
  )
}

/** Shows the introduction to new users, once the editor is open and no dialog covers it. */
function useFirstHints(isOpen: boolean) {
  const isFree = useStore(openDialogs, ({ length }) => length === 0)
  const isReady = isOpen && isFree
  useEffect(() => {
    if (!isReady) return
    let isShown = true
    // A dialog that opens after 300 ms clears this timer, and the full 500 ms start again when it
    // has closed.
    const timer = setTimeout(async () => {
      const { showMainScreenHintsOnce } = await import('../../onboarding/hints/main-screen-hints')
      await showMainScreenHintsOnce(() => isShown)
    }, 500)
    // Clearing the timer does not help once the import has begun. The flag turns false as well, so
    // the hints can ask through the callback whether they are still wanted.
    return () => {
      isShown = false
      clearTimeout(timer)
    }
  }, [isReady])
}

function Canvas() {
  // Runs on mount, which comes after `openEditor` has settled, because the canvas is not rendered
  // before that.
  useEffect(prepareOpenedDesigns, [])
  useEffect(warnOfAlteredColours, [])
  return (
    <div className={styles.canvas}>
      <CanvasLayers />
      <ScratchDropZone />
    </div>
  )
}

function Panel() {
  const panel = useRef<HTMLDivElement>(null)
  // The ref is filled before effects run. What `watchCoveredGrid` returns becomes the cleanup,
  // which React runs when weaving mode removes the panel.
  useEffect(() => watchCoveredGrid(panel.current!), [])
  return (
    <div ref={panel} className={styles.panel} {...clearOfMessages}>
      <ToolPanelHost />
    </div>
  )
}
