import ChevronRight from '@mui/icons-material/ChevronRight'
import ContentPaste from '@mui/icons-material/ContentPaste'
import { ButtonBase, Tooltip } from '@mui/material'
import { useEffect, useRef } from 'react'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { acceptBeads } from '../view/bead-drag'
import { scratchGridProvider, scratchPaneVisible } from './scratch-grid-store'
import { showScratchPane } from './scratch-pane'
import { dropOnScratch } from './scratch-transfer'

/** A tab at the edge that brings the scratch grid back: a tap does it, and beads that are dragged there. */
export function ScratchDropZone() {
  const exists = useStore(scratchGridProvider, (scratch) => scratch !== null)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  return exists && !isWeaving ? <Tab /> : null
}

function Tab() {
  const isPaneOpen = useStore(scratchPaneVisible)
  const tab = useRef<HTMLButtonElement>(null)
  useEffect(
    () =>
      acceptBeads(tab.current!, {
        accepts: ({ source }) => source === 'main',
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
  return (
    <Tooltip title={label} placement="right">
      <ButtonBase
        ref={tab}
        aria-label={label}
        inert={isPaneOpen}
        onClick={showScratchPane}
        sx={(theme) => ({
          position: 'absolute',
          insetInlineStart: 0,
          top: '50%',
          translate: '0 -50%',
          flexDirection: 'column',
          width: 40,
          height: 72,
          borderRadius: '0 16px 16px 0',
          background: theme.palette.background.paper,
          color: theme.palette.primary.main,
          boxShadow: theme.shadows[3],
          opacity: isPaneOpen ? 0 : 1,
          transition: `opacity 220ms ${isPaneOpen ? 'ease-in' : 'ease-out'}`,
        })}
      >
        <ContentPaste />
        <ChevronRight sx={{ scale: 'var(--reading-direction, 1) 1' }} />
      </ButtonBase>
    </Tooltip>
  )
}
