import { userProfileStream } from '../../account/profile/profile-stream'
import { localIsoText } from '../../basics/date-time'
import type { Grid } from '../../basics/grid'
import { legendColors } from '../../colour/colour-order'
import { gridProvider } from '../../editor/state/grid-store'
import { appliedStitch } from '../../editor/state/layout-edit-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { noteStoredCopy } from '../../editor/state/opened-copy'
import { preTransformGrid } from '../../editor/state/tutorial-mode'
import { moveProgress } from '../../instructions/weaving/weaving-progress'
import { saveWithCompactPattern } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { signedInUser } from '../../platform/cloud/session'
import { hasServer } from '../../platform/deployment'
import { errorText, log, logError } from '../../platform/log'
import { generateAndSaveThumbnail } from '../../services/thumbnail-service'
import { storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import { layoutToJson, type StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { layoutForStitchStyle } from '../../stitch/templates/layout-catalogue'
import type { FlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { isPublishedCopy } from '../design-copies'
import { saveDesign } from '../design-repository'
import { fetchNewerCopy, uploadSingleDesign } from '../design-uploads'
import { folderIdOf } from '../folders/folder-listing'
import { designFolders } from '../folders/folder-store'
import { newerCopy } from '../newer-copy'
import { logDesignSaveAnalytics } from './design-bead-usage'

/** The user's entries in the save dialog. */
export interface SaveChoice {
  readonly name: string
  /** Separated by spaces. */
  readonly tags: string
  readonly isPublic: boolean
  /** The chosen folder, or `unfiled`. Undefined keeps the design where it is. */
  readonly folderId?: string
  /** The chosen preview picture. Undefined keeps the present one. */
  readonly thumbnailUrl?: string | null
}

export type OverwriteChoice = 'overwrite' | 'saveCopy'

export interface SaveHost extends Pick<FlowHost, 'showMessage' | 'isShown'> {
  /** Shows both versions if the design was changed elsewhere since it was opened. Undefined when the user cancelled. */
  askOverwrite(design: DesignDocument, isChangedElsewhere: boolean): Promise<OverwriteChoice | undefined>
}

/**
 * The open design as it is stored now: it may have been filed, shared or recorded since it was opened. A design that
 * was deleted meanwhile counts as new.
 */
export function designToSave(): DesignDocument | null {
  const open = currentDesignProvider.getState()
  return open?.id ? (storedDesign(open.id) ?? open.with({ id: undefined })) : open
}

/** Only its owner can overwrite a stored design. Nobody can overwrite a public copy. */
export function canSaveExisting(design: DesignDocument | null): design is DesignDocument {
  return !!design?.id && design.designerId === signedInUser()?.uid && !isPublishedCopy(design.id)
}

/** Asks the user and overwrites the stored design. Returns whether anything was saved. */
export async function saveExisting(choice: SaveChoice, host: SaveHost): Promise<boolean> {
  const id = currentDesignProvider.getState()?.id
  if (id) await fetchNewerCopy(id)
  if (!host.isShown()) return false // the user cancelled while the cloud was asked
  for (;;) {
    const design = designToSave()
    if (!canSaveExisting(design)) return false
    const newer = newerCopy()
    const answer = await host.askOverwrite(design, newer !== null)
    if (answer === undefined) return false
    if (answer === 'saveCopy') return performDesignSave(choice, true, host)
    // Asks again if a newer copy arrived while the dialog was open: the user has not seen it.
    const newest = newerCopy()
    if (newest?.data.savedAt === newer?.data.savedAt) return performDesignSave(choice, false, host)
  }
}

/** Saves the open design as a new one. */
export async function saveCopy(choice: SaveChoice, host: SaveHost): Promise<boolean> {
  const owner = designToSave()?.designerId
  if (owner && owner !== signedInUser()?.uid && !userProfileStream.getState().profile) {
    host.showMessage(translateKey('errors.login_required'), { tone: 'red' })
    return false
  }
  return performDesignSave(choice, true, host)
}

async function performDesignSave(choice: SaveChoice, asCopy: boolean, host: SaveHost): Promise<boolean> {
  const design = designToSave()
  const isCopy = asCopy && !!design?.id
  try {
    const grid = preTransformGrid.getState() ?? gridProvider.getState().grid
    const saved = await saveDesignModel(withChoices(design, choice, asCopy), grid, isCopy)
    // A first save takes over the weaving progress. A copy starts from the beginning.
    if (!design?.id) await moveProgress(currentDesignProvider.getState()?.id ?? null, saved.id!)
    currentDesignProvider.setState(saved, true)
    noteStoredCopy(saved)
    gridProvider.setState({ customInstructionsJson: null })
    const message = isCopy ? 'messages.design_copy_saved_successfully' : 'messages.design_saved_successfully'
    host.showMessage(translateKey(message), { tone: 'green' })
    void finishSave(saved, host)
    return true
  } catch (error) {
    logError('saveDesignWithCallbacks: Error saving design: ', error)
    // When the device is full, a message about it is already shown.
    const isAlreadyShown = error instanceof Error && error.name === 'QuotaExceededError'
    if (!isAlreadyShown) host.showMessage(`Error saving design: ${errorText(error)}`, { tone: 'red' })
    return false
  }
}

/**
 * The design with the user's entries and the current stitch, but not yet with the current beads. Fields that this
 * version does not know are kept, except in a copy.
 */
function withChoices(
  design: DesignDocument | null,
  { name, tags, isPublic, folderId, thumbnailUrl }: SaveChoice,
  asCopy: boolean,
): DesignDocument {
  const { style, layout } = appliedStitch()
  const { beadSize, customInstructionsJson } = gridProvider.getState()
  const isNew = asCopy || !design
  const newFields = {
    createdAt: localIsoText(Date.now() * 1000),
    numLikes: 0,
    canReshare: design?.data.canReshare,
    // A copy stays in the design's folder, but does not join its public collection.
    collectionId: design && folderIdOf(design, designFolders.getState()),
  }
  return (isNew ? DesignDocument.fromMap(newFields) : design).with({
    name: name.trim() || 'Untitled',
    tags: tags.split(' ').filter(Boolean),
    isPublic,
    ...(folderId !== undefined && { collectionId: folderId }),
    ...(thumbnailUrl !== undefined && { thumbnailUrl }),
    ...stitchRecord(style, layout),
    customInstructionsJson: customInstructionsJson ?? design?.customInstructionsJson,
    ...(beadSize && storedBeadSize(beadSize)),
  })
}

/** The fields in which a design stores its stitch. */
export const stitchRecord = (style: StitchStyle, layout: StaggerLayout | null) => ({
  stitchStyle: style,
  staggerLayoutJson: layout && JSON.stringify(layoutToJson(layout)),
  patternId: layoutForStitchStyle(layout, style).id,
})

/** Stores a design with these beads and returns it as stored. Call `finishSave` afterwards. */
export async function saveDesignModel(
  design: DesignDocument,
  grid: Grid,
  isCopy: boolean,
): Promise<DesignDocument> {
  const saved = await saveDesign(saveWithCompactPattern(design, grid, legendColors(grid), 'saveDesignModel'))
  logDesignSaveAnalytics(isCopy, saved)
  return saved
}

/** Updates the picture and uploads the design. The design is already stored, so both may fail. */
export async function finishSave(saved: DesignDocument, host: Pick<FlowHost, 'showMessage'>): Promise<void> {
  await generateAndSaveThumbnail(saved)
  const upload = await uploadSingleDesign(saved.id!)
  log(`Design ${saved.id}, upload: ${upload}`)
  // Without a server, the cloud is in this browser and no second copy exists.
  if (upload === 'done' && hasServer)
    host.showMessage(translateKey('messages.sync_success'), { tone: 'green' })
  if (upload === 'waiting') host.showMessage(translateKey('messages.design_waits_for_cloud'), { seconds: 6 })
}
