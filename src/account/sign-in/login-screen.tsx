/*
 * Draws the login page in a dark theme: a slideshow behind, and over it the logo, the email form,
 * the Google and Apple tiles and the language choice. A sign-in can outlast the page, so both
 * forms get an isShown function that tells whether the page is still mounted. The tiles take their
 * busy state from a store in the completion module, which also refuses a second run. On opening,
 * the page shows the reason from the query parameters, if there is one.
 */
import Apple from '@mui/icons-material/Apple'
import Google from '@mui/icons-material/Google'
import { Box, Divider, ThemeProvider, useTheme } from '@mui/material'
import { useEffect, useMemo, useRef } from 'react'
import { assetAddress } from '../../platform/assets'
import type { SocialProvider } from '../../platform/cloud/cloud'
import { LanguageSelector } from '../../ui/language/language-selector'
import { routeQueryParameters } from '../../ui/navigation'
import { orvaneTheme } from '../../ui/theme'
import { useStore } from '../../ui/use-store'
import { EmailSignInForm } from './email-sign-in-form'
import { LoginSlideshow } from './login-slideshow'
import { completeProviderSignIn, isProviderSignInRunning } from './sign-in-completion'
import { showReasonPrompt } from './sign-in-errors'
import { SocialSignInTile } from './social-sign-in-tile'

export function LoginScreen() {
  const { direction } = useTheme()
  // Keeps the text direction of the surrounding theme. Memoized, as a new theme object would make
  // everything that uses the theme render again.
  const darkTheme = useMemo(() => orvaneTheme('dark', direction), [direction])
  const shown = useRef(true)
  const isShown = () => shown.current
  useEffect(() => {
    // Set here again, not only at creation: React's Strict Mode runs the effect, its cleanup and
    // the effect again on the same ref, which would otherwise stay false.
    shown.current = true
    showReasonPrompt(routeQueryParameters().get('reason'))
    return () => {
      shown.current = false
    }
  }, [])

  return (
    <ThemeProvider theme={darkTheme}>
      <LoginSlideshow />
      <Box component="main" sx={page}>
        <Box
          component="header"
          sx={{ display: 'grid', placeItems: 'center', maxHeight: '10dvh', paddingInline: '20px' }}
        >
          <img src={assetAddress('assets/vector_logo_needle.png')} alt="Orvane" style={{ height: '8dvh' }} />
        </Box>
        <Box sx={panel}>
          <EmailSignInForm isShown={isShown} />
          <SocialSignIn isShown={isShown} />
          <LanguageSelector width="100%" />
        </Box>
      </Box>
    </ThemeProvider>
  )
}

function SocialSignIn({ isShown }: { isShown: () => boolean }) {
  const busy = useStore(isProviderSignInRunning)
  // The module that asks for another tap is loaded only if openSignInWindow calls this function,
  // which it does after the browser blocked the first window.
  const signInWith = (provider: SocialProvider) =>
    completeProviderSignIn(provider, isShown, async () => (await import('./ask-for-tap')).askForTap(provider))
  return (
    <Box component="footer">
      <Divider
        sx={{
          fontSize: 13,
          marginBottom: 2,
          '&::before, &::after': { borderColor: 'rgb(255 255 255 / 0.4)' },
        }}
      >
        or continue with
      </Divider>
      <Box sx={{ display: 'flex', justifyContent: 'center', gap: '20px' }}>
        <SocialSignInTile icon={<Google />} label="Google" busy={busy} onPress={() => signInWith('google')} />
        <SocialSignInTile icon={<Apple />} label="Apple" busy={busy} onPress={() => signInWith('apple')} />
      </Box>
    </Box>
  )
}

/**
 * From this width on, logo and panel stand side by side. Declared before the two style objects,
 * which use it as a key while the module loads.
 */
const beside = '@media (min-width: 800px)'

const panel = {
  width: '100%',
  maxWidth: 400,
  marginInline: 'auto',
  alignSelf: 'end',
  display: 'grid',
  gridTemplateColumns: 'minmax(0, 1fr)',
  gap: 3,
  [beside]: { alignSelf: 'center' },
} as const

const page = {
  position: 'relative',
  minHeight: '100dvh',
  display: 'grid',
  gridTemplateRows: 'auto 1fr',
  gap: 2,
  color: 'common.white',
  textShadow: '0 1px 4px rgb(0 0 0 / 0.7)',
  padding: 'calc(24px + env(safe-area-inset-top)) 24px calc(6dvh + env(safe-area-inset-bottom))',
  [beside]: { gridTemplate: 'auto / 1fr 1fr', alignItems: 'center' },
  '& .MuiOutlinedInput-root': { background: 'rgb(255 255 255 / 0.12)', backdropFilter: 'blur(12px)' },
  '& .MuiButton-root': { textShadow: 'none' },
  '& .MuiButton-loadingIndicator': { color: 'common.white' },
  '& .MuiOutlinedInput-notchedOutline': { borderColor: 'rgb(255 255 255 / 0.35)' },
} as const
