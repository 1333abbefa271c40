import { endPaletteEdit, paletteEditProvider } from '../state/palette-edit-store'
import { starToolbarVisibleProvider } from '../state/star-lens'
import { isPhotographSeen, tracingImageProvider } from '../state/tracing-image'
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

/** Stretches the tracing photograph with two fingers. */
export const imageStretch: Tool = {
  isOn: () => {
    const tracing = tracingImageProvider.getState()
    return isPhotographSeen(tracing) && tracing.stretchMode !== 'none'
  },
  putAway: () => tracingImageProvider.setState({ stretchMode: 'none' }),
  needs: ['panel'],
}
