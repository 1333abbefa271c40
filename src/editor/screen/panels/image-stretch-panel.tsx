/*
 * Shows sliders and tools for stretching the tracing photograph vertically and horizontally. Both
 * factors, the active stretch mode and the aligned flag are read from `tracingImageProvider`, so
 * the sliders and whatever else writes to that store stay in step. A slider sends its new value to
 * `setStretchScale`, while the mode buttons write just the mode. Automatic alignment reports its
 * outcome in a message.
 */
import AutoFixHigh from '@mui/icons-material/AutoFixHigh'
import Check from '@mui/icons-material/Check'
import Height from '@mui/icons-material/Height'
import RestartAlt from '@mui/icons-material/RestartAlt'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import { Slider } from '@mui/material'
import type { ReactNode } from 'react'
import { classes } from '../../../ui/controls/press'
import { translateKey } from '../../../ui/language/language'
import { showErrorMessage, showSuccessMessage } from '../../../ui/messages/messages'
import { useStore } from '../../../ui/use-store'
import {
  resetStretch,
  type StretchMode,
  setStretchScale,
  tracingImageProvider,
} from '../../state/tracing-image'
import { autoAlignTracingImage } from '../../view/auto-align'
import { PanelTool, ToolRow } from './panel-tool'
import styles from './tracing-panel.module.css'

/**
 * Puts the shared prefix before a short name: `text('reset')` looks up `image_stretch.reset`.
 */
const text = (name: string) => translateKey(`image_stretch.${name}`)

/** Stretches the photograph until its outline matches the beads. */
export function ImageStretchPanel() {
  const { stretchMode, stretchX, stretchY, isAligned } = useStore(tracingImageProvider)
  // Returns a click handler instead of acting at once, so `onClick={stretch('none')}` does not
  // write to the store during rendering.
  const stretch = (mode: StretchMode) => () => tracingImageProvider.setState({ stretchMode: mode })
  // The aligned flag counts as a change of its own, so Reset stays available after an alignment
  // even if both factors are 1.
  const isChanged = stretchX !== 1 || stretchY !== 1 || isAligned
  return (
    <div className={styles.stretch}>
      <StretchSlider
        icon={<Height />}
        label={text('vertical')}
        value={stretchY}
        isActive={stretchMode === 'vertical'}
        onChange={(value) => setStretchScale({ stretchY: value })}
      />
      <StretchSlider
        icon={<SwapHoriz />}
        label={text('horizontal')}
        value={stretchX}
        isActive={stretchMode === 'horizontal'}
        onChange={(value) => setStretchScale({ stretchX: value })}
      />
      <ToolRow gap={2}>
        <PanelTool icon={<AutoFixHigh />} label={text('auto_align')} onClick={align} />
        <PanelTool
          icon={<Height />}
          label={text('vertical')}
          pressed={stretchMode === 'vertical'}
          onClick={stretch('vertical')}
        />
        <PanelTool
          icon={<SwapHoriz />}
          label={text('horizontal')}
          pressed={stretchMode === 'horizontal'}
          onClick={stretch('horizontal')}
        />
        <PanelTool icon={<RestartAlt />} label={text('reset')} disabled={!isChanged} onClick={resetStretch} />
        <PanelTool icon={<Check />} label={text('done')} onClick={stretch('none')} />
      </ToolRow>
      <p>{text(stretchMode === 'vertical' ? 'hint_vertical' : 'hint_horizontal')}</p>
    </div>
  )
}

/**
 * The boolean result decides between the two messages, so a failed alignment is also reported to
 * the user.
 */
function align() {
  if (autoAlignTracingImage()) showSuccessMessage(text('aligned_success'))
  else showErrorMessage(text('aligned_error'))
}

interface StretchSliderProps {
  readonly icon: ReactNode
  readonly label: string
  readonly value: number
  /** True while two fingers on the photograph change the same value. */
  readonly isActive: boolean
  readonly onChange: (value: number) => void
}

/** Two fingers can stretch beyond the range of the slider. It then stays at its end, but the number is exact. */
function StretchSlider({ icon, label, value, isActive, onChange }: StretchSliderProps) {
  // The limits repeat `min` and `max` of the slider below and must change with them. Exactly 0.5
  // and 1.5 are still in range. At 1.8 the thumb stands at 1.5, the output reads "1.80x" and the
  // extra style marks the difference.
  const isBeyond = value < 0.5 || value > 1.5
  return (
    <div className={classes(styles.slider, isActive && styles.active, isBeyond && styles.beyond)}>
      {icon}
      <Slider
        aria-label={label}
        min={0.5}
        max={1.5}
        step={0.005}
        value={value}
        onChange={(_, next) => onChange(next as number)}
        sx={{ color: 'var(--track, var(--primary))' }}
      />
      <output>{value.toFixed(2)}x</output>
    </div>
  )
}
