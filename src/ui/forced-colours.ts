/**
 * Styles for the system's high-contrast mode, which replaces the colours of every page. Beads keep theirs: any
 * background in an inline style is the colour of a bead. Selected controls get an outline, because their background is
 * lost.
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
