/*
 * Wraps the router and the hosts for dialogs, messages and hints in the providers for styles,
 * theme and queries. The language store drives the rest: its code gives the direction, which picks
 * the style cache and the theme and is written to the html element for style sheets.
 */
import createCache from '@emotion/cache'
import { CacheProvider } from '@emotion/react'
import { CssBaseline, ThemeProvider } from '@mui/material'
import rtlPlugin from '@mui/stylis-plugin-rtl'
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { useLayoutEffect, useMemo, useState } from 'react'
import { RouterProvider } from 'react-router'
import { prefixer } from 'stylis'
import { provideLocalPrompts } from '../platform/cloud/local/local-prompts'
import { HintHost } from '../ui/controls/hint-host'
import { appLocale, isRightToLeft } from '../ui/language/language'
import { DialogHost } from '../ui/messages/dialog-host'
import { MessageBanner } from '../ui/messages/message-banner'
import { orvaneTheme } from '../ui/theme'
import { useStore } from '../ui/use-store'
import { startRouter } from './router'

/**
 * Both caches live as long as the module, and their keys keep the class names of the two
 * directions apart. Passing stylisPlugins replaces Emotion's default list, so the prefixer has to
 * be named again.
 */
const styleCaches = {
  ltr: createCache({ key: 'css', prepend: true }),
  rtl: createCache({ key: 'rtl', prepend: true, stylisPlugins: [prefixer, rtlPlugin] }),
}

provideLocalPrompts(async () => (await import('../account/sign-in/local-cloud-dialogs')).localCloudDialogs)

export function OrvaneApp() {
  // The initializer runs once per mounted component, so a change of language keeps the router and
  // its location.
  const [router] = useState(startRouter)
  const [queries] = useState(() => new QueryClient())
  const { code } = useStore(appLocale)
  const direction = isRightToLeft(code) ? 'rtl' : 'ltr'
  const theme = useMemo(() => orvaneTheme('light', direction), [direction])

  // A layout effect runs before the browser paints, so the new direction does not appear one frame
  // late.
  useLayoutEffect(() => {
    document.documentElement.lang = code
    document.documentElement.dir = direction
    document.documentElement.style.setProperty('--reading-direction', direction === 'rtl' ? '-1' : '1')
  }, [code, direction])

  return (
    <CacheProvider value={styleCaches[direction]}>
      <ThemeProvider theme={theme}>
        <CssBaseline />
        <QueryClientProvider client={queries}>
          <RouterProvider router={router} />
          <DialogHost />
          <MessageBanner />
          <HintHost />
        </QueryClientProvider>
      </ThemeProvider>
    </CacheProvider>
  )
}
