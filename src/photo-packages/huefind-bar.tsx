/*
 * Puts the controls for colour matching in one row: whether matches appear, how many, from which
 * palette, and whether beads are shown as photographs. The settings live in shared stores that the
 * matches panel and its cards read, so nothing is passed between them directly. The download hint
 * starts the check of the photo package when it mounts, and both the hint and the image button
 * follow the package state.
 */
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import { useEffect, useState } from 'react'
import { ColourSourceSelector } from '../bead-picker/colour-source-selector'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { useStore } from '../ui/use-store'
import { BeadImagesButton } from './bead-photo-toggle'
import styles from './huefind-bar.module.css'
import { autoShowMatchesProvider, huefindPaletteSourceProvider, matchCountProvider } from './huefind-state'
import { backgroundDownload } from './photo-download'
import { offersBeadPhotos } from './photo-package-service'
import { beadPhotoPackageDownloadedProvider, checkBeadPhotoPackage } from './photo-state'

/** The settings for finding beads that match a picked colour. */
export function HuefindBar() {
  const showsMatches = useStore(autoShowMatchesProvider)
  const count = useStore(matchCountProvider)
  return (
    <div className={styles.bar}>
      <span dir="ltr" className={styles.name}>
        Huefind™
      </span>
      <Press
        className={styles.autoShow}
        aria-label="Auto-show matches"
        aria-pressed={showsMatches}
        hint={`Auto-show matches: ${showsMatches ? 'ON' : 'OFF'}`}
        onClick={() => autoShowMatchesProvider.setState(!showsMatches)}
      >
        <AutoAwesome sx={{ fontSize: 22 }} />
      </Press>
      <span className={styles.divider} />
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset does not fit into the row layout. */}
      <div role="group" aria-label="Matches" className={styles.counts}>
        {[3, 5, 10].map((offered) => (
          <Press
            key={offered}
            aria-pressed={offered === count}
            onClick={() => matchCountProvider.setState(offered)}
          >
            {offered}
          </Press>
        ))}
      </div>
      <span className={styles.divider} />
      <ColourSourceSelector label="Huefind palette" source={huefindPaletteSourceProvider} />
      <span className={styles.divider} />
      <BeadImagesButton />
      <DownloadHint />
    </div>
  )
}

const hintDurationMs = 5000

/** Tells new users that they can download photographs. */
function DownloadHint() {
  // Also false while the state is 'checking', so the hint does not flash up before the result is
  // known.
  const isMissing = useStore(beadPhotoPackageDownloadedProvider) === 'no'
  const isDownloading = useStore(backgroundDownload) !== null
  const [isOver, setOver] = useState(false)
  // The time runs from mounting and not from the moment the hint appears. A check that takes 2
  // seconds leaves about 3 seconds to read it, and one that takes longer than 5 leaves none.
  useEffect(() => {
    void checkBeadPhotoPackage()
    const timer = setTimeout(() => setOver(true), hintDurationMs)
    return () => clearTimeout(timer)
  }, [])
  // Once isOver is set, by the timer or by a tap, the hint stays away until the bar is mounted
  // again.
  if (isOver || !isMissing || isDownloading || !offersBeadPhotos()) return null
  return (
    <Press className={styles.hint} onClick={() => setOver(true)}>
      {translateKey('huefind.download_hint')}
    </Press>
  )
}
