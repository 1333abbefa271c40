/*
 * Lets the user enter an amount of beads by the fill level of a tube or by a typed value. The
 * parent keeps the entry from `useStockEntry`, hands it to `StockEntryFields`, which reports
 * changed copies, and gets the result from `enteredAmount`. One object holds the last input of
 * both tabs, so changing tabs loses neither, but the selected tab alone decides the amount.
 */
import { Box, Tab, Tabs } from '@mui/material'
import { useState } from 'react'
import type { Argb } from '../basics/argb'
import { AmountPicker } from './amount-picker'
import {
  amountAtLevel,
  fullTube,
  type StockAmount,
  type TubeLevel,
  type TypedAmount,
  typedAmount,
} from './stock-amounts'
import { TubeFillEstimator } from './tube-fill-estimator'

/**
 * The keys serve as tab values too, and `StockEntryTab` is derived from them.
 */
const labels = { estimator: 'Visual Estimator', manual: 'Manual' }
type StockEntryTab = keyof typeof labels

/** The last entry on each tab. */
interface StockEntry {
  readonly tab: StockEntryTab
  readonly level: TubeLevel
  readonly typed: TypedAmount
}

/**
 * `tab` matters at the first rendering only. Both tabs begin with 5 grams: a full 5 g tube and a
 * typed 5.
 */
export const useStockEntry = (tab: StockEntryTab) =>
  useState<StockEntry>({ tab, level: fullTube, typed: { value: 5, unit: 'grams' } })

export const enteredAmount = ({ tab, level, typed }: StockEntry, size: string): StockAmount =>
  tab === 'estimator' ? amountAtLevel(level, size) : typedAmount(typed, size)

interface StockEntryFieldsProps {
  /**
   * Must include `entry.tab`, since the tab bar finds the selected tab by its value.
   */
  readonly tabs: readonly StockEntryTab[]
  readonly entry: StockEntry
  readonly onChanged: (entry: StockEntry) => void
  readonly size: string
  readonly bead: { readonly colorValue: Argb; readonly name: string }
}

/** Enters an amount of beads by the fill level of a tube, by weight or by number. */
export function StockEntryFields({ tabs, entry, onChanged, size, bead }: StockEntryFieldsProps) {
  return (
    <Box>
      <Tabs
        variant="fullWidth"
        value={entry.tab}
        onChange={(_, tab: StockEntryTab) => onChanged({ ...entry, tab })}
        sx={{
          marginBottom: 2,
          borderBottom: 1,
          borderColor: 'divider',
          '@media (max-height: 500px)': { marginBottom: 1, '&, & .MuiTab-root': { minHeight: 36 } },
        }}
      >
        {tabs.map((tab) => (
          <Tab key={tab} value={tab} label={labels[tab]} />
        ))}
      </Tabs>
      {entry.tab === 'estimator' ? (
        <TubeFillEstimator
          level={entry.level}
          size={size}
          bead={bead}
          onChanged={(level) => onChanged({ ...entry, level })}
        />
      ) : (
        <AmountPicker
          amount={entry.typed}
          maxBeads={2000}
          onChanged={(typed) => onChanged({ ...entry, typed })}
        />
      )}
    </Box>
  )
}
