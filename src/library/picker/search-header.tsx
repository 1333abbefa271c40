/*
 * Draws the search field and the row of stitch chips above the designs. It keeps no state: the
 * text and the chosen stitch come in as props, and each change goes out through a callback, so the
 * owner must pass the new value back for it to show.
 */
import Clear from '@mui/icons-material/Clear'
import Search from '@mui/icons-material/Search'
import type { StitchStyle } from '../../stitch/stitch-style'
import { IconPress } from '../../ui/controls/icon-press'
import { Press } from '../../ui/controls/press'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { translateKey } from '../../ui/language/language'
import styles from './design-picker.module.css'

/** The stitches to filter by, in the order of the chips. */
const stitchNames: Readonly<Record<StitchStyle, string>> = {
  loom: 'design_picker.stitch_loom',
  peyote: 'design_picker.stitch_peyote',
  brick: 'design_picker.stitch_brick',
  triangle: 'design_picker.stitch_triangle',
  herringbone: 'design_picker.stitch_herringbone',
  warpedSquare: 'design_picker.stitch_warped_square',
  crochet: 'design_picker.stitch_crochet',
}

interface SearchHeaderProps {
  /**
   * The text exactly as typed. Trimming it here would swallow a blank between two words while the
   * user is typing.
   */
  readonly searchText: string
  /**
   * Null when designs of every stitch are wanted.
   */
  readonly stitchFilter: StitchStyle | null
  readonly onSearch: (text: string) => void
  readonly onFilter: (stitch: StitchStyle | null) => void
}

/** Filters designs and folders by name and stitch. */
export function SearchHeader({ searchText, stitchFilter, onSearch, onFilter }: SearchHeaderProps) {
  const hint = translateKey('design_picker.search_hint')
  // Null stands for the chip that removes the filter, and it comes first. The cast is needed
  // because Object.entries types its keys as plain strings.
  const chips = [[null, 'design_picker.filter_all'], ...Object.entries(stitchNames)] as [
    StitchStyle | null,
    string,
  ][]
  return (
    <search className={styles.search}>
      <label className={styles.field}>
        <Search />
        <input
          type="search"
          enterKeyHint="search"
          autoComplete="off"
          aria-label={hint}
          placeholder={hint}
          value={searchText}
          onChange={(event) => onSearch(event.target.value)}
        />
        {searchText !== '' && (
          <IconPress icon={<Clear />} label={translateKey('app.clear')} onClick={() => onSearch('')} />
        )}
      </label>
      <ScrollStrip fraction={0.65} least={96} most={260} arrows="fading" inset={12}>
        <div className={styles.stitches}>
          {chips.map(([stitch, name]) => {
            // Pressing the chosen chip again clears the filter: with "brick" chosen, "brick"
            // reports null and "peyote" reports "peyote". The first chip is chosen while the
            // filter is null, and pressing it reports null in either case.
            const isChosen = stitch === stitchFilter
            return (
              <Press
                key={name}
                className={styles.stitch}
                aria-pressed={isChosen}
                onClick={() => onFilter(isChosen ? null : stitch)}
              >
                <span>{translateKey(name)}</span>
              </Press>
            )
          })}
        </div>
      </ScrollStrip>
    </search>
  )
}
