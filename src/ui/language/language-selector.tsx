import { Box, ButtonBase, Typography } from '@mui/material'
import { useEffect, useRef } from 'react'
import { useStore } from '../use-store'
import { Flag } from './flag'
import {
  appLocale,
  languageNativeNames,
  setAppLanguage,
  supportedLanguageCodes,
  translateKey,
} from './language'

/** A row of flags: one tap, and every text on the page changes. */
export function LanguageSelector({ width = 300 }: { width?: number | string }) {
  const { code: chosen } = useStore(appLocale)
  const chosenButton = useRef<HTMLButtonElement>(null)

  // biome-ignore lint/correctness/useExhaustiveDependencies: another language can turn the row round.
  useEffect(() => {
    if (chosenButton.current) moveToMiddle(chosenButton.current)
  }, [chosen])

  return (
    <Box>
      <Typography component="h2" sx={{ fontSize: 14, fontWeight: 600, marginBottom: '12px' }}>
        {translateKey('settings.language.select_language')}
      </Typography>
      <Box
        sx={{
          display: 'flex',
          gap: '4px',
          width,
          maxWidth: '100%',
          height: 60,
          overflowX: 'auto',
          scrollbarWidth: 'none',
        }}
      >
        {supportedLanguageCodes.map((code) => (
          <ButtonBase
            key={code}
            ref={code === chosen ? chosenButton : undefined}
            lang={code}
            aria-pressed={code === chosen}
            onClick={() => void setAppLanguage(code)}
            sx={{
              flexShrink: 0,
              flexDirection: 'column',
              gap: '4px',
              width: 64,
              border: 2,
              borderRadius: 2,
              borderColor: code === chosen ? 'primary.main' : 'transparent',
              background: (theme) =>
                code === chosen ? theme.palette.scheme.primaryContainer : 'transparent',
              color: (theme) =>
                code === chosen ? theme.palette.scheme.onPrimaryContainer : theme.palette.text.secondary,
              fontSize: 11,
              lineHeight: '14px',
              fontWeight: code === chosen ? 600 : 400,
              '&.Mui-focusVisible': { borderColor: 'primary.main' },
            }}
          >
            <Flag code={code} />
            {languageNativeNames[code]}
          </ButtonBase>
        ))}
      </Box>
    </Box>
  )
}

/** Scrolls the row alone: the page stays where it is. */
function moveToMiddle(button: HTMLElement): void {
  const row = button.parentElement!
  const middleOf = (element: HTMLElement) => {
    const { left, width } = element.getBoundingClientRect()
    return left + width / 2
  }
  row.scrollBy({ left: middleOf(button) - middleOf(row), behavior: 'smooth' })
}
