/*
 * Draws the tabs that choose where the picker takes its beads from. The caller holds the chosen
 * source and learns of another one through `onChanged`. The order of the tabs comes from
 * `pickerSources` and their faces from `labels`, which is keyed by the same names. One tab is left
 * out unless `partnerBrandVisible` permits it.
 */
import { Box, Tab, Tabs } from '@mui/material'
import { memo, useSyncExternalStore } from 'react'
import { assetAddress } from '../../platform/assets'
import { watchSignedInUser } from '../../platform/cloud/session'
import { partnerBrandVisible } from '../../services/feature-switches'
import { type PickerSource, pickerSources } from '../colour-sources'

/**
 * Built once when the module loads, so nothing in it can depend on state or on the theme of a
 * single drawing. A new source needs an entry here.
 */
const labels = {
  personal: 'Personal',
  miyuki: 'Miyuki',
  corvel: <img src={assetAddress('assets/corvel_logo.png')} alt="Corvel" height={28} />,
  toho: <SmallRange name="Toho" />,
  preciosa: <SmallRange name="Preciosa" />,
  custom: 'Custom',
}

/** A maker of whom only the first beads are there. */
function SmallRange({ name }: { readonly name: string }) {
  return (
    <span>
      {name}
      <Box component="span" sx={{ display: 'block', color: 'error.main', fontSize: 9, lineHeight: 1 }}>
        Coming soon
      </Box>
    </span>
  )
}

interface PickerTabsProps {
  readonly source: PickerSource
  /**
   * Should be the same function from one drawing to the next. A fresh arrow function each time
   * would defeat `memo`, and the tabs would be measured again at every redraw of the parent.
   */
  readonly onChanged: (source: PickerSource) => void
}

/** Measures itself whenever it is drawn: not while the user types. */
export const PickerTabs = memo(function PickerTabs({ source, onChanged }: PickerTabsProps) {
  // React compares the results of `partnerBrandVisible` and redraws when they differ. It asks
  // again while drawing and whenever `watchSignedInUser` signals; a change without a signal goes
  // unnoticed until the next drawing.
  const showsPartner = useSyncExternalStore(watchSignedInUser, partnerBrandVisible)
  return (
    <Tabs
      value={source}
      onChange={(_, chosen: PickerSource) => onChanged(chosen)}
      variant="scrollable"
      scrollButtons="auto"
      allowScrollButtonsMobile
      slotProps={{ indicator: { sx: { display: 'none' } } }}
      sx={(theme) => ({
        flexShrink: 0,
        minHeight: 44,
        marginInline: 1.5,
        paddingInline: '4px',
        borderRadius: '20px',
        background: theme.palette.scheme.surfaceContainer,
        '& .MuiTab-root': {
          minWidth: 55,
          minHeight: 44,
          padding: '0 6px',
          borderRadius: '22px',
          fontSize: 12,
          letterSpacing: 0,
          lineHeight: 1.1,
        },
        '& .MuiTabScrollButton-root': { width: 24 },
        '& .Mui-selected': {
          background: theme.palette.scheme.primaryContainer,
          backgroundClip: 'padding-box',
          borderBlock: '5px solid transparent',
        },
      })}
    >
      {pickerSources
        .filter((tab) => tab !== 'corvel' || showsPartner)
        .map((tab) => (
          <Tab key={tab} value={tab} label={labels[tab]} />
        ))}
    </Tabs>
  )
})
