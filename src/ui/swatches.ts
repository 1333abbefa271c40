import {
  amber,
  blue,
  blueGrey,
  brown,
  deepOrange,
  deepPurple,
  green,
  grey,
  indigo,
  orange,
  pink,
  purple,
  red,
  teal,
} from '@mui/material/colors'

/** Material colours by shade: `swatches.grey[600]`, or `swatches.teal.A200` for an accent. */
export const swatches = {
  amber,
  blue,
  blueGrey,
  brown,
  deepOrange,
  deepPurple,
  green,
  grey,
  indigo,
  orange,
  pink,
  purple,
  red,
  teal,
} as const

/** All shades of one colour. */
export type Swatch = (typeof swatches)[keyof typeof swatches]
