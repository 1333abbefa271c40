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

/** The screen on which designs are picked. */
export interface PickerHost extends Pick<FlowHost, 'showMessage'> {
  /** Whether the open design may go, although some of its beads are stored nowhere. */
  confirmOtherDesign(): Promise<boolean>
  /** How many pages lie over the editor from which the user came; 0 when it was somewhere else. */
  pagesOverEditor(): number
}

const done = (key: string, { name }: Pick<DesignSummary, 'name'>) =>
  fillPlaceholders(translateKey(key), { name: isolatedName(name) })

export const openDesignForEditing = (design: DesignSummary, host: PickerHost) =>
  openPicked(design, (stored) => stored, 'design_picker.loaded_edit', host)

/** A folded leaf is woven from the editor, where its maker sees it lie open. */
export function mayBeWoven({ id }: DesignSummary): boolean {
  const stored = storedDesign(id)
  return !stored || designStaggerLayout(stored)?.variant !== 'leafEarring'
}

/** Opens the design and leads through it from the first bead, or from where it was left. */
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

/** The copy is stored nowhere until the user saves it. */
export const openDesignAsCopy = (design: DesignSummary, host: PickerHost) =>
  openPicked(design, unsavedCopy, 'design_picker.loaded_copy', host)

async function openPicked(
  design: DesignSummary,
  prepare: (stored: DesignDocument) => DesignDocument,
  message: string,
  host: PickerHost,
  begin = async () => {},
): Promise<void> {
  if (hasUnsavedWork() && !(await host.confirmOtherDesign())) return
  try {
    await loadDesignIntoEditor(prepare(readDesign(design)))
    await begin()
  } catch (error) {
    logError('Error loading design directly: ', error)
    host.showMessage(`Failed to load design: ${errorText(error)}`, { tone: 'red' })
    return
  }
  host.showMessage(done(message, design), { tone: 'green' })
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

/** Puts the beads on the editor's clipboard, beside the open design. */
export function loadDesignIntoClipboard(design: DesignSummary, host: PickerHost): void {
  try {
    loadScratchFromDesign(readDesign(design), effectiveStaggerLayout())
  } catch (error) {
    host.showMessage(`Failed to load design: ${errorText(error)}`, { tone: 'red' })
    return
  }
  showScratchPane()
  host.showMessage(done('clipboard.loaded_design', design), { tone: 'green' })
  returnToEditor(host)
}

/** Back to the editor below the picker, or to a new one in its place. */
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
