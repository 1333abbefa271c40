/*
 * Defines tools that have neither tap nor stroke and only ask for a panel. Whether each is on is
 * derived from its store at every call.
 */
import { endPaletteEdit, paletteEditProvider } from '../state/palette-edit-store'
import { starToolbarVisibleProvider } from '../state/star-lens'
import { isPhotographVisible, tracingImageProvider } from '../state/tracing-image'
import type { Tool } from './tool'

export const paletteEditing: Tool = {
  isOn: () => paletteEditProvider.getState().active,
  turnOff: endPaletteEdit,
  needs: ['panel'],
}

export const star: Tool = {
  isOn: starToolbarVisibleProvider.getState,
  turnOff: () => starToolbarVisibleProvider.setState(false),
  needs: ['panel'],
}

/** Stretches the tracing photograph with two fingers. */
export const imageStretch: Tool = {
  // A stretch mode alone is not enough: while the photograph is not visible, the tool counts as
  // off whatever the mode.
  isOn: () => {
    const tracing = tracingImageProvider.getState()
    return isPhotographVisible(tracing) && tracing.stretchMode !== 'none'
  },
  turnOff: () => tracingImageProvider.setState({ stretchMode: 'none' }),
  needs: ['panel'],
}
