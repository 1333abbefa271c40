import { localIsoText } from '../../basics/date-time'
import { loadScratchFromDesign } from '../../editor/scratch/scratch-grid-store'
import { showScratchPane } from '../../editor/scratch/scratch-pane'
import { effectiveStaggerLayout } from '../../editor/state/stitch-state'
import { hasUnsavedWork } from '../../editor/state/unsaved-work'
import { type DesignDocument, designStaggerLayout } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { errorText, logError } from '../../platform/log'
import type { FlowHost } from '../../ui/flow-host'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { closePages, goHomeReplacing } from '../../ui/navigation'
import { type DesignSummary, deleteDesign } from '../design-repository'
import { loadDesignIntoEditor } from '../load-design-into-editor'

/** The page that shows the picker. */
export interface PickerHost extends Pick<FlowHost, 'showMessage'> {
  /** Asks whether the open design may be replaced although it has unsaved changes. */
  confirmOtherDesign(): Promise<boolean>
  /** The number of pages above the editor. 0 when the user did not come from the editor. */
  pagesOverEditor(): number
}

const messageAbout = (key: string, { name }: Pick<DesignSummary, 'name'>) =>
  fillPlaceholders(translateKey(key), { name: isolatedName(name) })

export const openDesignForEditing = (design: DesignSummary, host: PickerHost) =>
  openPicked(design, (stored) => stored, 'design_picker.loaded_edit', host)

/** False for folded leaf earrings: these are woven from the editor, which shows them unfolded. */
export function canWeave({ id }: DesignSummary): boolean {
  const stored = storedDesign(id)
  return !stored || designStaggerLayout(stored)?.variant !== 'leafEarring'
}

/** Opens the design and starts guided weaving at the first bead, or where the user stopped. */
export const openDesignForWeaving = (design: DesignSummary, host: PickerHost) =>
  openPicked(
    design,
    (stored) => stored,
    'design_picker.loaded_weave',
    host,
    async () => {
      const { startTutorialWithDesign } = await import('../../instructions/weaving/weaving-session')
      startTutorialWithDesign(design.id, { resumeSavedStepStyle: true })
    },
  )

/** Opens a copy, which is not stored until the user saves it. */
export const openDesignAsCopy = (design: DesignSummary, host: PickerHost) =>
  openPicked(design, unsavedCopy, 'design_picker.loaded_copy', host)

async function openPicked(
  design: DesignSummary,
  prepare: (stored: DesignDocument) => DesignDocument,
  message: string,
  host: PickerHost,
  afterLoading = async () => {},
): Promise<void> {
  if (hasUnsavedWork() && !(await host.confirmOtherDesign())) return
  try {
    await loadDesignIntoEditor(prepare(readDesign(design)))
    await afterLoading()
  } catch (error) {
    logError('Error loading design directly: ', error)
    host.showMessage(`Failed to load design: ${errorText(error)}`, { tone: 'red' })
    return
  }
  host.showMessage(messageAbout(message, design), { tone: 'green' })
  returnToEditor(host)
}

function readDesign({ id }: DesignSummary): DesignDocument {
  const design = storedDesign(id)
  if (!design) throw new Error('Design not found')
  return design
}

function unsavedCopy(design: DesignDocument): DesignDocument {
  return design.with({
    id: undefined,
    name: `${design.name} (Copy)`,
    createdAt: localIsoText(Date.now() * 1000),
    isPublic: false,
    numLikes: 0,
    origin: undefined,
    thumbnailUrl: undefined,
  })
}

/** Puts the design's beads on the editor's clipboard. The open design stays. */
export function loadDesignIntoClipboard(design: DesignSummary, host: PickerHost): void {
  try {
    loadScratchFromDesign(readDesign(design), effectiveStaggerLayout())
  } catch (error) {
    host.showMessage(`Failed to load design: ${errorText(error)}`, { tone: 'red' })
    return
  }
  showScratchPane()
  host.showMessage(messageAbout('clipboard.loaded_design', design), { tone: 'green' })
  returnToEditor(host)
}

/** Returns to the editor below the picker, or replaces the picker with a new editor. */
export function returnToEditor(host: Pick<PickerHost, 'pagesOverEditor'>): void {
  const pages = host.pagesOverEditor()
  if (pages === 0 || !closePages(pages)) goHomeReplacing()
}

export async function deletePickedDesign({ id }: DesignSummary, host: Pick<PickerHost, 'showMessage'>) {
  try {
    await deleteDesign(id)
    host.showMessage(translateKey('design_picker.deleted'), { tone: 'green' })
  } catch {
    host.showMessage(translateKey('design_picker.delete_error'), { tone: 'red' })
  }
}
