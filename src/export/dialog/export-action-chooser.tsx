/*
 * Builds the question that follows a finished document: one choice per export action, with its
 * wording looked up from the action's name and the number of sheets in the message. The answer is
 * the chosen action itself; carrying it out is left to the caller.
 */
import Print from '@mui/icons-material/PrintOutlined'
import SaveAlt from '@mui/icons-material/SaveAlt'
import Share from '@mui/icons-material/ShareOutlined'
import { canPrintFiles } from '../../platform/device/print-file'
import { type ExportAction, exportActions } from '../../services/save-and-share'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { choose } from '../../ui/messages/choose'

/**
 * The `Record` over `ExportAction` makes the compiler demand an icon as soon as another action is
 * added.
 */
const icons: Readonly<Record<ExportAction, React.ReactNode>> = {
  save: <SaveAlt />,
  print: <Print />,
  share: <Share />,
}

/** Asks whether to save, print or share the finished document. */
export const chooseExportAction = (sheets: number) =>
  choose<ExportAction>({
    title: translateKey('export.action_chooser_title'),
    // Part of the dialog, because a separate message would cover the choices.
    text: `PDF ready to share!\n${fillPlaceholders(translateKey('export.page_count'), { count: sheets })}`,
    choices: exportActions.map((action) => {
      // Only printing can be impossible. It then stays in the list, disabled and with a text that
      // says so, instead of disappearing.
      const isPossible = action !== 'print' || canPrintFiles()
      return {
        answer: action,
        label: translateKey(`export.action_${action}`),
        text: translateKey(
          isPossible ? `export.action_${action}_subtitle` : 'export.action_print_impossible',
        ),
        icon: icons[action],
        disabled: !isPossible,
      }
    }),
  })
