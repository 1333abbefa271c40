/*
 * Lists the materials in legend order with editable code and name. The corrected words live in a
 * map keyed by colour that the caller owns, and a colour without an entry shows the material's own
 * words. An edit travels from the row, which does not know the map, to the editor, which adds the
 * colour, and on to the caller, which stores it and passes a new map back down.
 */
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import Undo from '@mui/icons-material/Undo'
import { TextField } from '@mui/material'
import { type Argb, cssColour } from '../../basics/argb'
import type { WrittenMaterial } from '../../editor/state/document-words'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import { legendOrder } from '../pages/page-legend'
import { CollapsibleEditor } from './collapsible-editor'
import styles from './pattern-document-dialog.module.css'

interface MaterialEditorProps {
  readonly materials: readonly MaterialEntry[]
  /**
   * Holds just the colours that were edited, so a missing entry is normal and means "as in the
   * design". Colour is also the React key of a row, so it has to be unique among the materials.
   */
  readonly written: ReadonlyMap<Argb, WrittenMaterial>
  readonly onWrite: (color: Argb, material: WrittenMaterial) => void
}

/** Edits the bead codes and names that the document prints. The design itself does not change. */
export function MaterialEditor({ materials, written, onWrite }: MaterialEditorProps) {
  return (
    <CollapsibleEditor
      title={translateKey('export.edit_materials_title')}
      subtitle={translateKey('export.edit_materials_subtitle')}
      badge={materials.length}
    >
      <p className={styles.information}>
        <InfoOutlined />
        {translateKey('export.edit_materials_info')}
      </p>
      {legendOrder(materials).map((material) => (
        <MaterialRow
          key={material.color}
          material={material}
          written={written.get(material.color) ?? material}
          onWrite={(changes) => onWrite(material.color, changes)}
        />
      ))}
    </CollapsibleEditor>
  )
}

/**
 * `material` keeps the original words and `written` the current ones. The row needs both to tell
 * whether there is something to undo.
 */
interface MaterialRowProps {
  readonly material: MaterialEntry
  readonly written: WrittenMaterial
  readonly onWrite: (material: WrittenMaterial) => void
}

/**
 * Both text fields report code and name together, because the caller replaces the whole entry of a
 * colour: sending only the edited half would lose the other.
 */
function MaterialRow({ material, written: { code, name }, onWrite }: MaterialRowProps) {
  // Compares the words and not the presence of an entry. Typing "A1" over "A2" shows the undo
  // button, and typing "A2" again hides it, although the map still has an entry. Undo likewise
  // writes the original words and does not delete the entry.
  const isChanged = code !== material.code || name !== material.name
  const field = { size: 'small', slotProps: { htmlInput: { dir: 'auto' } } } as const
  return (
    <div className={styles.material}>
      <span>
        <div className={styles.swatch} style={{ background: cssColour(material.color) }} />
        {material.symbol}
      </span>
      <div>
        <TextField
          {...field}
          label="Code"
          value={code}
          onChange={(event) => onWrite({ code: event.target.value, name })}
        />
        <TextField
          {...field}
          label="Name"
          value={name}
          onChange={(event) => onWrite({ code, name: event.target.value })}
        />
      </div>
      <div className={styles.end}>
        <span className={styles.badge}>×{material.count}</span>
        {isChanged && (
          <IconPress
            icon={<Undo />}
            label="Reset to original"
            onClick={() => onWrite({ code: material.code, name: material.name })}
          />
        )}
      </div>
    </div>
  )
}
