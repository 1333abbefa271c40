/*
 * Runs the dialog in which the document is put together, from the starting settings to the final
 * result handed to the caller. Three kinds of state meet here: the settings, the maker's details,
 * and the typed words (notes, metadata and material names) in the `documentWords` store. The store
 * is written on each edit, so those words outlast a cancelled dialog, while settings and maker
 * details are dropped. Generating merges all three, saves the choice and closes with the result;
 * closing without an argument means cancelled.
 */
import Close from '@mui/icons-material/Close'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import PictureAsPdf from '@mui/icons-material/PictureAsPdfOutlined'
import RestartAlt from '@mui/icons-material/RestartAlt'
import { Button, useMediaQuery } from '@mui/material'
import { useId, useMemo, useState } from 'react'
import { documentWords } from '../../editor/state/document-words'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import { materialOverrides, metadataOverrides } from '../settings/document-corrections'
import {
  gridPagesAllowed,
  resolveDocumentMetadata,
  type WrittenMetadata,
} from '../settings/document-metadata'
import type { PatternDocumentSettings } from '../settings/document-settings'
import {
  clearSavedDocumentSettings,
  loadDocumentSettings,
  saveDocumentSettings,
} from '../settings/saved-document-settings'
import { initialSavedSettings, startingSettings } from '../settings/starting-settings'
import { ComponentsSection } from './components-section'
import { type DocumentDialogInput, type MakerDetails, makerDetailsOf } from './dialog-rules'
import { BrandingSection, FormattingSection, NotesSection, WordChartSection } from './dialog-sections'
import { MaterialEditor } from './material-editor'
import styles from './pattern-document-dialog.module.css'

/**
 * Lets the user choose the contents of the document. Undefined when the user cancelled. `previous` are the settings to
 * start with, if the dialog was open before.
 */
export const askDocumentSettings = (input: DocumentDialogInput, previous?: PatternDocumentSettings) =>
  openDialog<PatternDocumentSettings>((close) => (
    <PatternDocumentDialog input={input} previous={previous} onClose={close} />
  ))

interface PatternDocumentDialogProps {
  readonly input: DocumentDialogInput
  readonly previous?: PatternDocumentSettings
  /**
   * Called without settings for cancel, from the close button, the cancel button and the dialog
   * itself. Only `generate` passes a value.
   */
  readonly onClose: (settings?: PatternDocumentSettings) => void
}

function PatternDocumentDialog({ input, previous, onClose }: PatternDocumentDialogProps) {
  const { piece, materials, letters } = input
  // Either limit is enough: a phone held sideways, say 800 by 400, is wide but too low, and still
  // gets the full screen.
  const isPhone = useMediaQuery('(max-width: 599px), (max-height: 499px)')
  const titleId = useId()
  // Loaded once when the dialog opens, hence no setter. The starting settings are handed over
  // together with what this piece allows, since the saved choice may come from another piece. Null
  // means that nothing was saved.
  const [saved] = useState(() =>
    loadDocumentSettings(startingSettings({ ...input, has3dImage: input.preview3d !== null }), {
      beadImagesAvailable: input.beadImagesAvailable,
      gridPagesAllowed: gridPagesAllowed(piece),
    }),
  )
  // Settings from an earlier opening win over saved ones, and saved ones over the defaults. The
  // initialiser runs only on the first render, so later changes to `previous` have no effect.
  const [settings, setSettings] = useState(
    () => previous ?? saved ?? startingSettings({ ...input, has3dImage: input.preview3d !== null }),
  )
  const typed = useStore(documentWords)
  const [ownDetails, setDetails] = useState(() => makerDetailsOf(settings))
  // The store has the last word on the notes; the copy that came with the settings is overridden
  // here.
  const details = { ...ownDetails, notes: typed.notes }
  // Splits a change in two: notes go to the store, the rest to local state. The default applies
  // only if the change has no notes, so that editing the shop name writes the present notes back
  // instead of undefined. An explicit null is kept.
  const changeDetails = ({ notes = typed.notes, ...changes }: Partial<MakerDetails>) => {
    documentWords.setState({ notes })
    setDetails((current) => ({ ...current, ...changes }))
  }
  // A state of its own, because `saved` keeps its value after a reset and the reset button has to
  // disappear.
  const [hasSavedSettings, setHasSavedSettings] = useState(saved !== null)
  // Merges into the latest state instead of the rendered one, so that two changes in a row do not
  // undo each other.
  const change = (changes: Partial<PatternDocumentSettings>) =>
    setSettings((current) => ({ ...current, ...changes }))

  // The facts without corrections, the standard that typed text is compared with and reset to.
  const metadata = useMemo(() => resolveDocumentMetadata(piece), [piece])
  // Kept as full text beside the store, which receives just the overrides worked out against the
  // original. Thus the fields show exactly what was typed, whatever `metadataOverrides` makes of
  // it.
  const [writtenMetadata, setWrittenMetadata] = useState(() => resolveDocumentMetadata(piece, typed.metadata))
  const writeMetadata = (written: WrittenMetadata) => {
    setWrittenMetadata(written)
    documentWords.setState({ metadata: metadataOverrides(written, metadata) })
  }
  // The memo keeps typing in the notes or branding fields from producing a new pattern, which
  // would redraw the page picture. Start bead and steps stay empty, so the preview does not wait
  // for the instructions to be generated.
  const pattern = useMemo(
    () => ({ piece, materials, letters, startBead: null, steps: [], settings }),
    [piece, materials, letters, settings],
  )

  const generate = async () => {
    // The details must come second: `settings` still has the maker's fields from when the dialog
    // opened.
    const chosen = { ...settings, ...details }
    await saveDocumentSettings(chosen)
    // Notes are trimmed only here, and blank ones become null, so "   " prints no notes. The
    // material corrections are worked out against the current materials at this point, while the
    // metadata overrides are already in that form in the store.
    onClose({
      ...chosen,
      notes: details.notes?.trim() || null,
      materialOverrides: materialOverrides(materials, typed.materials),
      metadataOverrides: typed.metadata,
    })
  }
  // Forgets the saved choice and returns to the initial one, without closing the dialog. Settings
  // that `initialSavedSettings` does not contain stay as they are, apart from the compact chart,
  // which is switched on. The maker's fields need the second call, because they live outside the
  // settings and `generate` would otherwise put them back. Notes and corrected words are kept.
  const reset = async () => {
    await clearSavedDocumentSettings()
    setHasSavedSettings(false)
    change({ ...initialSavedSettings, compactWordChart: true })
    changeDetails({ shopName: null, creatorName: null, contactInfo: null, logoImage: null })
  }

  return (
    <Dialog
      fullWidth
      fullScreen={isPhone}
      aria-labelledby={titleId}
      onClose={() => onClose()}
      slotProps={{ paper: { className: styles.frame, sx: { maxWidth: isPhone ? undefined : 600 } } }}
    >
      <header className={styles.heading}>
        <h2 id={titleId}>{translateKey('export.dialog_title')}</h2>
        <IconPress icon={<Close />} label={translateKey('app.close')} onClick={() => onClose()} />
      </header>
      <div className={styles.body}>
        <p className={styles.banner}>
          <InfoOutlined />
          {translateKey('export.word_chart_warning')}
        </p>
        <ComponentsSection
          input={input}
          pattern={pattern}
          change={change}
          metadata={metadata}
          writtenMetadata={writtenMetadata}
          onWriteMetadata={writeMetadata}
        />
        {(settings.includeWordChart || settings.compactWordChart) && (
          <WordChartSection settings={settings} change={change} piece={piece} />
        )}
        <NotesSection details={details} change={changeDetails} />
        {settings.includeBeadList && materials.length > 0 && (
          <MaterialEditor
            materials={materials}
            written={typed.materials}
            onWrite={(color, material) =>
              documentWords.setState({ materials: new Map(typed.materials).set(color, material) })
            }
          />
        )}
        <BrandingSection details={details} change={changeDetails} />
        <FormattingSection settings={settings} change={change} />
        {hasSavedSettings && (
          <Button startIcon={<RestartAlt />} onClick={reset}>
            {translateKey('export.reset_saved_settings_button')}
          </Button>
        )}
      </div>
      <footer className={styles.actions}>
        <Button onClick={() => onClose()}>{translateKey('export.cancel_button')}</Button>
        <Button variant="contained" startIcon={<PictureAsPdf />} onClick={generate}>
          {translateKey('export.generate_button')}
        </Button>
      </footer>
    </Dialog>
  )
}
