/*
 * Shows the beads nearest to a picked colour as a row of cards, and adds the chosen one to the
 * palette. The outer component reads the settings and decides whether there is anything to ask.
 * The inner one computes the matches on each render and holds only the selection. Adding a bead
 * also makes it the current colour and clears the selection.
 */
import Add from '@mui/icons-material/Add'
import Close from '@mui/icons-material/Close'
import { Box, Button, IconButton, Typography } from '@mui/material'
import { useState } from 'react'
import { type Argb, cssColour } from '../basics/argb'
import { colorDatabase } from '../colour/colour-database'
import { type PhotoColorSource, publishedStock, sourceColours } from '../colour/colour-sources'
import { addColorToPalette, paletteProvider, setCurrentColour } from '../colour/palette/palette-state'
import { translateKey } from '../ui/language/language'
import { showSuccessMessage } from '../ui/messages/messages'
import { swatches } from '../ui/swatches'
import { useStore } from '../ui/use-store'
import { HuefindMatchCard } from './huefind-match-card'
import { huefindMatches } from './huefind-matches'
import { autoShowMatchesProvider, huefindPaletteSourceProvider, matchCountProvider } from './huefind-state'

interface HuefindMatchesPanelProps {
  /** The colour that was picked last. Without one there is nothing to show. */
  readonly colour: Argb | null
  readonly onClose: () => void
}

/** The beads that come nearest to a colour picked from a picture. Takes no room while there are none. */
export function HuefindMatchesPanel({ colour, onClose }: HuefindMatchesPanelProps) {
  // All three hooks run before the early return, since React needs the same hooks in the same
  // order on each render.
  const isShown = useStore(autoShowMatchesProvider)
  const count = useStore(matchCountProvider)
  const source = useStore(huefindPaletteSourceProvider)
  if (!isShown || colour === null) return null
  // Another question begins without a chosen match.
  const question = `${colour} ${source} ${count}`
  // A changed key makes React discard the old Matches together with its selected index, which
  // would otherwise point to a different bead in the new list.
  return <Matches key={question} colour={colour} source={source} count={count} onClose={onClose} />
}

interface MatchesProps {
  readonly colour: Argb
  readonly source: PhotoColorSource
  readonly count: number
  readonly onClose: () => void
}

function Matches({ colour, source, count, onClose }: MatchesProps) {
  // The results of these three calls are not used. They subscribe the component, so that the
  // matches are computed again when one of the stores changes.
  useStore(colorDatabase)
  useStore(publishedStock)
  useStore(paletteProvider)
  // An index into matches, not a bead. Tapping the selected card again sets it back to null.
  const [selected, setSelected] = useState<number | null>(null)
  const matches = huefindMatches(colour, sourceColours(source), count)
  // The list can get shorter while an index is selected. Then there is no bead at that place, and
  // the button for adding disappears.
  const chosen = selected === null ? undefined : matches[selected]?.bead
  // Stands after the hooks for the same reason as the return in the outer component.
  if (matches.length === 0) return null
  const add = (bead: Argb, code: string) => {
    // The current colour becomes what addColorToPalette returns, so adding has to come first.
    setCurrentColour(addColorToPalette(bead))
    setSelected(null)
    showSuccessMessage(`${code} added to palette`)
  }
  // Each card takes 138 pixels, 130 of width and 4 of margin on both sides. Three matches give 3 ×
  // 138 + 24 = 438. A single one would give 162 and is widened to 200. On a narrow screen the row
  // scrolls sideways instead.
  return (
    <Box
      component="section"
      aria-label="Huefind™"
      sx={{
        width: `clamp(200px, ${matches.length * 138 + 24}px, 100vw - 16px)`,
        paddingBlock: '12px',
        borderRadius: '16px',
        background: 'rgb(0 0 0 / 0.16)',
      }}
    >
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, height: 32, paddingInline: '12px' }}>
        <Box
          sx={{
            flexShrink: 0,
            boxSizing: 'border-box',
            width: 24,
            height: 24,
            border: '2px solid #fff',
            borderRadius: '50%',
            boxShadow: '0 1px 4px rgb(0 0 0 / 0.3)',
          }}
          style={{ background: cssColour(colour) }}
        />
        <Typography sx={{ fontSize: 12, fontWeight: 700, color: swatches.purple[500] }}>Huefind™</Typography>
        {chosen && (
          <Button
            size="small"
            startIcon={<Add />}
            onClick={() => add(chosen.colour, chosen.code)}
            sx={{
              minHeight: 32,
              marginInline: 'auto',
              paddingInline: 2,
              background: swatches.green[700],
              color: '#fff',
              '&:hover': { background: swatches.green[800] },
            }}
          >
            Add
          </Button>
        )}
        <IconButton
          aria-label={translateKey('app.close')}
          onClick={onClose}
          sx={{ minWidth: 28, minHeight: 28, marginInlineStart: chosen ? 0 : 'auto', padding: 0 }}
        >
          <Close sx={{ fontSize: 18 }} />
        </IconButton>
      </Box>
      <Box sx={{ display: 'flex', height: 160, paddingTop: 1, paddingInline: '8px', overflowX: 'auto' }}>
        {matches.map((match, index) => (
          <HuefindMatchCard
            key={match.bead.colour}
            match={match}
            rank={index + 1}
            selected={index === selected}
            onTap={() => setSelected(index === selected ? null : index)}
          />
        ))}
      </Box>
    </Box>
  )
}
