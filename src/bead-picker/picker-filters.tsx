/*
 * Draws the search box and the two rows of toggle buttons that narrow a list of beads. The filter
 * belongs to the parent: a control reports the part it changed through onChanged, and a button
 * looks chosen once the parent passes the new filter back. Only the search box keeps state of its
 * own, a local copy of its text.
 */
import Clear from '@mui/icons-material/Clear'
import Search from '@mui/icons-material/Search'
import { IconButton, InputAdornment, TextField } from '@mui/material'
import { type CSSProperties, type ReactNode, useState, useTransition } from 'react'
import { cssColour, relativeLuminance } from '../basics/argb'
import {
  type BeadFilter,
  type ColorFamily,
  colorFamilies,
  type FinishFilter,
  finishFilters,
} from '../colour/colour-families'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import styles from './picker-filters.module.css'
import { toggled } from './picker-state'

interface PickerFiltersProps {
  readonly filter: BeadFilter
  /**
   * Receives only the fields that changed, so the receiver must merge them into its filter; taking
   * the part as the whole filter would lose the other fields.
   */
  readonly onChanged: (part: Partial<BeadFilter>) => void
}

/** Searches beads by name or code. The list updates in a transition, so that typing stays fast. */
export function BeadSearch({ filter, onChanged }: PickerFiltersProps) {
  // The filter gives only the starting text. A later change of filter.text from outside does not
  // reach the field, so a parent that resets the search has to mount this component anew.
  const [text, setText] = useState(filter.text)
  const [, startTransition] = useTransition()
  const change = (typed: string) => {
    // Set outside the transition, because React cannot drive a controlled input from one. The
    // parent's update below may be interrupted by the next keystroke.
    setText(typed)
    startTransition(() => onChanged({ text: typed }))
  }
  const hint = 'Search by code or name...'
  return (
    <TextField
      fullWidth
      size="small"
      type="search"
      placeholder={hint}
      value={text}
      onChange={(event) => change(event.target.value)}
      slotProps={{
        htmlInput: { 'aria-label': hint, autoComplete: 'off', dir: 'ltr', enterKeyHint: 'search' },
        input: {
          startAdornment: (
            <InputAdornment position="start">
              <Search />
            </InputAdornment>
          ),
          endAdornment: text !== '' && (
            <IconButton edge="end" aria-label={translateKey('app.clear')} onClick={() => change('')}>
              <Clear fontSize="small" />
            </IconButton>
          ),
        },
      }}
      sx={{
        '& input': { textAlign: 'left' },
        '& input::-webkit-search-cancel-button': { display: 'none' },
      }}
    />
  )
}

/** Filters beads by finish and by colour family. */
export function PickerFilters({ filter, onChanged }: PickerFiltersProps) {
  // A click passes a fresh set from toggled and leaves these two untouched, so the parent gets a
  // new reference. Clicking a chosen entry removes it again.
  const { families, finishes } = filter
  return (
    <>
      <FilterRow label="Finish:">
        {(Object.keys(finishFilters) as FinishFilter[]).map((finish) => (
          <FinishChip
            key={finish}
            label={finishFilters[finish].label}
            chosen={finishes.has(finish)}
            onClick={() => onChanged({ finishes: toggled(finishes, finish) })}
          />
        ))}
      </FilterRow>
      <FilterRow label="Color:">
        {(Object.keys(colorFamilies) as ColorFamily[]).map((family) => (
          <FamilySwatch
            key={family}
            family={family}
            chosen={families.has(family)}
            onClick={() => onChanged({ families: toggled(families, family) })}
          />
        ))}
      </FilterRow>
    </>
  )
}

function FilterRow({ label, children }: { readonly label: string; readonly children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has default styles.
    <div role="group" aria-label={label} className={styles.row}>
      <span className={styles.label}>{label}</span>
      {children}
    </div>
  )
}

interface ToggleProps {
  readonly chosen: boolean
  readonly onClick: () => void
}

function FinishChip({ label, chosen, onClick }: ToggleProps & { readonly label: string }) {
  return (
    <Press aria-pressed={chosen} onClick={onClick} className={styles.finish}>
      {label}
    </Press>
  )
}

function FamilySwatch({ family, chosen, onClick }: ToggleProps & { readonly family: ColorFamily }) {
  const colour = colorFamilies[family].colour
  // Handed to the style sheet as custom properties, which CSSProperties does not list, hence the
  // cast. The edge contrasts with the fill: white, with luminance 1, gets a black edge, and black,
  // with luminance 0, a white one.
  const colours = {
    '--colour': cssColour(colour),
    '--edge': relativeLuminance(colour) > 0.5 ? '#000' : '#fff',
  } as CSSProperties
  // The button has no text, so the aria-label is the only name that a screen reader can announce.
  return (
    <Press
      aria-label={translateKey(`colour_family.${family}`)}
      aria-pressed={chosen}
      onClick={onClick}
      className={styles.family}
      style={colours}
    />
  )
}
