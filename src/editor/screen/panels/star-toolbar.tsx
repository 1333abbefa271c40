/*
 * Draws the row of buttons for a star: some pick which side or which single square is shown,
 * others copy or mirror beads between parts. What is shown lives in `starLensProvider`, so a click
 * on a selecting button changes that store and the row redraws itself from it. The editing buttons
 * act on the side that the same store reports.
 */
import CopyAll from '@mui/icons-material/CopyAll'
import Flip from '@mui/icons-material/Flip'
import FlipCameraAndroid from '@mui/icons-material/FlipCameraAndroid'
import StarBorder from '@mui/icons-material/StarBorder'
import StarRounded from '@mui/icons-material/StarRounded'
import { fillPlaceholders, translateKey } from '../../../ui/language/language'
import { useStore } from '../../../ui/use-store'
import { copyFirstSquareToAll, copyStarSide, mirrorStarSide } from '../../state/star-edits'
import { selectStarFace, selectStarSquare, starLensProvider, starSectorCount } from '../../state/star-lens'
import { staggerLayoutProvider } from '../../state/stitch-state'
import { StarSegmentIcon } from '../editor-icons'
import { PanelTool, ToolRow } from './panel-tool'

/** Selects the visible part of a star, and copies parts of it to others. */
export function StarToolbar() {
  const { shows, square: shownSquare } = useStore(starLensProvider)
  // The selector ignores the layout and calls `starSectorCount` instead. The subscription is still
  // needed, because a new layout is what makes the count be read again.
  const count = useStore(staggerLayoutProvider, () => starSectorCount())
  const [front, back] = [translateKey('star_toolbar.front'), translateKey('star_toolbar.back')]
  const isBack = shows === 'back'
  // `shows` can also be 'warpedSquare', which counts as the front here. While a single square is
  // shown, the copy button therefore copies front to back, and the mirror button is left out.
  const face = isBack ? 'back' : 'front'
  return (
    <ToolRow>
      <PanelTool
        icon={<StarRounded />}
        label={front}
        pressed={shows === 'front'}
        onClick={() => selectStarFace('front')}
      />
      <PanelTool icon={<StarBorder />} label={back} pressed={isBack} onClick={() => selectStarFace('back')} />
      <PanelTool
        icon={<FlipCameraAndroid />}
        label={isBack ? `${back} -> ${front}` : `${front} -> ${back}`}
        onClick={() => copyStarSide(face)}
      />
      {shows !== 'warpedSquare' && (
        <PanelTool
          icon={<Flip />}
          label={translateKey('toolbar.mirror')}
          onClick={() => mirrorStarSide(face)}
        />
      )}
      {count > 1 && (
        <PanelTool
          icon={<CopyAll />}
          label={translateKey('star_toolbar.copy_w1_to_all')}
          onClick={copyFirstSquareToAll}
        />
      )}
      {Array.from({ length: count }, (_, square) => (
        <PanelTool
          key={square}
          icon={<StarSegmentIcon segment={square} segmentCount={Math.max(5, count)} />}
          label={fillPlaceholders(translateKey('star_toolbar.warped_square'), { number: square + 1 })}
          pressed={shows === 'warpedSquare' && shownSquare === square}
          onClick={() => selectStarSquare(square)}
        />
      ))}
    </ToolRow>
  )
}
