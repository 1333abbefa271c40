/*
 * Turns the scratch grid into a stored design, either over its source or as a new one. Both ways
 * build a design document and end in one shared step, which adds the scratch's stitch and cells,
 * stores the result and makes it the scratch's new source. A later plain save therefore goes to
 * the design that was stored last. The host asks the questions and shows the outcome.
 */
import { localIsoText } from '../../basics/date-time'
import {
  canSaveExisting,
  finishSave,
  saveDesignModel,
  stitchRecord,
} from '../../library/saving/save-design-flow'
import { DesignDocument } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { logError } from '../../platform/log'
import { storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import type { FlowHost } from '../../ui/flow-host'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { gridProvider } from '../state/grid-store'
import { scratchGridProvider, setScratchSource } from './scratch-grid-store'

export interface ScratchSaveHost extends Pick<FlowHost, 'showMessage'> {
  confirmOverwrite(name: string): Promise<boolean>
  askName(proposed: string): Promise<string | undefined>
}

/** Saves the scratch grid to the user's design that it was loaded from, or creates a new design. */
export async function saveScratch(host: ScratchSaveHost): Promise<void> {
  const sourceId = scratchGridProvider.getState()?.sourceDesignId
  const source = sourceId ? storedDesign(sourceId) : null
  // A blank scratch has no source id and a deleted source is no longer stored. Both arrive here as
  // a missing source and lead to a new design.
  if (!canSaveExisting(source)) return saveScratchAsNew(host)
  // If the user declines, nothing is written and no copy is offered.
  if (await host.confirmOverwrite(source.name)) await save(source, false, 'clipboard.saved', host)
}

export async function saveScratchAsNew(host: ScratchSaveHost): Promise<void> {
  const { sourceDesignId, sourceDesignName } = scratchGridProvider.getState() ?? {}
  const proposed = sourceDesignName
    ? fillPlaceholders(translateKey('clipboard.copy_name'), { name: sourceDesignName })
    : translateKey('clipboard.default_design_name')
  // A cancelled question gives undefined and a name of spaces is trimmed to nothing. Both end here
  // without saving.
  const name = (await host.askName(proposed))?.trim()
  if (!name) return
  const source = sourceDesignId ? storedDesign(sourceDesignId) : null
  // A source that is still stored passes on its own bead size. Otherwise the size comes from the
  // open grid.
  const beadSize = source ? source.beadSizeOrDefault : gridProvider.getState().beadSize
  // A sharing ban must follow the beads into the copy, so canReshare is taken from the source.
  const design = DesignDocument.fromMap({
    name,
    createdAt: localIsoText(Date.now() * 1000),
    canReshare: source?.data.canReshare,
    ...(beadSize && storedBeadSize(beadSize)),
  })
  await save(design, true, 'clipboard.saved_as', host)
}

async function save(design: DesignDocument, isCopy: boolean, message: string, host: ScratchSaveHost) {
  // Read only now, because the scratch may have changed or been closed while a dialog was open.
  const scratch = scratchGridProvider.getState()
  if (!scratch) return
  try {
    const { grid, stitchStyle, staggerLayout } = scratch
    const saved = await saveDesignModel(design.with(stitchRecord(stitchStyle, staggerLayout)), grid, isCopy)
    // Runs only after the design is stored, so a failed save leaves the scratch tied to its former
    // source.
    setScratchSource(saved.id!, saved.name)
    host.showMessage(fillPlaceholders(translateKey(message), { name: isolatedName(saved.name) }), {
      tone: 'green',
    })
    void finishSave(saved, host)
  } catch (error) {
    logError('Scratch save failed: ', error)
    host.showMessage(translateKey('clipboard.save_failed'), { tone: 'red' })
  }
}
