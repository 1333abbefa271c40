import { createTheme, type Theme } from '@mui/material/styles'

/** Purple marks everything that uses the image model. */
export const aiTheme = (theme: Theme): Theme =>
  createTheme({
    ...theme,
    palette: {
      ...theme.palette,
      primary: theme.palette.augmentColor({
        color: { main: theme.palette.mode === 'light' ? '#7b1fa2' : '#ce93d8' },
      }),
    },
  })
