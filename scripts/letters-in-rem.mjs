/** Matches selectors of icons. */
const iconSelector = /svg|icon|arrow|flag/i

/**
 * Converts font sizes from pixels to rem, so that they follow the font size that is set in the browser. Icons keep
 * their size, because larger ones would cover the names of the tools.
 * @type {import('postcss').Plugin}
 */
export const lettersInRem = {
  postcssPlugin: 'letters-in-rem',
  Declaration: {
    'font-size'(declaration) {
      if (iconSelector.test(declaration.parent.selector ?? '')) return
      declaration.value = declaration.value.replace(/([\d.]+)px/g, (_, pixels) => `${pixels / 16}rem`)
    },
  },
}
