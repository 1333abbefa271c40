/*
 * Turns a picked colour into a row of bead cards, one of which can be selected and added to the
 * palette. The outer component reads the settings and decides whether there is anything to show;
 * the inner one searches, holds the selection and offers the adding. The selection is only an
 * index into the current matches, so it must not outlive the search it was made in.
 */
import Add from '@mui/icons-material/Add'
import Close from '@mui/icons-material/Close'
import { useState } from 'react'
import { type Argb, cssColour } from '../basics/argb'
import { type BeadColorData, shortBeadName } from '../colour/bead-colour'
import { colorDatabase } from '../colour/colour-database'
import { type PhotoColorSource, publishedStock, sourceColours } from '../colour/colour-sources'
import { addColorToPalette, paletteProvider, setCurrentColour } from '../colour/palette/palette-state'
import { IconPress } from '../ui/controls/icon-press'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { showSuccessMessage } from '../ui/messages/messages'
import { useStore } from '../ui/use-store'
import { HuefindMatchCard } from './huefind-match-card'
import { huefindMatches } from './huefind-matches'
import styles from './huefind-matches.module.css'
import { autoShowMatchesProvider, huefindPaletteSourceProvider, matchCountProvider } from './huefind-state'

interface HuefindMatchesPanelProps {
  /** The colour that was picked last. The panel is hidden when it is null. */
  readonly colour: Argb | null
  readonly onClose: () => void
}

/** The beads that are closest to a colour picked from a picture. Renders nothing when there are none. */
export function HuefindMatchesPanel({ colour, onClose }: HuefindMatchesPanelProps) {
  const isShown = useStore(autoShowMatchesProvider)
  const count = useStore(matchCountProvider)
  const source = useStore(huefindPaletteSourceProvider)
  // Stands after the store hooks because React needs the same hooks to run on each render.
  if (!isShown || colour === null) return null
  // A new key resets the selected match.
  const searchKey = `${colour} ${source} ${count}`
  // With a colour, source or count that differs, React mounts a fresh component. Picking the same
  // colour again leaves the key, and with it the selection, unchanged.
  return <Matches key={searchKey} colour={colour} source={source} count={count} onClose={onClose} />
}

interface MatchesProps {
  readonly colour: Argb
  readonly source: PhotoColorSource
  readonly count: number
  readonly onClose: () => void
}

function Matches({ colour, source, count, onClose }: MatchesProps) {
  // The values of these three are not used. Subscribing makes the component render again, so that
  // the plain call to sourceColours below picks up changes in bead data, stock or palette.
  useStore(colorDatabase)
  useStore(publishedStock)
  useStore(paletteProvider)
  const [selected, setSelected] = useState<number | null>(null)
  const matches = huefindMatches(colour, sourceColours(source), count)
  // Also undefined if the list has become shorter than the index, for example index 4 with three
  // matches left. The Add button then disappears.
  const chosen = selected === null ? undefined : matches[selected]?.bead
  if (matches.length === 0) return null
  const add = (bead: BeadColorData) => {
    // The colour that addColorToPalette returns becomes the current one, not bead.colour itself.
    setCurrentColour(addColorToPalette(bead.colour))
    setSelected(null)
    showSuccessMessage(`${shortBeadName(bead)} added to palette`)
  }
  return (
    <section aria-label="Huefind™" className={styles.panel}>
      <div className={styles.head}>
        <span className={styles.picked} style={{ background: cssColour(colour) }} />
        <span dir="ltr">Huefind™</span>
        {chosen && (
          <Press className={styles.add} onClick={() => add(chosen)}>
            <Add sx={{ fontSize: 20 }} />
            Add
          </Press>
        )}
        <IconPress
          icon={<Close />}
          label={translateKey('app.close')}
          onClick={onClose}
          style={{ marginInlineStart: chosen ? 0 : 'auto', color: 'var(--text)' }}
        />
      </div>
      <div className={styles.cards}>
        {matches.map((match, index) => (
          <HuefindMatchCard
            key={match.bead.colour}
            match={match}
            rank={index + 1}
            selected={index === selected}
            onTap={() => setSelected(index === selected ? null : index)}
          />
        ))}
      </div>
    </section>
  )
}
