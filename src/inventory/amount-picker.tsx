/*
 * Lets the user turn a wheel to an amount and choose between grams and a bead count. It keeps no
 * amount itself: each change goes to the parent, which must pass the new amount back.
 */
import { Box, Chip, Typography } from '@mui/material'
import { ValueWheelPicker } from '../ui/controls/wheel-picker'
import { switchUnit, type TypedAmount, wheelOf } from './stock-amounts'

interface AmountPickerProps {
  readonly amount: TypedAmount
  /**
   * Limits both the wheel and the conversion between units.
   */
  readonly maxBeads: number
  readonly onChanged: (amount: TypedAmount) => void
}

/** Picks an amount of beads by weight or number. */
export function AmountPicker({ amount, maxBeads, onChanged }: AmountPickerProps) {
  const { value, unit } = amount
  const isWeighed = unit === 'grams'
  // The unit is the wheel's key, so switching units mounts a fresh wheel with the other range.
  // Turning it keeps the unit, while a chip converts the value through `switchUnit`.
  return (
    <Box sx={{ display: 'grid', gap: 2 }}>
      <ValueWheelPicker
        key={unit}
        {...wheelOf(unit, maxBeads)}
        value={value}
        unit={isWeighed ? 'g' : 'beads'}
        showAsInteger={!isWeighed}
        height={200}
        label="Amount"
        onChanged={(turned) => onChanged({ value: turned, unit })}
      />
      <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center', gap: 1 }}>
        <Typography variant="body2">Unit:</Typography>
        {(['grams', 'count'] as const).map((offered) => (
          <Chip
            key={offered}
            clickable
            label={offered === 'grams' ? 'Grams' : 'Count'}
            color={offered === unit ? 'primary' : 'default'}
            variant={offered === unit ? 'filled' : 'outlined'}
            aria-pressed={offered === unit}
            onClick={() => onChanged(switchUnit(amount, offered, maxBeads))}
            sx={{ height: 40, borderRadius: '20px', paddingInline: 0.5 }}
          />
        ))}
      </Box>
    </Box>
  )
}
