import { resolve } from 'node:path'

const ownIcon = resolve('src/ui/icons/plain-icon.tsx')

/**
 * Makes the icons of the icon package use src/ui/icons/plain-icon.tsx.
 * @returns {import('vite').Plugin}
 */
export const plainIcons = () => ({
  name: 'plain-icons',
  enforce: 'pre',
  resolveId(source, importer) {
    if (source.endsWith('utils/createSvgIcon.mjs') && importer?.includes('@mui/icons-material'))
      return ownIcon
  },
})
