import Check from '@mui/icons-material/Check'
import GridView from '@mui/icons-material/GridView'
import Tune from '@mui/icons-material/Tune'
import ViewList from '@mui/icons-material/ViewList'
import { ButtonBase, type ButtonBaseProps, type Theme, ToggleButton, ToggleButtonGroup } from '@mui/material'
import { memo } from 'react'
import type { PickerBead } from '../colour/colour-sources'
import { translateKey } from '../ui/language/language'
import { swatches } from '../ui/swatches'
import { beadTray } from './bead-trays'
import type { BeadDisplayMode } from './picker-state'

interface BeadChipProps {
  readonly bead: PickerBead
  /** `grid` shows a compartment with the code, `list` a line with the code and the name. */
  readonly mode: BeadDisplayMode
  /** The index of the bead in the list. */
  readonly place: number
  /** True when the bead has the current colour. */
  readonly selected: boolean
  /** Whether the user has ticked the bead. Null when only one bead can be chosen. */
  readonly ticked: boolean | null
  readonly hasOverride: boolean
  /** True for the bead that Tab leads to. */
  readonly isTabStop: boolean
}

/** One bead of the list. Hundreds are rendered while the list scrolls, so all share the styles in `beadChipStyles`. */
export const BeadChip = memo(function BeadChip({
  bead,
  mode,
  place,
  selected,
  ticked,
  hasOverride,
  isTabStop,
}: BeadChipProps) {
  const { code, name, colour, finish, grams } = bead
  const marked = selected || ticked === true
  const weight = grams === undefined ? null : `${grams.toFixed(1)}g`
  const spoken = [code, name, weight, hasOverride && translateKey('picker.own_colour')]
  // Each bead shows another part of the tray picture, so that they do not all look the same.
  const shift = (place * 31) % 72
  return (
    // biome-ignore lint/a11y/useSemanticElements: a table cannot omit the rows that are not visible.
    <div
      role="gridcell"
      className={`bead-${mode}`}
      aria-label={spoken.filter(Boolean).join(', ')}
      aria-selected={ticked ?? selected}
      aria-current={(ticked !== null && selected) || undefined}
      tabIndex={isTabStop ? 0 : -1}
      data-place={place}
      data-mark={ticked ? 'ticked' : selected ? 'selected' : undefined}
    >
      <span
        className="tray"
        title={`${name} (${code})`}
        style={{ ...beadTray(colour, finish), backgroundPosition: `${shift}px ${shift * 2}px` }}
      />
      {mode === 'grid' ? (
        <>
          {weight && <span className="label grams">{weight}</span>}
          <span className="label code">{code}</span>
        </>
      ) : (
        <span className="words">
          <b>{code}</b>
          {weight && <span className="grams">{weight}</span>}
          <span className="name">{name}</span>
        </span>
      )}
      {marked && <Check className="check" />}
      {hasOverride && !marked && <span className="own-colour" />}
    </div>
  )
})

const clipped = { overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' } as const

/** Styles for the container of the chips. One set for all is faster than one for each. */
export const beadChipStyles = ({ palette }: Theme) => ({
  '& [role=gridcell]': {
    position: 'relative',
    boxSizing: 'border-box',
    borderRadius: '10px',
    cursor: 'pointer',
    userSelect: 'none',
    WebkitTouchCallout: 'none',
    WebkitTapHighlightColor: 'transparent',
  },
  '& [role=gridcell]::after': {
    content: '""',
    position: 'absolute',
    inset: 0,
    border: `1px solid ${palette.scheme.outlineVariant}`,
    borderRadius: 'inherit',
    pointerEvents: 'none',
  },
  '& [data-mark=selected]::after': { border: `2.5px solid ${swatches.blue[300]}` },
  '& [data-mark=ticked]::after': { border: `2.5px solid ${swatches.green[500]}` },
  '& [role=gridcell]:focus-visible': { boxShadow: `0 0 0 3px ${palette.primary.main}` },
  '& .tray': { display: 'block', height: '100%', borderRadius: 'inherit' },
  '& .label': {
    ...clipped,
    position: 'absolute',
    insetInline: 0,
    paddingInline: '2px',
    background: 'rgb(0 0 0 / 0.55)',
    color: '#fff',
    fontSize: 12,
    fontWeight: 700,
    lineHeight: '18px',
    textAlign: 'center',
  },
  '& .label.code': { bottom: 0, borderRadius: '0 0 10px 10px' },
  '& .label.grams': { top: 0, borderRadius: '10px 10px 0 0' },
  '& .bead-list': { display: 'flex', alignItems: 'center', gap: '8px', background: palette.background.paper },
  '& .bead-list .tray': { flexShrink: 0, width: 40, borderRadius: '10px 0 0 10px' },
  '& .words': { minWidth: 0, paddingInlineEnd: '6px', fontSize: 11, lineHeight: 1.2 },
  '& .words b': { fontSize: 13 },
  '& .words .grams': {
    marginInlineStart: '6px',
    padding: '0 6px',
    borderRadius: '8px',
    background: palette.scheme.surfaceContainerHigh,
  },
  '& .words .name': {
    display: '-webkit-box',
    overflow: 'hidden',
    color: palette.text.secondary,
    WebkitBoxOrient: 'vertical',
    WebkitLineClamp: '2',
  },
  '& .check': {
    position: 'absolute',
    top: 5,
    insetInlineEnd: 5,
    padding: '2px',
    borderRadius: '50%',
    background: swatches.green[500],
    color: '#fff',
    fontSize: 18,
  },
  '& [data-mark=selected] .check': { background: swatches.blue[300] },
  '& .own-colour': {
    position: 'absolute',
    top: 5,
    insetInlineEnd: 5,
    width: 10,
    height: 10,
    borderRadius: '50%',
    background: swatches.orange[500],
    boxShadow: '0 0 0 1.5px #fff',
  },
})

interface DisplayModeSwitchProps {
  readonly mode: BeadDisplayMode
  readonly onChanged: (mode: BeadDisplayMode) => void
}

export function DisplayModeSwitch({ mode, onChanged }: DisplayModeSwitchProps) {
  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      color="primary"
      value={mode}
      onChange={(_, chosen: BeadDisplayMode | null) => chosen && onChanged(chosen)}
      sx={{ '& button': { minWidth: 44, minHeight: 44 } }}
    >
      <ToggleButton value="grid" aria-label="Grid view" title="Grid view">
        <GridView fontSize="small" />
      </ToggleButton>
      <ToggleButton value="list" aria-label="List view" title="List view">
        <ViewList fontSize="small" />
      </ToggleButton>
    </ToggleButtonGroup>
  )
}

interface SourcePillProps extends ButtonBaseProps {
  readonly name: string
  /** Dims the button when the source has no beads. */
  readonly isEmpty: boolean
}

/** A button with the name of the current colour source. */
export function SourcePill({ name, isEmpty, ...button }: SourcePillProps) {
  return (
    <ButtonBase
      {...button}
      sx={(theme) => ({
        gap: '4px',
        width: 82,
        height: 44,
        borderRadius: '22px',
        background: theme.palette.scheme.surfaceContainerHigh,
        color: isEmpty ? theme.palette.text.disabled : theme.palette.text.primary,
        fontSize: 12,
        fontWeight: 700,
        '&.Mui-focusVisible': { outline: `2px solid ${theme.palette.primary.main}` },
      })}
    >
      <Tune sx={{ fontSize: 18 }} />
      {name}
    </ButtonBase>
  )
}
