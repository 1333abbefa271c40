import { translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { clearPattern } from '../state/create-design'
import { endPaletteEdit } from '../state/palette-edit-store'

/** Asks whether a new design may replace the open one. */
export function confirmNewGrid(): Promise<boolean> {
  return confirm({
    title: translateKey('drawer.new_grid.confirm_title'),
    text: translateKey('drawer.new_grid.confirm_message'),
    action: translateKey('app.create'),
  })
}

/** Asks whether a stored design may replace the open one, which has unsaved beads. */
export function confirmOtherDesign(): Promise<boolean> {
  return confirm({
    title: translateKey('design_picker.unsaved_title'),
    text: translateKey('drawer.new_grid.confirm_message'),
    action: translateKey('design_picker.open_anyway'),
  })
}

/** Clears the pattern if the user confirms it. Returns whether they did. */
export async function askToClearPattern(): Promise<boolean> {
  const agreed = await confirm({
    title: translateKey('drawer.clear_pattern.confirm_title'),
    text: translateKey('drawer.clear_pattern.confirm_message'),
    action: translateKey('app.clear'),
    danger: true,
  })
  if (agreed) {
    endPaletteEdit()
    clearPattern()
  }
  return agreed
}
