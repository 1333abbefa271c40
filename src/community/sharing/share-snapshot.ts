import { userProfileStream } from '../../account/profile/profile-stream'
import { normalizePatternHex } from '../../basics/colour-text'
import { isRecord, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { gridAsColors, hasCompactPattern, saveWithCompactPattern } from '../../model/compact-pattern'
import type { DesignDocument } from '../../model/design-document'
import { signedInUser } from '../../platform/cloud/session'
import { translateKey } from '../../ui/language/language'

/** The form in which a design is sent: its beads in the compact form, with colours that every version can read. */
export function buildShareSnapshot(design: DesignDocument): StoredRecord {
  const compactDesign = hasCompactPattern(design)
    ? design
    : saveWithCompactPattern(design, gridAsColors(design), [], 'buildShareSnapshot')
  // The cloud does not allow nested lists.
  const { data } = compactDesign.with({ gridColors: undefined, gridColorsJson: undefined })
  return normalizeSnapshotPalette(data)
}

/** Throws when a colour cannot be read. */
function normalizeSnapshotPalette(snapshot: StoredRecord): StoredRecord {
  if (!Array.isArray(snapshot.palette)) return snapshot
  const palette = snapshot.palette.map((entry) =>
    isRecord(entry) && entry.hex !== undefined
      ? { ...entry, hex: normalizePatternHex(readRecordText(entry.hex) ?? '') }
      : entry,
  )
  return { ...snapshot, palette }
}

/** Null for e-mail addresses, which must not be shown as a name. */
function usableDisplayName(value: unknown): string | null {
  const name = readRecordText(value)?.trim()
  return name && !name.includes('@') ? name : null
}

export const recipientLabel = (contact: StoredRecord): string =>
  usableDisplayName(contact.displayNameSnapshot) ??
  (readRecordText(contact.sharingId)?.trim() || translateKey('design_picker.share_unknown_recipient'))

export const senderDisplayName = (): string =>
  usableDisplayName(userProfileStream.getState().profile?.displayName) ??
  usableDisplayName(signedInUser()?.displayName) ??
  translateKey('design_picker.share_unknown_sender')
