import ContentCopy from '@mui/icons-material/ContentCopy'
import ContentCut from '@mui/icons-material/ContentCut'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import Flip from '@mui/icons-material/Flip'
import Gesture from '@mui/icons-material/Gesture'
import RotateRight from '@mui/icons-material/RotateRight'
import SquareOutlined from '@mui/icons-material/SquareOutlined'
import { Box, ButtonBase, IconButton, Tooltip } from '@mui/material'
import { alpha } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { translateKey } from '../../../ui/language/language'
import { type Swatch, swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import { clipboardContentState, copySelection, mainDropPreview } from '../../state/clipboard-content'
import { deleteSelectedBeads, rotateSelectionClockwise } from '../../state/selection-edits'
import { clearSelection, mainSelection } from '../../state/selection-store'
import { cutModeProvider, selectionToolMode } from '../../state/tool-modes'
import { mirrorSeenSelection } from '../../view/seen-mirrors'
import { ClipboardChip } from './clipboard-chip'
import { ToolRow } from './panel-tool'

/** Selects beads and does something with them. */
export function SelectionPanel() {
  const content = useStore(clipboardContentState)
  const hasSelection = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  return (
    <Box sx={{ position: 'relative', paddingBlock: '4px' }}>
      {/* Lies over the lower end of the grid, so that a selection does not move what was selected. */}
      <Box sx={overGrid}>
        {content && <ClipboardChip content={content} />}
        {hasSelection && <DeleteSelectionButton />}
      </Box>
      <ToolRow gap={6}>
        <ShapeChoice />
        <CopyChoice />
        <Transforms />
      </ToolRow>
    </Box>
  )
}

const overGrid = {
  position: 'absolute',
  bottom: '100%',
  insetInline: 0,
  display: 'flex',
  justifyContent: 'center',
  gap: '6px',
  marginBottom: '6px',
  pointerEvents: 'none',
  '& > *': { pointerEvents: 'auto' },
} as const

function DeleteSelectionButton() {
  const remove = () => {
    deleteSelectedBeads(mainSelection.getState().selectedCells)
    clearSelection()
    mainDropPreview.setState(null, true)
  }
  return (
    <Tooltip title={translateKey('grid_controls.remove')}>
      <IconButton
        onClick={remove}
        sx={({ palette: { scheme } }) => ({
          background: scheme.errorContainer,
          color: scheme.onErrorContainer,
          '&:hover': { background: scheme.errorContainer },
        })}
      >
        <DeleteOutlined sx={{ fontSize: 20 }} />
      </IconButton>
    </Tooltip>
  )
}

function ShapeChoice() {
  const mode = useStore(selectionToolMode)
  return (
    <Segments>
      <Segment
        icon={<SquareOutlined />}
        label={translateKey('selection.mode.rectangle')}
        tooltip={translateKey('selection.tooltip.rectangle_mode')}
        selected={mode === 'rectangle'}
        onClick={() => selectionToolMode.setState('rectangle', true)}
      />
      <Segment
        icon={<Gesture />}
        label={translateKey('selection.mode.lasso')}
        tooltip={translateKey('selection.tooltip.lasso_mode')}
        selected={mode === 'lasso'}
        onClick={() => selectionToolMode.setState('lasso', true)}
      />
    </Segments>
  )
}

function CopyChoice() {
  const isCut = useStore(cutModeProvider)
  return (
    <Segments>
      <Segment
        icon={<ContentCopy />}
        label={translateKey('selection.copy')}
        colour={swatches.blue[700]}
        selected={!isCut}
        onClick={() => copySelection(false)}
      />
      <Segment
        icon={<ContentCut />}
        label={translateKey('selection.cut')}
        colour={swatches.orange[900]}
        selected={isCut}
        onClick={() => copySelection(true)}
      />
    </Segments>
  )
}

/** Two choices of which one holds. */
function Segments({ children }: { readonly children: ReactNode }) {
  return (
    <Box
      sx={{
        display: 'flex',
        overflow: 'hidden',
        borderRadius: '12px',
        background: (theme) => theme.palette.scheme.surfaceContainerHigh,
      }}
    >
      {children}
    </Box>
  )
}

interface SegmentProps {
  readonly icon: ReactNode
  readonly label: string
  readonly tooltip?: string
  readonly colour?: string
  readonly selected: boolean
  readonly onClick: () => void
}

function Segment({ icon, label, tooltip, colour, selected, onClick }: SegmentProps) {
  return (
    <Tooltip describeChild title={tooltip}>
      <ButtonBase
        aria-pressed={selected}
        onClick={onClick}
        sx={({ palette }) => ({
          flexDirection: 'column',
          gap: '1px',
          minWidth: 'clamp(46px, 12.8vw, 56px)',
          paddingInline: '4px',
          whiteSpace: 'nowrap',
          height: 46,
          fontSize: 11,
          fontWeight: 600,
          lineHeight: '14px',
          ...(selected && {
            background: colour ?? palette.primary.main,
            color: colour ? '#fff' : palette.primary.contrastText,
          }),
          '& svg': { fontSize: 20 },
          '&.Mui-focusVisible': { boxShadow: `inset 0 0 0 2px ${palette.text.primary}` },
        })}
      >
        {icon}
        {label}
      </ButtonBase>
    </Tooltip>
  )
}

function Transforms() {
  const hasSelection = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  return (
    <Box sx={{ display: 'flex', gap: '2px' }}>
      <TransformButton
        icon={<Flip sx={{ rotate: '90deg' }} />}
        tooltip={translateKey('selection.tooltip.mirror_vertical')}
        hue={swatches.purple}
        disabled={!hasSelection}
        onClick={() => mirrorSeenSelection(false)}
      />
      <TransformButton
        icon={<Flip />}
        tooltip={translateKey('selection.tooltip.mirror_horizontal')}
        hue={swatches.purple}
        disabled={!hasSelection}
        onClick={() => mirrorSeenSelection(true)}
      />
      <TransformButton
        icon={<RotateRight />}
        tooltip={translateKey('selection.tooltip.rotate_clockwise')}
        hue={swatches.teal}
        disabled={!hasSelection}
        onClick={() => rotateSelectionClockwise(mainSelection.getState().selectedCells)}
      />
    </Box>
  )
}

interface TransformButtonProps {
  readonly icon: ReactNode
  readonly tooltip: string
  readonly hue: Swatch
  readonly disabled: boolean
  readonly onClick: () => void
}

function TransformButton({ icon, tooltip, hue, disabled, onClick }: TransformButtonProps) {
  return (
    <Tooltip title={tooltip}>
      <span>
        <IconButton
          aria-label={tooltip}
          disabled={disabled}
          onClick={onClick}
          sx={{ background: alpha(hue[500], 0.16), color: hue[700] }}
        >
          {icon}
        </IconButton>
      </span>
    </Tooltip>
  )
}
