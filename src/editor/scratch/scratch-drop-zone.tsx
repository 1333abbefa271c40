/*
 * Offers a tab at the edge while a scratch grid exists and the weaving mode is off. Clicking it
 * opens the pane, and so does dragging beads from the main grid over it. Beads released on the tab
 * itself go to dropOnScratch without a target cell.
 */
import ContentPaste from '@mui/icons-material/ContentPaste'
import { useEffect, useRef } from 'react'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { clearOfMessages } from '../../ui/messages/message-place'
import { useStore } from '../../ui/use-store'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { acceptBeads } from '../view/bead-drag'
import { coveredEdges } from '../view/uncovered-part'
import styles from './scratch-drop-zone.module.css'
import { scratchGridProvider, scratchPaneVisible } from './scratch-grid-store'
import { showScratchPane } from './scratch-pane'
import { dropOnScratch } from './scratch-transfer'

/** A tab at the edge that opens the scratch grid when it is tapped or when beads are dragged onto it. */
export function ScratchDropZone() {
  const exists = useStore(scratchGridProvider, (scratch) => scratch !== null)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  return exists && !isWeaving ? <Tab /> : null
}

/**
 * Separate from ScratchDropZone so that the button exists whenever the effect runs. The effect
 * registers the drop target once per mount and removes it on unmount.
 */
function Tab() {
  const isPaneOpen = useStore(scratchPaneVisible)
  const { right, bottom } = useStore(coveredEdges)
  const tab = useRef<HTMLButtonElement>(null)
  useEffect(
    () =>
      acceptBeads(tab.current!, {
        accepts: ({ source }) => source === 'main',
        // The pane opens during the drag, so the beads can be carried on to a cell. False means
        // that the tab itself offers no place for them.
        hover: () => {
          showScratchPane()
          return false
        },
        leave: () => {},
        drop: (content) => dropOnScratch(content),
      }),
    [],
  )
  const label = translateKey('clipboard.tooltip.expand')
  // The tab stays mounted while the pane is open and is made inert, so that it takes neither
  // clicks nor focus.
  return (
    <Press
      ref={tab}
      hint={label}
      aria-label={label}
      inert={isPaneOpen}
      onClick={showScratchPane}
      className={classes(styles.tab, isPaneOpen && styles.away)}
      style={{ right, bottom: bottom + 12 }}
      {...clearOfMessages}
    >
      <ContentPaste />
    </Press>
  )
}
