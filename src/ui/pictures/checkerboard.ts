/** What shows through a transparent colour: squares of four pixels, as a CSS background. */
export const checkerboard = 'repeating-conic-gradient(#fff 0 25%, #757575 0 50%) 0 0 / 8px 8px'
