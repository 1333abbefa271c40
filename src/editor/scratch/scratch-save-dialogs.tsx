/*
 * Supplies the messages and questions needed for saving, by filling the app's general dialogs with
 * the texts of the scratch grid.
 */
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { askText } from '../../ui/messages/ask-text'
import { confirm } from '../../ui/messages/confirm'
import { showMessage } from '../../ui/messages/messages'
import type { ScratchSaveHost } from './scratch-save'

export const scratchSaveHost: ScratchSaveHost = {
  showMessage,
  // The caller receives the answer of `confirm` unchanged and has to act on it; nothing is
  // overwritten here.
  confirmOverwrite: (name) =>
    confirm({
      title: translateKey('clipboard.overwrite_title'),
      text: fillPlaceholders(translateKey('clipboard.overwrite_message'), { name: isolatedName(name) }),
      action: translateKey('clipboard.overwrite_button'),
      danger: true,
    }),
  // `proposed` fills the field in advance, so the user can accept it or edit it.
  askName: (proposed) =>
    askText({
      title: translateKey('clipboard.save_as_title'),
      label: translateKey('clipboard.name_label'),
      action: translateKey('app.save'),
      value: proposed,
    }),
}
