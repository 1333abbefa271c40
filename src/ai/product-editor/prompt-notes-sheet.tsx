/*
 * Lets the user set the size of the piece, write notes and choose to send the notes alone. The
 * inputs write straight to the editor state and are drawn from it again, so the sheet holds no
 * draft. The button at the end therefore has nothing to submit: it calls `onClose`, just as the
 * sheet itself can, and there is no way to cancel what was typed.
 */
import Notes from '@mui/icons-material/Notes'
import Tune from '@mui/icons-material/Tune'
import { Button, FormControlLabel, InputAdornment, Switch, TextField } from '@mui/material'
import { useId } from 'react'
import { translateKey } from '../../ui/language/language'
import { BottomSheet } from '../../ui/messages/bottom-sheet'
import { useStore } from '../../ui/use-store'
import { changeChoices, type ProductEditor } from './product-editor-state'
import { ProductSizeCard } from './product-size-card'
import styles from './prompt-notes-sheet.module.css'

interface PromptNotesSheetProps {
  readonly editor: ProductEditor
  /**
   * Has to take the sheet away; nothing in here hides it.
   */
  readonly onClose: () => void
}

/** A sheet for the size of the piece and for notes to the image model. Changes apply immediately. */
export function PromptNotesSheet({ editor, onClose }: PromptNotesSheetProps) {
  // The notes are kept exactly as typed. Trimming them here would swallow a space at the end
  // before the next word is written, so it is left to the check below and to
  // `composeProductPrompt`.
  const { notes, useOnlyMyPrompt } = useStore(editor, (state) => state.choices)
  // Ties the heading to the sheet as its accessible name. A generated id stays unique if more than
  // one sheet is on the page.
  const title = useId()
  // The warning uses the same test as `composeProductPrompt`: notes that are blank after trimming.
  // It does not block the button, because in that case the full standard prompt is composed and
  // the switch has no effect until something is written. Both places should keep the same idea of
  // blank.
  return (
    <BottomSheet labelledBy={title} maxWidth={600} onClose={onClose}>
      <div className={styles.sheet}>
        <h2 id={title}>
          <Tune />
          {translateKey('ai_editor.prompt_notes')}
        </h2>
        <ProductSizeCard editor={editor} />
        <div className={styles.words}>
          <TextField
            multiline
            minRows={3}
            maxRows={5}
            value={notes}
            placeholder={translateKey('ai_editor.prompt_notes_hint')}
            onChange={({ target }) => changeChoices(editor, { notes: target.value })}
            slotProps={{
              htmlInput: {
                'aria-label': translateKey('ai_editor.prompt_notes'),
                autoCapitalize: 'sentences',
              },
              input: {
                startAdornment: (
                  <InputAdornment position="start" sx={{ alignSelf: 'start', marginTop: 1.5 }}>
                    <Notes />
                  </InputAdornment>
                ),
              },
            }}
          />
          <FormControlLabel
            control={
              <Switch
                checked={useOnlyMyPrompt}
                onChange={(_, checked) => changeChoices(editor, { useOnlyMyPrompt: checked })}
              />
            }
            label={translateKey('ai_editor.use_only_my_prompt')}
          />
          {useOnlyMyPrompt && notes.trim() === '' && (
            <p role="alert" className={styles.missing}>
              {translateKey('ai_editor.prompt_notes_required')}
            </p>
          )}
          <Button variant="contained" size="large" onClick={onClose}>
            {translateKey('ai_editor.done')}
          </Button>
        </div>
      </div>
    </BottomSheet>
  )
}
