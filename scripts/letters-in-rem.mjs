/** A rule that sizes a picture. */
const ofIcon = /svg|icon|arrow|flag/i

/**
 * Style sheets say in pixels how large letters are; whoever has set larger ones in their browser gets them larger.
 * Icons keep their size, or they would grow over the names of the tools.
 * @type {import('postcss').Plugin}
 */
export const lettersInRem = {
  postcssPlugin: 'letters-in-rem',
  Declaration: {
    'font-size'(declaration) {
      if (ofIcon.test(declaration.parent.selector ?? '')) return
      declaration.value = declaration.value.replace(/([\d.]+)px/g, (_, pixels) => `${pixels / 16}rem`)
    },
  },
}
