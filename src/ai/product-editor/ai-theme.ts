import { createTheme, type Theme } from '@mui/material/styles'

/** Purple says that an image model works here. */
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
