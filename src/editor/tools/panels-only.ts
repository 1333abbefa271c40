import { endPaletteEdit, paletteEditProvider } from '../state/palette-edit-store'
import { starToolbarVisibleProvider } from '../state/star-lens'
import { tracingImageProvider } from '../state/tracing-image'
import type { Tool } from './tool'

export const paletteEditing: Tool = {
  isOn: () => paletteEditProvider.getState().active,
  putAway: endPaletteEdit,
  needs: ['panel'],
}

export const star: Tool = {
  isOn: starToolbarVisibleProvider.getState,
  putAway: () => starToolbarVisibleProvider.setState(false),
  needs: ['panel'],
}

/** Two fingers stretch the photograph. */
export const imageStretch: Tool = {
  isOn: () => {
    const { isVisible, imageBytes, stretchMode } = tracingImageProvider.getState()
    return isVisible && imageBytes !== null && stretchMode !== 'none'
  },
  putAway: () => tracingImageProvider.setState({ stretchMode: 'none' }),
  needs: ['panel'],
}
