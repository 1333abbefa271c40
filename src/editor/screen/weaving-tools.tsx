/*
 * Offers the button that starts or stops guided weaving and, while weaving is active, one that
 * steps through the bead visibility modes. Both read the tutorial stores; the first leaves the
 * switching to a module loaded on click, the second writes the next mode straight to its store.
 */
import PlayCircle from '@mui/icons-material/PlayCircleOutlined'
import StopCircle from '@mui/icons-material/StopCircleOutlined'
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import VisibilityOutlined from '@mui/icons-material/VisibilityOutlined'
import type { ReactNode } from 'react'
import { ToolButton } from '../../ui/controls/tool-button'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import {
  type TutorialVisibilityMode,
  tutorialModeProvider,
  tutorialVisibilityProvider,
} from '../state/tutorial-mode'

/** Starts and stops guided weaving. While weaving, a second button selects which beads are visible. */
export function WeavingTools() {
  // The same flag picks the icon, the label and the tooltip, and decides whether the second button
  // exists.
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  return (
    <>
      <ToolButton
        icon={isWeaving ? <StopCircle sx={{ color: '#c62828' }} /> : <PlayCircle sx={{ color: '#2e7d32' }} />}
        label={translateKey(isWeaving ? 'toolbar.stop' : 'toolbar.weaving')}
        tooltip={isWeaving ? 'Stop Tutorial' : 'Start Tutorial'}
        onClick={toggleWeaving}
      />
      {isWeaving && <ActiveRowDisplayButton />}
    </>
  )
}

/**
 * One handler serves both directions, since toggleGuidedWeaving is called the same way to start
 * and to stop.
 */
const toggleWeaving = oneDialogAtATime(async () => {
  // Only the first module's export is used here. The reading panel is loaded alongside it, so its
  // code is ready before weaving is toggled.
  const [{ toggleGuidedWeaving }] = await Promise.all([
    import('../../instructions/weaving/weaving-button'),
    import('../../instructions/weaving/reading-panel'),
  ])
  await toggleGuidedWeaving()
})

interface VisibilityLook {
  readonly tooltip: string
  readonly icon: ReactNode
  /**
   * The mode that a click on the button switches to.
   */
  readonly next: TutorialVisibilityMode
}

/**
 * The next fields form a ring: all beads, active row only, completed beads, then all beads again.
 * The Record type demands an entry for each mode, so a new mode must be given a look and linked
 * into the ring.
 */
const looks: Readonly<Record<TutorialVisibilityMode, VisibilityLook>> = {
  allBeadsVisible: {
    tooltip: 'Show All Beads\nTap to show active row only',
    icon: <Visibility />,
    next: 'activeRowOnly',
  },
  completedBeadsVisible: {
    tooltip: 'Show Completed Beads\nTap to show all beads',
    icon: <VisibilityOutlined />,
    next: 'allBeadsVisible',
  },
  activeRowOnly: {
    tooltip: 'Show Active Row Only\nTap to show completed beads',
    icon: <VisibilityOff />,
    next: 'completedBeadsVisible',
  },
}

function ActiveRowDisplayButton() {
  // Icon and first tooltip line describe the present mode, not the one a click leads to.
  const { tooltip, icon, next } = looks[useStore(tutorialVisibilityProvider)]
  return (
    <ToolButton icon={icon} tooltip={tooltip} onClick={() => tutorialVisibilityProvider.setState(next)} />
  )
}
