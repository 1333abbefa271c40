/*
 * Shows the controls for the bead and the numbers of a new design and reports each change as a
 * partial choice, which the parent merges. The choice stores counts throughout; lengths are only
 * another view of them, converted on the way to the wheel and rounded back on the way out. Which
 * controls appear depends on the template. Only the unit and the switch between counts and lengths
 * are kept here, so they survive a change of template.
 */
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Star from '@mui/icons-material/Star'
import StarBorder from '@mui/icons-material/StarBorder'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import SwapVert from '@mui/icons-material/SwapVert'
import { Box, ToggleButton, ToggleButtonGroup, Typography } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { type ReactNode, useState } from 'react'
import { saveMeasurementUnit } from '../account/profile/measurement-unit'
import { userProfileStream } from '../account/profile/profile-stream'
import { maxDrops } from '../stitch/template-catalogue/drop-count'
import { forcesStandardBead } from '../stitch/template-catalogue/new-design-choice'
import type { NewDesignChoice, StarMode } from '../stitch/template-catalogue/stitch-template'
import { HorizontalWheelPicker, ValueWheelPicker } from '../ui/controls/wheel-picker'
import { translateKey } from '../ui/language/language'
import { useStore } from '../ui/use-store'
import { BeadSizeChooser } from './bead-size-picker'
import {
  canUseLengths,
  type LengthUnit,
  millimetresIn,
  millimetresPerCount,
  type NumberInput,
  normalizeUnit,
  numberInputs,
} from './new-design-numbers'

interface NewDesignOptionsProps {
  readonly choice: NewDesignChoice
  readonly onChange: (changes: Partial<NewDesignChoice>) => void
}

/** The bead and the numbers of a new design. */
export function NewDesignOptions({ choice, onChange }: NewDesignOptionsProps) {
  const { template, beadSize, dropCount, starMode } = choice
  const { profile } = useStore(userProfileStream)
  // Null means that no unit was picked here yet. Until then the unit follows the profile, even if
  // that arrives after the first render.
  const [chosenUnit, setChosenUnit] = useState<LengthUnit | null>(null)
  const [usesLengths, setUsesLengths] = useState(false)
  const unit = chosenUnit ?? normalizeUnit(profile?.preferredHeightMetric ?? 'cm')
  // Such a template dictates its bead, so the wheels stay visible but are dimmed, and `inert`
  // keeps pointer and keyboard away from them.
  const isFixedBead = forcesStandardBead(template)
  // The wish for lengths is kept apart from whether the template allows them. A template with a
  // fringe shows counts, and going back to a plain one brings the lengths back.
  const showsLengths = usesLengths && canUseLengths(choice)
  const inputs = numberInputs(choice)

  return (
    <Box sx={{ display: 'grid', gap: '16px' }}>
      <Box inert={isFixedBead} sx={{ opacity: isFixedBead ? 0.55 : 1 }}>
        <BeadSizeChooser
          currentBeadSize={beadSize}
          onChanged={(changed) => onChange({ beadSize: changed })}
        />
      </Box>
      <Box
        sx={{
          display: 'flex',
          justifyContent: 'center',
          alignItems: 'end',
          gap: 2,
          '&:empty': { display: 'none' },
        }}
      >
        {template.id === 'warped_square_star' && (
          <StarChoice chosen={starMode} onChoose={(changed) => onChange({ starMode: changed })} />
        )}
        {canUseLengths(choice) && <CountOrSize usesLengths={usesLengths} onChoose={setUsesLengths} />}
        {template.drops === 'free' && (
          <HorizontalWheelPicker
            caption={translateKey('new_grid_dialog.drop_size')}
            min={1}
            max={maxDrops}
            step={1}
            value={dropCount}
            onChanged={(changed) => onChange({ dropCount: changed })}
            showAsInteger
            thickness={28}
            itemExtent={28}
            visibleItems={3}
          />
        )}
      </Box>
      <Box sx={{ position: 'relative', display: 'flex', gap: inputs.length > 2 ? '8px' : '16px' }}>
        {inputs.map((input) => {
          const stepper = {
            input,
            value: choice[input.field],
            // The computed key makes each wheel report only its own number, so the others stay as
            // they are.
            onChanged: (changed: number) => onChange({ [input.field]: changed }),
          }
          const size = { unit, mmPerCount: millimetresPerCount(choice, input) }
          if (showsLengths) return <LengthStepper key={input.field} {...stepper} {...size} />
          // Where more than rows and columns defines the piece, a length computed from one number
          // could mislead, so null leaves it out.
          return <CountStepper key={input.field} {...stepper} size={canUseLengths(choice) ? size : null} />
        })}
        {showsLengths && (
          <UnitSwitch
            unit={unit}
            onChoose={(changed) => {
              // The local unit is set first, so the wheels change at once and don't wait for the
              // profile to be saved.
              setChosenUnit(changed)
              void saveMeasurementUnit(changed)
            }}
          />
        )}
      </Box>
    </Box>
  )
}

/**
 * An exclusive group reports null when the chosen button is pressed again, which is ignored so
 * that one stays chosen. The check has to be against null, because false is a real value here and
 * stands for counts.
 */
function CountOrSize({ usesLengths, onChoose }: { usesLengths: boolean; onChoose: (is: boolean) => void }) {
  return (
    <ToggleButtonGroup
      exclusive
      color="primary"
      value={usesLengths}
      onChange={(_, chosen: boolean | null) => chosen !== null && onChoose(chosen)}
    >
      <ToggleButton value={false}>{translateKey('new_grid_dialog.count')}</ToggleButton>
      <ToggleButton value={true}>{translateKey('new_grid_dialog.size')}</ToggleButton>
    </ToggleButtonGroup>
  )
}

/**
 * Each entry holds the mode, its icon and the translation key of its name, in the order of the
 * buttons.
 */
const starModes: readonly (readonly [StarMode, ReactNode, string])[] = [
  ['symmetricalStar', <Star key="star" />, 'new_grid_dialog.warped_square_star'],
  ['star5Pin', <StarBorder key="star" />, 'new_grid_dialog.warped_square_star_5pin'],
  ['star6Pin', <AutoAwesome key="star" />, 'new_grid_dialog.warped_square_star_6pin'],
]

/**
 * A second press on the chosen star reports null and is ignored. In the names, the first opening
 * bracket moves to a new line, and `pre-line` makes that break visible: "Star (x)" is shown as
 * "Star" above "(x)".
 */
function StarChoice({ chosen, onChoose }: { chosen: StarMode; onChoose: (mode: StarMode) => void }) {
  return (
    <ToggleButtonGroup
      exclusive
      color="primary"
      value={chosen}
      onChange={(_, mode: StarMode | null) => mode && onChoose(mode)}
      aria-label={translateKey('new_grid_dialog.star')}
      sx={{
        width: '100%',
        '& button': {
          flex: 1,
          gap: '6px',
          minHeight: 48,
          padding: '4px 6px',
          fontSize: 12,
          lineHeight: 1.25,
        },
        '& button:first-of-type': { fontWeight: 700 },
        '& svg': { fontSize: 20 },
      }}
    >
      {starModes.map(([mode, icon, name]) => (
        <ToggleButton key={mode} value={mode}>
          {icon}
          <span style={{ whiteSpace: 'pre-line' }}>{translateKey(name).replace(' (', '\n(')}</span>
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  )
}

interface StepperProps {
  readonly input: NumberInput
  /**
   * Counted in groups, not in beads: with two drops, 15 stands for 30 columns.
   */
  readonly value: number
  readonly onChanged: (value: number) => void
}

interface StepperSize {
  readonly unit: LengthUnit
  /** The length in millimetres that one more row, column or group adds to the piece. */
  readonly mmPerCount: number
}

/**
 * With 32 mm this gives 3.20 and the translated word for cm, or 1.26 and an inch sign. Two
 * decimals are always kept, so the text hardly changes its width while a wheel turns.
 */
function lengthText(millimetres: number, unit: LengthUnit): string {
  const length = (millimetres / millimetresIn[unit]).toFixed(2)
  return unit === 'cm' ? `${length} ${translateKey('new_grid_dialog.cm')}` : `${length}"`
}

function CountStepper({
  input,
  value,
  onChanged,
  size,
}: StepperProps & { readonly size: StepperSize | null }) {
  const { name, min, max, step, drops } = input
  const label = translateKey(name)
  // The length is only the second choice for the hint. Groups come first, as in "15 x 2-drop =
  // 30", because the wheel shows 15 while the piece gets 30. With neither, the hint is undefined
  // and its line is left out.
  const length = size ? lengthText(value * size.mmPerCount, size.unit) : undefined
  return (
    <Stepper label={label} hint={drops > 1 ? `${value} x ${drops}-drop = ${value * drops} ${label}` : length}>
      <ValueWheelPicker
        label={label}
        min={min}
        max={max}
        step={step}
        value={value}
        onChanged={onChanged}
        showAsInteger
        height={120}
      />
    </Stepper>
  )
}

/** Sets the same number as `CountStepper`, but shows it as a length. */
function LengthStepper({ input, value, onChanged, unit, mmPerCount }: StepperProps & StepperSize) {
  // Lengths are offered only for templates whose inputs are rows and columns, so any field other
  // than rows is the width.
  const { field, min, max, step, drops } = input
  const label = translateKey(field === 'rows' ? 'new_grid_dialog.height' : 'new_grid_dialog.width')
  // Limits, step and value are all scaled by the same factor, so each stop of the wheel is a whole
  // count. For rows of 1.6 mm in cm the factor is 0.16: 20 rows show as 3.20, and the next stop,
  // 3.36, divides back to 21. The rounding removes floating-point remainders, so the choice always
  // receives an integer. The hint shows the other unit and the number of beads, groups multiplied
  // out.
  const lengthPerCount = mmPerCount / millimetresIn[unit]
  return (
    <Stepper
      label={label}
      icon={field === 'rows' ? <SwapVert /> : <SwapHoriz />}
      hint={
        <>
          <bdi>{lengthText(value * mmPerCount, unit === 'cm' ? 'inches' : 'cm')}</bdi> ≈ {value * drops}{' '}
          {translateKey(input.name)}
        </>
      }
    >
      <ValueWheelPicker
        label={label}
        min={min * lengthPerCount}
        max={max * lengthPerCount}
        step={step * lengthPerCount}
        value={value * lengthPerCount}
        onChanged={(changed) => onChanged(Math.round(changed / lengthPerCount))}
        unit={unit === 'cm' ? translateKey('new_grid_dialog.cm') : '"'}
        decimals={2}
        height={120}
      />
    </Stepper>
  )
}

interface LabelledStepperProps {
  readonly label: string
  readonly icon?: ReactNode
  /**
   * Undefined removes the whole line, while any other value reserves at least one line of height.
   */
  readonly hint?: ReactNode
  readonly children: ReactNode
}

/**
 * Neighbouring steppers share the width equally, and `minWidth: 0` lets them shrink below the
 * width of their texts. The automatic top margin pushes the wheels to the bottom, so they line up
 * even if one hint takes more lines than the other.
 */
function Stepper({ label, icon, hint, children }: LabelledStepperProps) {
  return (
    <Box sx={{ flex: 1, minWidth: 0, display: 'flex', flexDirection: 'column', alignItems: 'center' }}>
      <Typography
        component="span"
        sx={{
          fontSize: 14,
          fontWeight: 600,
          textAlign: 'center',
          '& svg': { marginInlineStart: '2px', fontSize: 16, verticalAlign: '-3px' },
        }}
      >
        {label}
        {icon}
      </Typography>
      {hint !== undefined && (
        <Typography
          component="span"
          color="textSecondary"
          sx={{ minHeight: '1.4em', fontSize: 12, lineHeight: 1.4, textAlign: 'center' }}
        >
          {hint}
        </Typography>
      )}
      <Box
        sx={({ palette }) => ({
          width: '100%',
          marginTop: 'auto',
          border: `1px solid ${alpha(palette.primary.main, 0.2)}`,
          borderRadius: '12px',
          background: alpha(palette.primary.main, 0.05),
        })}
      >
        {children}
      </Box>
    </Box>
  )
}

/** Small enough to fit between the names of the two wheels, but with a touch target as large as a finger. */
function UnitSwitch({ unit, onChoose }: { unit: LengthUnit; onChoose: (unit: LengthUnit) => void }) {
  // The switch is positioned against the row of wheels, which has to stay `position: relative`,
  // and takes no space from them. The invisible `::before` of each button adds 8 px above and
  // below to the touch area without making the button look taller. Pressing the chosen unit again
  // reports null, which is ignored.
  return (
    <ToggleButtonGroup
      exclusive
      color="primary"
      value={unit}
      onChange={(_, chosen: LengthUnit | null) => chosen && onChoose(chosen)}
      aria-label={translateKey('new_grid_dialog.unit')}
      sx={({ palette }) => ({
        position: 'absolute',
        top: -8,
        insetInline: 0,
        marginInline: 'auto',
        width: 'fit-content',
        height: 26,
        '& button': {
          minWidth: 38,
          padding: '0 8px',
          borderRadius: '7px',
          textTransform: 'none',
          fontSize: 13,
        },
        '& button::before': { content: '""', position: 'absolute', insetBlock: -8, insetInline: 0 },
        '& button.Mui-selected, & button.Mui-selected:hover': {
          background: palette.primary.main,
          color: palette.primary.contrastText,
        },
      })}
    >
      <ToggleButton value="cm">cm</ToggleButton>
      <ToggleButton value="inches" aria-label="inches">
        "
      </ToggleButton>
    </ToggleButtonGroup>
  )
}
