/*
 * Lets the user choose a country: a button shows the flag of the current answer, and a tap opens a
 * bottom sheet with a searchable list. The sheet resolves a promise with the chosen code, which
 * the button turns into a country name before writing it to the shared onboarding answers. The
 * flag is derived from such a name again, so names are stored and codes exist only while choosing
 * and drawing.
 */
import Search from '@mui/icons-material/Search'
import { Box, ButtonBase, GlobalStyles, InputAdornment, TextField } from '@mui/material'
import flagFont from 'country-flag-emoji-polyfill/dist/TwemojiCountryFlags.woff2'
import { useEffect, useState } from 'react'
import { log } from '../../platform/log'
import { Press } from '../../ui/controls/press'
import { appLocale, translateKey } from '../../ui/language/language'
import { openDialog } from '../../ui/messages/dialogs'
import { Drawer } from '../../ui/messages/drawer'
import { useStore } from '../../ui/use-store'
import {
  type CountryCode,
  countriesIn,
  countryCodeOf,
  countryFlag,
  countryNames,
  findCountries,
} from './countries'
import styles from './country-picker.module.css'
import { changeAnswers } from './onboarding-answers'

/** For systems without flag emojis. */
const flagFace = (
  <GlobalStyles
    styles={{ '@font-face': { fontFamily: 'Country flags', src: `url(${flagFont})`, fontDisplay: 'swap' } }}
  />
)

/** Shows the flag of the chosen country and opens the list. */
export function CountryField({ id, country }: { id: string; country: string | null }) {
  // Null both when there is no answer and when the name is not in the list. The button shows '?'
  // in either case.
  const code = country ? countryCodeOf(country) : null

  // Only a name without a code is logged, not an empty answer. As an effect with these
  // dependencies it does not repeat on renders that change neither value.
  useEffect(() => {
    if (country && !code)
      log(`Could not find flag for pre-filled country: '${country}'. Error: not in the list`)
  }, [country, code])

  async function choose() {
    // Undefined when the sheet is closed without a choice; the earlier answer then stays as it is.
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

/**
 * Relies on the font face that flagFace declares under the same family name, so the two names must
 * stay equal.
 */
function Flag({ code }: { code: CountryCode }) {
  return (
    <Box component="span" role="img" aria-label={countryNames[code]} sx={{ fontFamily: 'Country flags' }}>
      {countryFlag(code)}
    </Box>
  )
}

const sheet = {
  height: 'calc(100dvh - env(safe-area-inset-top) - 37.33px)',
  maxWidth: 480,
  marginInline: 'auto',
  borderRadius: '20px 20px 0 0',
}

function openCountryPicker(): Promise<CountryCode | undefined> {
  return openDialog<CountryCode>((close) => <CountryPicker onClose={close} />)
}

function CountryPicker({ onClose }: { onClose: (chosen?: CountryCode) => void }) {
  const language = useStore(appLocale, ({ code }) => code)
  // Built once when the sheet opens, so typing filters a ready list. A change of language shows up
  // the next time it is opened.
  const [countries] = useState(() => countriesIn(language))
  const [search, setSearch] = useState('')
  // Derived from the full list on each render, so deleting letters brings countries back.
  const found = findCountries(countries, search)

  return (
    <Drawer
      anchor="bottom"
      onClose={() => onClose()}
      slotProps={{
        paper: {
          sx: sheet,
          role: 'dialog',
          'aria-modal': true,
          'aria-label': translateKey('onboarding.userInfo.country'),
        },
      }}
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
      <p role="status" className={styles.noResults}>
        {found.length === 0 && translateKey('onboarding.countryPicker.nothing')}
      </p>
      <ul className={styles.countries}>
        {found.map(({ code, label }) => (
          <li key={code}>
            <Press className={styles.country} onClick={() => onClose(code)}>
              <span aria-hidden className={styles.flag}>
                {countryFlag(code)}
              </span>
              {label}
            </Press>
          </li>
        ))}
      </ul>
    </Drawer>
  )
}
