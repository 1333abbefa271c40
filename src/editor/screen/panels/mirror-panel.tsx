/*
 * Offers the mirrors that suit the open piece and applies the chosen ones to the design. Shaped
 * pieces get symmetry modes and other grids get four directions with a movable axis. The buttons
 * toggle entries in the stores of the mirror state, and "Apply" becomes available once at least
 * one is chosen. On a rotated grid, the sides are those the user sees on the screen and are
 * translated to directions of the grid.
 */
import AutoAwesomeMosaic from '@mui/icons-material/AutoAwesomeMosaicOutlined'
import Check from '@mui/icons-material/Check'
import FilterCenterFocus from '@mui/icons-material/FilterCenterFocus'
import Flip from '@mui/icons-material/Flip'
import Start from '@mui/icons-material/Start'
import TouchApp from '@mui/icons-material/TouchApp'
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import { isShapedPiece } from '../../../stitch/piece'
import { translateKey } from '../../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../../ui/messages/messages'
import { useStore } from '../../../ui/use-store'
import type { ComplexShapeMirrorMode } from '../../operations/shape-symmetry'
import { applyMirror } from '../../state/apply-mirror'
import { showMirrorLines } from '../../state/display-switches'
import {
  mirrorAxisProvider,
  mirrorDirectionsProvider,
  mirrorModesProvider,
  resetMirrorAxis,
  toggleComplexMirrorMode,
  toggleMirrorAxisPick,
  toggleMirrorDirection,
} from '../../state/mirror-state'
import { openSewnGrid, openShapedPiece } from '../../state/open-piece'
import { starLensProvider } from '../../state/star-lens'
import { staggerLayoutProvider, stitchStyleProvider } from '../../state/stitch-state'
import { directionFrom, type ScreenSide } from '../../view/screen-mirrors'
import { gridRotationProvider } from '../../view/view-transform'
import { PanelTool, ToolRow } from './panel-tool'

/** Selects the mirrors for painting. "Apply" mirrors the whole design at once. */
export function MirrorPanel() {
  // The values of these two subscriptions are not used. They render the panel again when the
  // stitch style or layout changes, because `openSewnGrid()` is a plain call that cannot trigger
  // this itself. Without them, the panel could keep showing the mirrors of the previous kind of
  // piece.
  useStore(stitchStyleProvider)
  useStore(staggerLayoutProvider)
  return <ToolRow>{isShapedPiece(openSewnGrid()) ? <ShapeMirrors /> : <GridMirrors />}</ToolRow>
}

/**
 * The mirrors of a shaped piece. Several modes can be reported as pressed together, since the
 * store holds a set.
 */
function ShapeMirrors() {
  const modes = useStore(mirrorModesProvider)
  // The selector ignores the state it is given and asks the open piece instead. The subscription
  // serves to evaluate it again when the star lens changes. The horizontal mirror is offered only
  // if the piece has a face.
  const isStar = useStore(starLensProvider, () => openShapedPiece().face !== null)
  // Builds the properties that the mode buttons have in common. They are spread into `PanelTool`,
  // so the highlight and the click cannot refer to different modes.
  const tool = (mode: ComplexShapeMirrorMode) => ({
    pressed: modes.has(mode),
    onClick: () => toggleComplexMirrorMode(mode),
  })
  return (
    <>
      <PanelTool icon={<Flip />} label={translateKey('mirror.local')} {...tool('local')} />
      {isStar && (
        <PanelTool
          icon={<Flip style={{ rotate: '90deg' }} />}
          label={translateKey('mirror.pin_horizontal')}
          {...tool('pinHorizontal')}
        />
      )}
      <PanelTool icon={<AutoAwesomeMosaic />} label={translateKey('mirror.all')} {...tool('all')} />
      <ApplyButton isReady={modes.size > 0} />
    </>
  )
}

/**
 * The mirrors of an ordinary grid, with the tools for placing the axis and showing its lines.
 */
function GridMirrors() {
  const directions = useStore(mirrorDirectionsProvider)
  const { cell, awaitsTap } = useStore(mirrorAxisProvider)
  const showsLines = useStore(showMirrorLines)
  const turns = useStore(gridRotationProvider)
  const tool = (side: ScreenSide) => {
    // The store holds directions of the grid, but the label and arrow name a side of the screen.
    // Both the highlight and the toggle use the translated direction, so a chosen mirror moves to
    // another button when the view is turned.
    const direction = directionFrom(side, turns)
    return {
      icon: <Start style={arrows[side]} />,
      pressed: directions.has(direction),
      onClick: () => toggleMirrorDirection(direction),
    }
  }
  return (
    <>
      <PanelTool label={translateKey('mirror.top')} {...tool('top')} />
      <PanelTool label={translateKey('mirror.bottom')} {...tool('bottom')} />
      <PanelTool label={translateKey('mirror.left')} {...tool('left')} />
      <PanelTool label={translateKey('mirror.right')} {...tool('right')} />
      <ApplyButton isReady={directions.size > 0} />
      <PanelTool
        icon={<TouchApp />}
        label={translateKey('mirror.axis')}
        pressed={awaitsTap}
        onClick={toggleAxisPick}
      />
      <PanelTool
        icon={<FilterCenterFocus />}
        label={translateKey('mirror.center')}
        isEmphasized={cell !== null}
        onClick={centreAxis}
      />
      <PanelTool
        icon={showsLines ? <Visibility /> : <VisibilityOff />}
        label={translateKey('mirror.lines')}
        pressed={showsLines}
        onClick={() => showMirrorLines.setState(!showsLines, true)}
      />
    </>
  )
}

/** The arrows point from the half that is copied to the other one. */
const arrows = {
  top: { rotate: '90deg' },
  bottom: { rotate: '-90deg' },
  left: {},
  right: { scale: '-1 1' },
} as const satisfies Record<ScreenSide, object>

/**
 * Shared by both kinds of mirrors, which decide by the size of their own set whether it is ready.
 */
function ApplyButton({ isReady }: { readonly isReady: boolean }) {
  const apply = () => {
    // A falsy result shows no success message, so the user is not told of a change that
    // `applyMirror` did not report.
    if (applyMirror()) showSuccessMessage(translateKey('mirror.apply_done'))
  }
  return (
    <PanelTool
      icon={<Check />}
      label={translateKey('mirror.apply')}
      isEmphasized
      disabled={!isReady}
      onClick={apply}
    />
  )
}

function toggleAxisPick() {
  toggleMirrorAxisPick()
  // Reads the state after the toggle, as the same button also ends the picking. The prompt appears
  // only when a tap on the grid is now expected.
  if (mirrorAxisProvider.getState().awaitsTap) {
    showMessage(translateKey('mirror.axis_pick_prompt'), { tone: 'purple' })
  }
}

/**
 * Resets the axis and confirms it for 2 seconds.
 */
function centreAxis() {
  resetMirrorAxis()
  showMessage(translateKey('mirror.axis_reset'), { seconds: 2, tone: 'purple' })
}
