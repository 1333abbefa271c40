import { createTheme, type Theme } from '@mui/material/styles'
import { scheme } from './colour-scheme'
import { forcedColours } from './forced-colours'
import type { MessageTone } from './messages/messages'

type Scheme = { readonly [Role in keyof (typeof scheme)['light']]: string }

declare module '@mui/material/styles' {
  interface Palette {
    scheme: Scheme
  }
  interface PaletteOptions {
    scheme?: Scheme
  }
}

/** The colour at the edge of a message. */
export const toneColours: Readonly<Record<MessageTone, string>> = {
  orange: '#ff9800',
  lightOrange: '#ffab40',
  red: '#d32f2f',
  lightRed: '#f44336',
  green: '#388e3c',
  purple: '#7b1fa2',
  primary: '#36618e',
  blue: '#2196f3',
}

/**
 * Gives each paragraph the writing direction of its own script. Needs a fixed alignment: with `text-align: start`, the
 * paragraph would also change sides.
 */
export const bidirectionalText = { unicodeBidi: 'plaintext' } as const

/** For a view whose texts are English in every language. On right-to-left pages, "left" becomes "right". */
export const englishView = { textAlign: 'left', '& *': { unicodeBidi: 'plaintext' } } as const

/** The colours as CSS variables, for style sheets. */
const themeVariables = (mode: 'light' | 'dark') => {
  const roles = scheme[mode]
  return {
    '--primary': roles.primary,
    '--on-primary': roles.onPrimary,
    '--primary-container': roles.primaryContainer,
    '--on-primary-container': roles.onPrimaryContainer,
    '--error': roles.error,
    '--error-container': roles.errorContainer,
    '--on-error-container': roles.onErrorContainer,
    '--text': roles.onSurface,
    '--text-soft': roles.onSurfaceVariant,
    '--page': roles.surface,
    '--paper': mode === 'light' ? '#ffffff' : roles.surfaceContainer,
    '--container': roles.surfaceContainer,
    '--container-high': roles.surfaceContainerHigh,
    '--outline': roles.outline,
    '--divider': roles.outlineVariant,
    '--hover': `color-mix(in srgb, ${roles.onSurface} 6%, transparent)`,
    '--card-shadow': '0 1px 2px rgb(25 28 32 / 0.1), 0 4px 14px rgb(25 28 32 / 0.08)',
  }
}

/** Extends the touch target of a 40-pixel button to 44 pixels. */
const touchTarget = { content: '""', position: 'absolute', inset: -2 } as const

export function orvaneTheme(mode: 'light' | 'dark', direction: 'ltr' | 'rtl'): Theme {
  const roles = scheme[mode]
  return createTheme({
    direction,
    shape: { borderRadius: 8 },
    typography: {
      // Each font contains only its own scripts, so both can be in one list.
      fontFamily: '"Roboto Variable", "Vazirmatn Variable", system-ui, sans-serif',
      button: { textTransform: 'none', fontWeight: 500 },
    },
    palette: {
      mode,
      scheme: roles,
      primary: { main: roles.primary, contrastText: roles.onPrimary },
      secondary: { main: roles.secondary, contrastText: roles.onSecondary },
      error: { main: roles.error, contrastText: roles.onError },
      background: { default: roles.surface, paper: mode === 'light' ? '#ffffff' : roles.surfaceContainer },
      text: { primary: roles.onSurface, secondary: roles.onSurfaceVariant },
      divider: roles.outlineVariant,
    },
    components: {
      // "left" becomes "right" on right-to-left pages. Also applies to texts in another script.
      MuiCssBaseline: {
        styleOverrides: { ':root': themeVariables(mode), body: { textAlign: 'left' }, ...forcedColours },
      },
      // Tools are close together: the tooltip of one must not block the mouse from the next.
      MuiTooltip: { defaultProps: { disableInteractive: true } },
      MuiAppBar: { defaultProps: { color: 'inherit', elevation: 0, position: 'sticky' } },
      // In pixels. With a larger font size in the browser, icons would otherwise cover the names beside them.
      MuiSvgIcon: {
        styleOverrides: {
          fontSizeSmall: { fontSize: 20 },
          fontSizeMedium: { fontSize: 24 },
          fontSizeLarge: { fontSize: 35 },
        },
      },
      MuiButtonBase: { styleOverrides: { root: { fontFamily: 'inherit' } } },
      MuiButton: {
        styleOverrides: {
          root: {
            borderRadius: 20,
            minHeight: 40,
            '&::after': touchTarget,
            '&[aria-disabled="true"]': { opacity: 0.5 },
          },
        },
      },
      MuiIconButton: { styleOverrides: { root: { minWidth: 40, minHeight: 40, '&::after': touchTarget } } },
      MuiDialog: {
        styleOverrides: {
          paper: {
            borderRadius: 20,
            backgroundImage: 'none',
            backgroundColor: mode === 'light' ? '#ffffff' : roles.surfaceContainerHigh,
          },
          paperFullScreen: { borderRadius: 0 },
        },
      },
      // Keeps the full stop of an English sentence at its end on a Persian page.
      MuiTypography: {
        styleOverrides: { root: direction === 'rtl' ? bidirectionalText : {} },
      },
    },
  })
}
