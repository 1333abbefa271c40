/*
 * Shows the current bead source as a pill that opens a menu of the offered sources with their bead
 * counts. The choice is read from and written to the store the caller passes in, so there is no
 * change callback. Names and counts are looked up afresh on each render, which is why the
 * component also subscribes to the stores behind them.
 */
import RadioButtonChecked from '@mui/icons-material/RadioButtonChecked'
import RadioButtonUnchecked from '@mui/icons-material/RadioButtonUnchecked'
import { Box, ListItemIcon, MenuItem, Tooltip } from '@mui/material'
import { useState } from 'react'
import type { Store } from '../basics/store'
import { colorDatabase } from '../colour/colour-database'
import {
  type PhotoColorSource,
  photoColorSources,
  publishedStock,
  sourceColours,
} from '../colour/colour-sources'
import { paletteProvider } from '../colour/palette/palette-state'
import { offeredColourSources } from '../services/feature-switches'
import { Menu } from '../ui/controls/menu'
import { useStore } from '../ui/use-store'
import { SourcePill } from './bead-colour-chips'

interface ColourSourceSelectorProps {
  readonly label: string
  /** Shown above the button. */
  readonly caption?: string
  /**
   * Two selectors given the same store show and change the same choice.
   */
  readonly source: Store<PhotoColorSource>
}

/** A menu of bead sources. Sources without beads are disabled. */
export function ColourSourceSelector({ label, caption, source }: ColourSourceSelectorProps) {
  // The values of these three calls are unused; they make the component render again when the bead
  // data changes. Without them, the counts and the disabled entries could go stale.
  useStore(colorDatabase)
  useStore(publishedStock)
  useStore(paletteProvider)
  const current = useStore(source)
  // Doubles as the open flag: null means closed, and an element is the pill that the menu is
  // placed against.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  // Used as both tooltip and accessible name, as the pill itself gets neither the label nor the
  // count.
  const hint = `${label}: ${photoColorSources[current]} (${sourceColours(current).length})`
  return (
    <Box sx={{ display: 'grid', justifyItems: 'center', gap: '3px', width: 82 }}>
      {caption && <Caption text={caption} />}
      <Tooltip title={hint}>
        <SourcePill
          name={photoColorSources[current]}
          isEmpty={sourceColours(current).length === 0}
          aria-label={hint}
          aria-haspopup="menu"
          onClick={(event) => setAnchor(event.currentTarget)}
        />
      </Tooltip>
      <Menu open={anchor !== null} anchorEl={anchor} onClose={() => setAnchor(null)}>
        {offeredColourSources().map((offered) => {
          // Zero disables the entry, so an empty source can't be chosen here. The current source
          // may still become empty later; the pill then shows it as empty but continues to open
          // the menu.
          const count = sourceColours(offered).length
          const isCurrent = offered === current
          return (
            <MenuItem
              key={offered}
              role="menuitemradio"
              aria-checked={isCurrent}
              disabled={count === 0}
              onClick={() => {
                // Writing to the store updates the pill through the subscription above; the menu
                // has to be closed separately.
                source.setState(offered, true)
                setAnchor(null)
              }}
              sx={{ minHeight: 48 }}
            >
              <ListItemIcon>
                {isCurrent ? <RadioButtonChecked color="primary" /> : <RadioButtonUnchecked />}
              </ListItemIcon>
              {photoColorSources[offered]}
              <Box
                component="span"
                sx={{ marginInlineStart: 'auto', paddingInlineStart: 3, color: 'text.secondary' }}
              >
                {count}
              </Box>
            </MenuItem>
          )
        })}
      </Menu>
    </Box>
  )
}

function Caption({ text }: { readonly text: string }) {
  // Limits the text to two lines. The line clamp works only together with the `-webkit-box`
  // display, the vertical orientation and the hidden overflow. The colours are fixed rather than
  // taken from the theme, so the dark text stays readable on its own pale background.
  return (
    <Box
      component="span"
      sx={{
        display: '-webkit-box',
        overflow: 'hidden',
        padding: '1px 4px',
        borderRadius: '6px',
        background: 'rgb(255 255 255 / 0.86)',
        color: '#191c20',
        fontSize: 10,
        fontWeight: 600,
        textAlign: 'center',
        WebkitBoxOrient: 'vertical',
        WebkitLineClamp: '2',
      }}
    >
      {text}
    </Box>
  )
}
