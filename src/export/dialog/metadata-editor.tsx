/*
 * Shows the printed facts about the piece as text fields, with an undo button beside those that
 * differ from the computed original. The component is controlled: an edit sends a complete new
 * record to the caller, which passes it back as `written`.
 */
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import Undo from '@mui/icons-material/Undo'
import { TextField } from '@mui/material'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import type { WrittenMetadata } from '../settings/document-metadata'
import { CollapsibleEditor } from './collapsible-editor'
import styles from './pattern-document-dialog.module.css'

/**
 * The order here is the order on screen, and the length is the number in the badge. A key must
 * name a text in `WrittenMetadata`, since it is used to read, compare and write the value.
 */
const fields = [
  ['dimensions', 'export.metadata_dimensions_label'],
  ['stitch', 'export.metadata_stitch_label'],
  ['sizeCm', 'export.metadata_size_cm_label'],
  ['sizeIn', 'export.metadata_size_in_label'],
] as const

interface MetadataEditorProps {
  /**
   * The facts as computed from the piece, without any corrections. Undo copies from here, one
   * field at a time, and leaves the other fields as written.
   */
  readonly original: WrittenMetadata
  readonly written: WrittenMetadata
  readonly onWrite: (metadata: WrittenMetadata) => void
}

/** Edits the facts about the piece that the document prints. */
export function MetadataEditor({ original, written, onWrite }: MetadataEditorProps) {
  // Only the written side is trimmed for the comparison, so a trailing space alone, as in "Peyote
  // " against "Peyote", does not bring up the undo button. The text in the field keeps the space,
  // which lets the user go on typing a second word.
  return (
    <CollapsibleEditor
      title={translateKey('export.edit_metadata_title')}
      subtitle={translateKey('export.edit_metadata_subtitle')}
      badge={fields.length}
    >
      <p className={styles.information}>
        <InfoOutlined />
        {translateKey('export.edit_metadata_info')}
      </p>
      {fields.map(([key, label]) => (
        <div key={key} className={styles.fact}>
          <TextField
            size="small"
            label={translateKey(label)}
            value={written[key]}
            onChange={(event) => onWrite({ ...written, [key]: event.target.value })}
            slotProps={{ htmlInput: { dir: 'auto' } }}
          />
          <span className={styles.undoPlace}>
            {written[key].trim() !== original[key] && (
              <IconPress
                icon={<Undo />}
                label={translateKey('export.reset_to_original')}
                onClick={() => onWrite({ ...written, [key]: original[key] })}
              />
            )}
          </span>
        </div>
      ))}
    </CollapsibleEditor>
  )
}
