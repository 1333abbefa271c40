/*
 * Draws one match as a toggle button on a tray in the bead's colour, with its photograph on top if
 * wanted, its rank or a check mark, and its score. The selection belongs to the parent, which
 * passes it in and handles the tap.
 */
import Check from '@mui/icons-material/Check'
import { beadTray } from '../bead-picker/bead-trays'
import { shortBeadName } from '../colour/bead-colour'
import { Press } from '../ui/controls/press'
import { useStore } from '../ui/use-store'
import { BeadPhotoTile } from './bead-photo-tile'
import type { HuefindMatch } from './huefind-matches'
import styles from './huefind-matches.module.css'
import { showBeadPhotosProvider } from './photo-state'

/**
 * The bounds are inclusive: 90 is 'close', 89 and 70 are 'near', 69 is 'far'.
 */
const closeness = (score: number) => (score >= 90 ? 'close' : score >= 70 ? 'near' : 'far')

interface HuefindMatchCardProps {
  readonly match: HuefindMatch
  /** 1 for the best match. */
  readonly rank: number
  readonly selected: boolean
  readonly onTap: () => void
}

export function HuefindMatchCard({ match, rank, selected, onTap }: HuefindMatchCardProps) {
  const showsPhotos = useStore(showBeadPhotosProvider)
  const { code, name, colour, finish } = match.bead
  // May equal the full name. The Set then drops the duplicate from the label, and the second line
  // of the card is left out.
  const shortName = shortBeadName(match.bead)
  return (
    <Press
      className={styles.card}
      aria-pressed={selected}
      aria-label={`${rank}. ${[...new Set([shortName, name])].join(', ')}, ${match.score}%`}
      onClick={onTap}
      style={beadTray(colour, finish)}
    >
      {showsPhotos && <BeadPhotoTile code={code} colour={colour} finish={finish} />}
      <span className={styles.rank}>{selected ? <Check sx={{ fontSize: 18 }} /> : rank}</span>
      <span className={styles.score} data-closeness={closeness(match.score)}>
        {match.score}%
      </span>
      <span className={styles.words}>
        <b>{shortName}</b>
        {shortName !== name && <span className={styles.beadName}>{name}</span>}
      </span>
    </Press>
  )
}
