/*
 * Opens the bead picker and runs it from one state object with the source, the filter, the ticks
 * and the current colour. The dialog hands parts of that state to the list, the filters and the
 * colour field, which report changes through callbacks. Control takes one of two ways: ticked
 * beads go to the palette while the dialog stays open, or a single colour is chosen and applied
 * just before the dialog closes. The dialog's own ways out all pass the last state to leavePicker
 * before they close it.
 */
import Inventory from '@mui/icons-material/Inventory2Outlined'
import MoreVert from '@mui/icons-material/MoreVert'
import Palette from '@mui/icons-material/PaletteOutlined'
import Restore from '@mui/icons-material/Restore'
import { Box, Button, IconButton, ListItemIcon, MenuItem, Typography } from '@mui/material'
import { useCallback, useEffect, useId, useMemo, useRef, useState } from 'react'
import type { Argb } from '../basics/argb'
import { normalizeBeadCode } from '../colour/bead-colour'
import { colorDatabase } from '../colour/colour-database'
import { type BeadFilter, filterBeads } from '../colour/colour-families'
import { colorOverridesProvider, recolouredBeads, resetColorOverrides } from '../colour/colour-overrides'
import { type PickerBead, type PickerSource, pickerBeads, publishedStock } from '../colour/colour-sources'
import { closestBeadColor } from '../colour/nearest-bead'
import { logColorCodeActivity } from '../services/colour-analytics'
import { IconPress } from '../ui/controls/icon-press'
import { Menu } from '../ui/controls/menu'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import { showSuccessToast } from '../ui/messages/messages'
import { englishView } from '../ui/theme'
import { useStore } from '../ui/use-store'
import { AddToInventoryButton } from './add-to-inventory-button'
import { DisplayModeSwitch } from './bead-colour-chips'
import { BeadList } from './bead-list'
import { beadTray } from './bead-trays'
import { ColourField } from './colour-field'
import { editColorOverride } from './custom-colour-dialog'
import { BeadSearch, PickerFilters } from './picker-filters'
import {
  addBeadsToPalette,
  applyPickedColour,
  beadDisplayMode,
  leavePicker,
  openTab,
  type PickerOpening,
  pickerBrands,
  recolourPicker,
  setBeadDisplayMode,
  startPicker,
  tickedBeads,
  toggled,
} from './picker-state'
import { PickerTabs } from './picker-tabs'

/**
 * Lets the user choose beads for the palette, or one that replaces a colour of the design. Returns
 * 'inventory' when the user wants to see their stock.
 */
export async function showBeadColorPicker(opening: PickerOpening = {}): Promise<'inventory' | undefined> {
  // Read before the dialog opens, because the dialog takes the focus.
  const opener = document.activeElement
  const next = await openDialog<'inventory'>((close) => <BeadColorPicker opening={opening} onClose={close} />)
  // The dialog has disableRestoreFocus, so the focus is returned here. Waiting for a frame gives
  // the caller, who gets the result earlier, the chance to focus something else.
  requestAnimationFrame(() => {
    // The focus falls back to the body when the focused element leaves the page. Any other element
    // was focused on purpose and keeps the focus.
    const isFocusElsewhere = document.activeElement !== document.body
    if (isFocusElsewhere || !(opener instanceof HTMLElement)) return
    // Without scrolling, so that new beads stay visible in the colour strip.
    opener.focus({ preventScroll: true })
  })
  return next
}

interface BeadColorPickerProps {
  readonly opening: PickerOpening
  /**
   * The argument becomes the result of showBeadColorPicker. Without one the dialog just closes.
   */
  readonly onClose: (next?: 'inventory') => void
}

/**
 * The dialog itself. It keeps the state for all tabs, so that ticks, filter and colour are at hand
 * for the buttons at the bottom, whichever part is shown above them.
 */
function BeadColorPicker({ opening, onClose: leave }: BeadColorPickerProps) {
  const titleId = useId()
  const scroller = useRef<HTMLDivElement>(null)
  // Created once and kept, because the identity of this object later tells whether anything has
  // changed since the opening.
  const [start] = useState(() => startPicker(opening))
  const [state, setState] = useState(start)
  const [mode, setMode] = useState(beadDisplayMode)
  // Follows changes of bead colours while the dialog is open. The subscription is made only once,
  // so it must update from the old state it is given: the state of the first render would undo
  // later ticks and filters.
  useEffect(
    () => recolouredBeads.subscribe((newColours) => setState((old) => recolourPicker(old, newColours))),
    [],
  )

  // Used by the dialog, the Close or Cancel button and finish. leavePicker comes first and gets
  // the state as it was last rendered.
  const onClose = () => {
    leavePicker(state)
    leave()
  }
  const openInventory = () => {
    leavePicker(state)
    leave('inventory')
  }
  const { source, filter, ticked, colour } = state
  // Compared with undefined because 0, a fully transparent colour, is a valid target too.
  const replaces = state.replaceTarget !== undefined
  // Several beads can be ticked only for the palette. A replacement and the custom tab end in one
  // colour, so there a choice sets the colour and the buttons become Cancel with Replace or Save.
  const ticksBeads = !replaces && source !== 'custom'
  const brand = pickerBrands[source]

  // The new tab begins at the top, as the scroll position belongs to the list of the old one.
  // Opening a source without a brand is not logged.
  const changeTab = useCallback(
    (tab: PickerSource) => {
      setState((old) => openTab(old, tab, opening))
      scroller.current?.scrollTo({ top: 0 })
      const brand = pickerBrands[tab]
      if (brand) void logColorCodeActivity('tab_open', brand, 'color_picker')
    },
    [opening],
  )
  // Takes only the changed fields of the filter, so the search and the other filters can each
  // report their own part without erasing the rest. The ticks stay, even for beads that the filter
  // now hides.
  const changeFilter = (part: Partial<BeadFilter>) => {
    setState((old) => ({ ...old, filter: { ...old.filter, ...part } }))
    scroller.current?.scrollTo({ top: 0 })
  }
  const chooseColour = (chosen: Argb) => setState((old) => ({ ...old, colour: chosen }))
  // Ticks are kept by key, not by place in the list, so filtering does not move them to other
  // beads. The set is replaced by a new one.
  const tickBead = ({ key }: PickerBead) => setState((old) => ({ ...old, ticked: toggled(old.ticked, key) }))
  // Adds the ticked beads and leaves the dialog open with no ticks, ready for more. The beads are
  // collected first, since the message still needs their count afterwards.
  const addToPalette = () => {
    const beads = tickedBeads(state)
    for (const bead of beads) {
      const colorCode = normalizeBeadCode(bead.code)
      const brand = pickerBrands[source] ?? 'Unknown'
      // A code that normalizeBeadCode cannot turn into a value is left out of the log, but its
      // bead still goes to the palette.
      if (colorCode) void logColorCodeActivity('palette_add', brand, 'color_picker', { colorCode })
    }
    addBeadsToPalette(beads)
    setState((old) => ({ ...old, ticked: new Set() }))
    showSuccessToast(`Added ${beads.length} ${beads.length > 1 ? 'colors' : 'color'} to palette`)
  }
  // Applies the colour while the opening and the state are at hand, then leaves like Cancel does.
  const finish = () => {
    applyPickedColour(state, opening)
    onClose()
  }

  return (
    <Dialog
      disableRestoreFocus
      onClose={onClose}
      aria-labelledby={titleId}
      slotProps={{ paper: { sx: paperStyles } }}
    >
      <Box sx={{ display: 'flex', alignItems: 'center', minHeight: 52, padding: '6px 12px 6px 20px' }}>
        <Typography id={titleId} component="h2" sx={{ flexGrow: 1, fontSize: 18, fontWeight: 700 }}>
          {replaces ? 'Replace Color' : 'Pick a Bead Color'}
        </Typography>
        <CustomizationsMenu />
        {source !== 'custom' && (
          <DisplayModeSwitch
            mode={mode}
            onChanged={(chosen) => {
              // The local state redraws the list at once. Passing the mode on is not awaited, so
              // the switch never waits for it.
              setMode(chosen)
              void setBeadDisplayMode(chosen)
            }}
          />
        )}
      </Box>
      <Box sx={{ display: 'flex', flexShrink: 0, '& > :first-of-type': { flexShrink: 1 } }}>
        <PickerTabs source={source} onChanged={changeTab} />
        {source === 'personal' && (
          <IconPress icon={<Inventory />} label="Open Inventory" onClick={openInventory} />
        )}
      </Box>
      {source !== 'custom' && (
        <Box sx={{ padding: '8px 12px 0' }}>
          <BeadSearch key={source} filter={filter} onChanged={changeFilter} />
          <PickerFilters filter={filter} onChanged={changeFilter} />
        </Box>
      )}
      <Box ref={scroller} className="beads" sx={bodyStyles}>
        {source === 'custom' ? (
          <CustomColour colour={colour} onChanged={chooseColour} />
        ) : (
          <SourceBeads
            source={source}
            filter={filter}
            mode={mode}
            selected={colour}
            showsSelected={state === start}
            ticked={ticksBeads ? ticked : null}
            onTap={ticksBeads ? tickBead : (bead) => chooseColour(bead.colour)}
          />
        )}
      </Box>
      <Box className="ends" sx={actionStyles}>
        {ticksBeads && brand && (
          <AddToInventoryButton
            brand={brand}
            beads={tickedBeads(state)}
            onAdded={() => setState((old) => ({ ...old, ticked: new Set() }))}
          />
        )}
        <Button onClick={onClose}>{ticksBeads ? 'Close' : 'Cancel'}</Button>
        {ticksBeads ? (
          <Button
            variant="contained"
            startIcon={<Palette />}
            disabled={ticked.size === 0}
            onClick={addToPalette}
          >
            {ticked.size > 0 ? `+ Palette (${ticked.size})` : '+ Palette'}
          </Button>
        ) : (
          <Button variant="contained" onClick={finish}>
            {replaces ? 'Replace' : 'Save'}
          </Button>
        )}
      </Box>
    </Dialog>
  )
}

/**
 * The order of the media queries matters, because a later one overrides an earlier one. A phone of
 * 844 by 390 pixels matches the first three, and the third has to win with its full width and two
 * columns. The limits of 540 and 539.95 pixels keep the last two layouts apart.
 */
const paperStyles = {
  width: '98vw',
  maxWidth: 'calc(100vw - 8px)',
  height: '85dvh',
  maxHeight: 'calc(100dvh - 48px)',
  margin: '24px 4px',
  '@media (min-width: 600px)': { width: '95vw', maxWidth: 'calc(100vw - 48px)', margin: '24px' },
  '@media (orientation: landscape)': { width: '85dvh' },
  // A phone in landscape: the search and filters are beside the beads, and both use the full height.
  '@media (orientation: landscape) and (max-height: 500px) and (min-width: 540px)': {
    display: 'grid',
    gridTemplate: 'auto auto auto minmax(0, 1fr) / 344px minmax(0, 1fr)',
    alignItems: 'start',
    width: '100vw',
    maxWidth: '100vw',
    height: '100dvh',
    maxHeight: '100dvh',
    margin: 0,
    borderRadius: 0,
    '& > *': { gridColumn: 1 },
    '& > .beads': { gridArea: '1 / 2 / -1 / 2', height: '100%', paddingTop: 1 },
    '& > .ends': { gridRow: 4, alignSelf: 'end' },
    '& > .ends > button': { minWidth: 0, paddingInline: 1.25, fontSize: 13, whiteSpace: 'nowrap' },
  },
  // A laptop page at 400 % zoom: the whole dialog scrolls, or there would be no space for beads.
  '@media (max-height: 500px) and (max-width: 539.95px)': {
    display: 'block',
    width: '100vw',
    maxWidth: '100vw',
    height: 'auto',
    maxHeight: '100dvh',
    margin: 0,
    '& > .beads': { position: 'static', overflow: 'visible' },
  },
  ...englishView,
} as const

/** Fits three buttons with their counts in one row, even on the smallest phones. */
const actionStyles = {
  display: 'flex',
  flexWrap: 'wrap',
  justifyContent: 'flex-end',
  gap: 1,
  padding: '6px 12px',
  '& .MuiButton-root': { whiteSpace: 'nowrap' },
  '@media (max-width: 400px), (max-height: 500px)': { '& .MuiButton-startIcon': { display: 'none' } },
} as const

/**
 * The beads take the height that the other rows leave and scroll on their own. Containing the
 * overscroll keeps a swipe at the end of the list from moving what lies behind.
 */
const bodyStyles = {
  position: 'relative',
  boxSizing: 'border-box',
  flexGrow: 1,
  minHeight: 0,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  padding: '0 12px 8px',
} as const

interface SourceBeadsProps {
  readonly source: PickerSource
  readonly filter: BeadFilter
  readonly mode: 'grid' | 'list'
  readonly selected: Argb
  /**
   * True until the state first changes, so the list goes to the selected bead on opening but does
   * not jump there after a tap or a new filter.
   */
  readonly showsSelected: boolean
  /**
   * Null turns ticking off, and a tap then chooses the colour of the bead.
   */
  readonly ticked: ReadonlySet<string> | null
  readonly onTap: (bead: PickerBead) => void
}

/**
 * Shows the beads of one source that pass the filter, or a message when none do. The marks are
 * handed to the list untouched.
 */
function SourceBeads({ source, filter, mode, onTap, ...marks }: SourceBeadsProps) {
  // The values of these two stores are not used here. Subscribing renders the component again when
  // they change, so that pickerBeads is asked again.
  useStore(colorDatabase)
  useStore(publishedStock)
  const { overrides } = useStore(colorOverridesProvider)
  const all = pickerBeads(source)
  // Ticking a bead renders this again too, but filters again only if pickerBeads returns another
  // array or the filter object is new.
  const beads = useMemo(() => filterBeads(all, filter), [all, filter])
  const brand = pickerBrands[source]

  // The message quotes the search text if there is one. An empty source and a list emptied by the
  // other filters alone share the second message.
  if (beads.length === 0) {
    return (
      <Typography role="status" sx={{ padding: 4, textAlign: 'center', color: 'text.secondary' }}>
        {filter.text ? `No colors found for '${filter.text}'` : 'No colors available in this list'}
      </Typography>
    )
  }
  // Counts the beads after filtering, and also names the list for screen readers.
  const caption = `${beads.length} colors`
  return (
    <>
      <Typography role="status" sx={{ paddingBottom: 0.5, fontSize: 12, color: 'text.secondary' }}>
        {caption}
      </Typography>
      <BeadList
        beads={beads}
        mode={mode}
        label={caption}
        overrides={overrides}
        {...marks}
        onTap={onTap}
        onLongPress={brand ? (bead) => void editColorOverride(bead, brand) : undefined}
      />
    </>
  )
}

/** A colour field for any colour, and the nearest bead. */
function CustomColour({ colour, onChanged }: { colour: Argb; onChanged: (colour: Argb) => void }) {
  // A change in the field goes up to the picker state and comes back as the colour, so the nearest
  // bead follows it. The bead is only shown: the chosen colour stays that of the field.
  const bead = closestBeadColor(colour)
  return (
    <Box sx={{ display: 'grid', gap: 2, paddingTop: 2 }}>
      <ColourField start={colour} onChanged={onChanged} />
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1.5, maxWidth: 420, margin: 'auto' }}>
        <Box
          sx={{ flexShrink: 0, width: 72, height: 56, borderRadius: '10px' }}
          style={beadTray(bead.colour, bead.finish)}
        />
        <Typography variant="body2">
          {translateKey('picker.nearest_bead')}
          <br />
          <b>{bead.code}</b> {bead.name}
        </Typography>
      </Box>
    </Box>
  )
}

/** Resets the user's own bead colours. Hidden when there are none. */
function CustomizationsMenu() {
  const count = useStore(colorOverridesProvider).overrides.size
  // The pressed button while the menu is open, and null while it is closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  // Closes the menu before asking. A refusal leaves all colours as they are, and the success
  // message waits until the reset is done.
  const resetAll = async () => {
    setAnchor(null)
    const agreed = await confirm({
      title: 'Reset All Customizations?',
      text: `This will restore ${count} color(s) to their original values.`,
      action: 'Reset All',
      danger: true,
    })
    if (!agreed) return
    await resetColorOverrides()
    showSuccessToast('All customizations reset')
  }
  // This return must stay below the hooks, which React needs in the same order on every render.
  if (count === 0) return null
  return (
    <>
      <IconButton aria-label="Options" title="Options" onClick={(event) => setAnchor(event.currentTarget)}>
        <MoreVert />
      </IconButton>
      <Menu open={anchor !== null} anchorEl={anchor} onClose={() => setAnchor(null)}>
        <MenuItem onClick={resetAll} sx={{ minHeight: 48 }}>
          <ListItemIcon>
            <Restore />
          </ListItemIcon>
          Reset All Customizations ({count})
        </MenuItem>
      </Menu>
    </>
  )
}
