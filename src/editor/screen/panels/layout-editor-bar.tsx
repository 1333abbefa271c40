/*
 * Shows the buttons and the colour legend for editing the layout of rows or columns. The bar reads
 * just the current axis from `layoutEditProvider`, and its buttons call the functions of that
 * store directly. Repeat and Reset act on the layout being edited, while Cancel and Apply end the
 * editing. The two axis buttons behave as a pair, with the active one highlighted.
 */
import Check from '@mui/icons-material/Check'
import Close from '@mui/icons-material/Close'
import Repeat from '@mui/icons-material/Repeat'
import RestartAlt from '@mui/icons-material/RestartAlt'
import TableRows from '@mui/icons-material/TableRows'
import ViewColumn from '@mui/icons-material/ViewColumn'
import { Box, IconButton, Tooltip } from '@mui/material'
import { alpha } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { translateKey } from '../../../ui/language/language'
import { swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import {
  cancelLayoutEditing,
  finishLayoutEditing,
  layoutEditProvider,
  repeatLayoutPattern,
  resetLayoutPhases,
  switchLayoutAxis,
} from '../../state/layout-edit-store'

/** The controls of the layout editor. A tap on the grid moves the row or column. */
export function LayoutEditorBar() {
  // Selects the axis alone, so other changes in the store do not render the bar again. Both axis
  // buttons share `switchLayoutAxis`, which is not told which axis is wanted. The active button
  // therefore gets no handler, as a tap on it would otherwise switch to the other axis.
  const axis = useStore(layoutEditProvider, (state) => state.axis)
  return (
    <Box sx={{ display: 'grid', justifyItems: 'center', gap: '4px', paddingBlock: '6px' }}>
      <PhaseLegend />
      <Box sx={{ display: 'flex', gap: 1 }}>
        <LayoutEditorButton
          icon={<TableRows />}
          tooltip={translateKey('layout_editor.axis_rows', 'Rows')}
          selected={axis === 'rows'}
          onClick={axis === 'rows' ? undefined : switchLayoutAxis}
        />
        <LayoutEditorButton
          icon={<ViewColumn />}
          tooltip={translateKey('layout_editor.axis_columns', 'Columns')}
          selected={axis === 'columns'}
          onClick={axis === 'columns' ? undefined : switchLayoutAxis}
        />
        <LayoutEditorButton
          icon={<Repeat />}
          tooltip={translateKey('layout_editor.repeat', 'Repeat')}
          onClick={repeatLayoutPattern}
        />
        <LayoutEditorButton
          icon={<RestartAlt />}
          tooltip={translateKey('layout_editor.reset', 'Reset')}
          colour={swatches.orange[800]}
          onClick={resetLayoutPhases}
        />
        <LayoutEditorButton
          icon={<Close />}
          tooltip={translateKey('layout_editor.cancel', 'Cancel')}
          colour={swatches.red[600]}
          onClick={cancelLayoutEditing}
        />
        <LayoutEditorButton
          icon={<Check />}
          tooltip={translateKey('layout_editor.apply', 'Apply')}
          colour={swatches.green[600]}
          onClick={finishLayoutEditing}
        />
      </Box>
    </Box>
  )
}

/**
 * What one button of the bar needs. Whether `selected` is given separates the axis buttons from
 * those that perform an action.
 */
interface LayoutEditorButtonProps {
  readonly icon: ReactNode
  readonly tooltip: string
  /**
   * Used while the button is not selected. Without it, the secondary text colour of the theme
   * applies.
   */
  readonly colour?: string
  /** Only for buttons of which one is always selected. */
  readonly selected?: boolean
  /**
   * Left out for the axis button that is already active. That button is not disabled, but a tap on
   * it has no effect.
   */
  readonly onClick?: () => void
}

/**
 * The selected state takes precedence over `colour`. If `selected` is undefined, React omits
 * `aria-pressed`, so screen readers do not announce Repeat or Cancel as toggle buttons.
 */
function LayoutEditorButton({ icon, tooltip, colour, selected, onClick }: LayoutEditorButtonProps) {
  return (
    <Tooltip title={tooltip}>
      <IconButton
        aria-pressed={selected}
        onClick={onClick}
        sx={({ palette }) => ({
          background: palette.scheme.surfaceContainerHigh,
          color: selected ? palette.primary.main : (colour ?? palette.text.secondary),
        })}
      >
        {icon}
      </IconButton>
    </Tooltip>
  )
}

/** Explains the colours of the dots beside the rows or columns. */
function PhaseLegend() {
  // The fixed direction keeps the order 0, +.5, −.5 from left to right, even in a language that is
  // written from right to left.
  return (
    <Box dir="ltr" sx={{ display: 'flex', gap: 2 }}>
      <PhaseLegendEntry text="0" colour={swatches.grey[500]} />
      <PhaseLegendEntry text="+.5" colour={swatches.blue[500]} />
      <PhaseLegendEntry text="−.5" colour={swatches.orange[500]} />
    </Box>
  )
}

/**
 * One square with its text. The border has the full colour and the filling the same colour at 200
 * / 255, about 78 % opacity.
 */
function PhaseLegendEntry({ text, colour }: { readonly text: string; readonly colour: string }) {
  return (
    <Box sx={{ display: 'flex', alignItems: 'center', gap: '6px', color: 'text.secondary', fontSize: 12 }}>
      <Box
        component="span"
        sx={{ width: 12, height: 12, border: `1px solid ${colour}`, background: alpha(colour, 200 / 255) }}
      />
      {text}
    </Box>
  )
}
