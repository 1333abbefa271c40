import Clear from '@mui/icons-material/Clear'
import Search from '@mui/icons-material/Search'
import { Box, Chip, IconButton, InputAdornment, TextField } from '@mui/material'
import type { StitchStyle } from '../../stitch/stitch-style'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { translateKey } from '../../ui/language/language'

/** Every stitch by which designs can be found, as the chips stand. */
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
  readonly searchText: string
  readonly stitchFilter: StitchStyle | null
  readonly onSearch: (text: string) => void
  readonly onFilter: (stitch: StitchStyle | null) => void
}

/** Finds designs and folders by name and stitch. */
export function SearchHeader({ searchText, stitchFilter, onSearch, onFilter }: SearchHeaderProps) {
  const hint = translateKey('design_picker.search_hint')
  const chips = [[null, 'design_picker.filter_all'], ...Object.entries(stitchNames)] as [
    StitchStyle | null,
    string,
  ][]
  return (
    <Box role="search" sx={{ width: '100%', maxWidth: 720, marginInline: 'auto' }}>
      <Box sx={{ padding: '4px 12px 0' }}>
        <TextField
          fullWidth
          hiddenLabel
          variant="filled"
          size="small"
          placeholder={hint}
          value={searchText}
          onChange={(event) => onSearch(event.target.value)}
          slotProps={{
            htmlInput: { 'aria-label': hint, type: 'search', enterKeyHint: 'search', autoComplete: 'off' },
            input: {
              disableUnderline: true,
              sx: { borderRadius: '24px', '& input::-webkit-search-cancel-button': { display: 'none' } },
              startAdornment: (
                <InputAdornment position="start">
                  <Search />
                </InputAdornment>
              ),
              endAdornment: searchText !== '' && (
                <IconButton aria-label={translateKey('app.clear')} onClick={() => onSearch('')}>
                  <Clear />
                </IconButton>
              ),
            },
          }}
        />
      </Box>
      <ScrollStrip fraction={0.65} least={96} most={260} arrows="fading" inset={12}>
        <Box sx={{ display: 'flex', gap: '8px', paddingBlock: '10px' }}>
          {chips.map(([stitch, name]) => {
            const isChosen = stitch === stitchFilter
            return (
              <Chip
                key={name}
                label={translateKey(name)}
                color={isChosen ? 'primary' : 'default'}
                variant={isChosen ? 'filled' : 'outlined'}
                aria-pressed={isChosen}
                onClick={() => onFilter(isChosen ? null : stitch)}
              />
            )
          })}
        </Box>
      </ScrollStrip>
    </Box>
  )
}
