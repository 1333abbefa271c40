import Search from '@mui/icons-material/Search'
import {
  Box,
  ButtonBase,
  Drawer,
  GlobalStyles,
  InputAdornment,
  List,
  ListItemButton,
  ListItemText,
  TextField,
} from '@mui/material'
import flagFont from 'country-flag-emoji-polyfill/dist/TwemojiCountryFlags.woff2'
import { useEffect, useState } from 'react'
import { log } from '../../platform/log'
import { appLocale, translateKey } from '../../ui/language/language'
import { openDialog } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import {
  type CountryCode,
  countriesIn,
  countryCodeOf,
  countryFlag,
  countryNames,
  findCountries,
} from './countries'
import { changeAnswers } from './onboarding-answers'

/** Some systems draw no flags of their own. */
const flagFace = (
  <GlobalStyles
    styles={{ '@font-face': { fontFamily: 'Country flags', src: `url(${flagFont})`, fontDisplay: 'swap' } }}
  />
)

/** A box with the flag of the chosen country. Opens the list. */
export function CountryField({ id, country }: { id: string; country: string | null }) {
  const code = country ? countryCodeOf(country) : null

  useEffect(() => {
    if (country && !code)
      log(`Could not find flag for pre-filled country: '${country}'. Error: not in the list`)
  }, [country, code])

  async function choose() {
    const chosen = await openCountryPicker()
    if (chosen) changeAnswers({ country: countryNames[chosen] })
  }

  return (
    <ButtonBase
      id={id}
      onClick={choose}
      sx={{
        minWidth: 60,
        width: '100%',
        height: 50,
        border: 1,
        borderColor: 'scheme.outline',
        borderRadius: '12px',
        background: (theme) => theme.palette.background.paper,
        fontSize: 24,
      }}
    >
      {flagFace}
      {code ? <Flag code={code} /> : '?'}
    </ButtonBase>
  )
}

function Flag({ code }: { code: CountryCode }) {
  return (
    <Box component="span" role="img" aria-label={countryNames[code]} sx={{ fontFamily: 'Country flags' }}>
      {countryFlag(code)}
    </Box>
  )
}

const sheet = {
  height: 'calc(100dvh - env(safe-area-inset-top) - 37.33px)',
  borderRadius: '20px 20px 0 0',
}

export function openCountryPicker(): Promise<CountryCode | undefined> {
  return openDialog<CountryCode>((close) => <CountryPicker onClose={close} />)
}

function CountryPicker({ onClose }: { onClose: (chosen?: CountryCode) => void }) {
  const language = useStore(appLocale, ({ code }) => code)
  const [countries] = useState(() => countriesIn(language))
  const [search, setSearch] = useState('')
  const found = findCountries(countries, search)

  return (
    <Drawer
      open
      anchor="bottom"
      onClose={() => onClose()}
      slotProps={{ paper: { sx: sheet, 'aria-label': translateKey('onboarding.userInfo.country') } }}
    >
      <TextField
        label={translateKey('search')}
        placeholder={translateKey('onboarding.countryPicker.searchHint')}
        value={search}
        onChange={({ target }) => setSearch(target.value)}
        autoComplete="off"
        slotProps={{
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <Search />
              </InputAdornment>
            ),
          },
        }}
        sx={{ margin: 2, '& fieldset': { borderRadius: '4px', borderColor: 'rgb(112 128 144 / 0.2)' } }}
      />
      <List sx={{ flex: 1, overflowY: 'auto', paddingTop: 0 }}>
        {found.map(({ code, label }) => (
          <ListItemButton key={code} onClick={() => onClose(code)} sx={{ gap: 2 }}>
            <Box component="span" aria-hidden sx={{ fontFamily: 'Country flags', fontSize: 25 }}>
              {countryFlag(code)}
            </Box>
            <ListItemText primary={label} slotProps={{ primary: { sx: { fontSize: 16 } } }} />
          </ListItemButton>
        ))}
      </List>
    </Drawer>
  )
}
