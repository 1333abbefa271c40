/**
 * For people whose system replaces the colours of every page by a few of strong contrast. Beads keep theirs: a
 * background that code gives an element is the colour of a bead. What is chosen has a frame, for its own ground is gone.
 */
export const forcedColours = {
  '[style*="background"]': { forcedColorAdjust: 'none' },
  '@media (forced-colors: active)': {
    '[aria-pressed="true"], [aria-selected="true"], [aria-checked="true"], [aria-current]': {
      outline: '2px solid Highlight',
      outlineOffset: -2,
    },
  },
} as const
