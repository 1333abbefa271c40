/*
 * Draws the search field and the two rows of toggle buttons that narrow down a list of beads. The
 * filter belongs to the caller: the components read it from `filter` and hand only the changed
 * part to `onChanged`, so the caller has to merge that part into the rest. The search text alone
 * has a second copy in local state, which lets the field show a keystroke before the caller has
 * redrawn. For finishes and families a click reports the result of `toggled` for the current set
 * and the clicked member.
 */
import Clear from '@mui/icons-material/Clear'
import Search from '@mui/icons-material/Search'
import { Box, ButtonBase, Chip, IconButton, InputAdornment, TextField } from '@mui/material'
import { type ReactNode, useState, useTransition } from 'react'
import { cssColour, relativeLuminance } from '../../basics/argb'
import { translateKey } from '../../ui/language/language'
import { swatches } from '../../ui/swatches'
import {
  type BeadFilter,
  type ColorFamily,
  colorFamilies,
  type FinishFilter,
  finishFilters,
} from '../colour-families'
import { toggled } from './picker-state'

interface PickerFiltersProps {
  readonly filter: BeadFilter
  readonly onChanged: (part: Partial<BeadFilter>) => void
}

/** Finds beads by name or code. Typing goes on while the list follows. */
export function BeadSearch({ filter, onChanged }: PickerFiltersProps) {
  // The prop is read at mounting only. A text that the caller changes later does not reach the
  // field unless the component is mounted anew, for example under another key.
  const [text, setText] = useState(filter.text)
  const [, startTransition] = useTransition()
  const change = (typed: string) => {
    // Stays outside the transition: a controlled input has to get its new value at once, or typed
    // characters would lag behind. The caller's update may be interrupted by the next keystroke
    // and started again with the newer text.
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

/** Finds beads by finish and by colour family. */
export function PickerFilters({ filter, onChanged }: PickerFiltersProps) {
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

/** One line that scrolls where the screen is narrow. */
function FilterRow({ label, children }: { readonly label: string; readonly children: ReactNode }) {
  // The padding at the right is as wide as the fade, 24px, so that the last button stands clear of
  // it once the row is scrolled to its end. Change both together.
  return (
    <Box
      role="group"
      aria-label={label}
      sx={{
        display: 'flex',
        alignItems: 'center',
        columnGap: 1.5,
        minHeight: 44,
        overflow: 'auto hidden',
        paddingRight: '24px',
        scrollbarWidth: 'none',
        // What fades away goes on there.
        maskImage: 'linear-gradient(to right, #000 calc(100% - 24px), transparent)',
      }}
    >
      <Box component="span" sx={{ flexShrink: 0, width: 44, fontSize: 13, color: 'text.secondary' }}>
        {label}
      </Box>
      {children}
    </Box>
  )
}

/** Answers a finger beside it too, as large as one. */
const fingerRoom = { content: '""', position: 'absolute', inset: '-7px' } as const

/**
 * The buttons keep no state of their own. They show `chosen` by their look and repeat it as
 * `aria-pressed`, which makes them toggle buttons for a screen reader.
 */
interface ToggleProps {
  readonly chosen: boolean
  readonly onClick: () => void
}

/**
 * `fingerRoom` is placed against the padding box. An outlined chip of 32px with a border of 1px
 * has 30px inside, and 7px on either side make 44px, the height of the row. The visible overflow
 * lets this area reach beyond the chip.
 */
function FinishChip({ label, chosen, onClick }: ToggleProps & { readonly label: string }) {
  return (
    <Chip
      clickable
      size="small"
      variant={chosen ? 'filled' : 'outlined'}
      label={label}
      aria-pressed={chosen}
      onClick={onClick}
      sx={{
        height: 32,
        borderRadius: '16px',
        overflow: 'visible',
        '&::after': fingerRoom,
        ...(chosen && {
          background: swatches.blue[700],
          color: '#fff',
          '&:hover, &.Mui-focusVisible': { background: swatches.blue[800] },
        }),
      }}
    />
  )
}

/**
 * The button has no text, so its spoken name comes from the language key made of the family; a new
 * family needs a text there.
 */
function FamilySwatch({ family, chosen, onClick }: ToggleProps & { readonly family: ColorFamily }) {
  const colour = colorFamilies[family].colour
  // The ring of a chosen swatch has to stand out from its own fill. White has a luminance of 1 and
  // gets a black ring, black has 0 and gets a white one; exactly 0.5 gives white.
  const edge = relativeLuminance(colour) > 0.5 ? '#000' : '#fff'
  // The border counts towards the 32px, so the thicker ring of a chosen swatch does not push its
  // neighbours aside. With a margin of 6px above and below, the swatch fills the 44px of the row.
  return (
    <ButtonBase
      aria-label={translateKey(`colour_family.${family}`)}
      aria-pressed={chosen}
      onClick={onClick}
      sx={(theme) => ({
        position: 'relative',
        flexShrink: 0,
        width: 32,
        height: 32,
        marginBlock: '6px',
        borderRadius: '50%',
        border: chosen ? `3px solid ${edge}` : `1.5px solid ${swatches.grey[400]}`,
        background: cssColour(colour),
        boxShadow: chosen ? `0 0 4px 1px color-mix(in srgb, ${cssColour(colour)} 50%, transparent)` : 'none',
        '&.Mui-focusVisible': { outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: '2px' },
        '&::after': fingerRoom,
      })}
    />
  )
}
