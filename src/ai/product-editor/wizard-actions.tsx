/*
 * Draws the footer of the wizard for the pages before the result. From the page and the type of
 * piece it decides between a button that leads on and a pair of buttons for notes and generating.
 * The editor's state says whether these can be pressed and which message stands above them. Moving
 * on and opening the notes are left to the caller, while generating is started here directly on
 * the editor.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import ErrorOutline from '@mui/icons-material/ErrorOutlined'
import Tune from '@mui/icons-material/Tune'
import { CircularProgress } from '@mui/material'
import type { ReactNode } from 'react'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { clearOfMessages } from '../../ui/messages/message-place'
import { useStore } from '../../ui/use-store'
import { ModelOptionsPanel } from './model-options-panel'
import { needsAccessorySelection } from './product-choices'
import {
  canGenerate,
  generateProductImage,
  isTypeStepComplete,
  type ProductEditor,
} from './product-editor-state'
import styles from './wizard.module.css'
import type { WizardPage } from './wizard-navigation'

interface WizardActionsProps {
  readonly editor: ProductEditor
  readonly page: Exclude<WizardPage, 'result'>
  readonly onNext: () => void
  readonly onNotes: () => void
}

/** The area below the choices: options for the model, errors, and the buttons to continue or to generate. */
export function WizardActions({ editor, page, onNext, onNotes }: WizardActionsProps) {
  // Takes the whole state and not a part of it, because isTypeStepComplete and canGenerate both
  // need it.
  const state = useStore(editor)
  const { choices, isGenerating, errorMessage } = state
  // The type page always leads on. The scene page leads on just when a hardware page follows;
  // otherwise it is the last page of choices and offers to generate, as the hardware page does.
  const leadsOn = page === 'type' || (page === 'scene' && needsAccessorySelection(choices.productType))
  // Marks the notes button when something behind it differs from the plain case. Notes of nothing
  // but spaces are trimmed to an empty text and do not count.
  const isCustomised = choices.notes.trim() !== '' || choices.useOnlyMyPrompt || choices.sizeManual
  // Options and messages belong to the scene page. Its waiting paragraph is there even when empty,
  // and an error takes its place. The button to continue is absent, not disabled, until the type
  // step is complete.
  return (
    <footer className={styles.actions} {...clearOfMessages}>
      {page === 'scene' && <ModelOptionsPanel editor={editor} />}
      {page === 'scene' && !errorMessage && (
        <p className={styles.waiting}>{isGenerating && translateKey('ai_editor.wait')}</p>
      )}
      {page === 'scene' && errorMessage && (
        <p role="alert" className={styles.error}>
          <ErrorOutline />
          {errorMessage}
        </p>
      )}
      {leadsOn ? (
        isTypeStepComplete(state) && (
          <MainButton
            label={translateKey('ai_editor.next')}
            icon={<ArrowForward className={styles.arrow} />}
            isGenerating={isGenerating}
            onClick={onNext}
          />
        )
      ) : (
        <div className={styles.generate}>
          <Press
            aria-label={translateKey('ai_editor.prompt_notes_tooltip')}
            hint={translateKey('ai_editor.prompt_notes_tooltip')}
            className={classes(styles.notes, isCustomised && styles.customised)}
            disabled={isGenerating}
            onClick={onNotes}
          >
            <Tune />
          </Press>
          <MainButton
            label={translateKey('ai_editor.generate_image')}
            icon={<AutoAwesome />}
            isGenerating={isGenerating}
            disabled={!canGenerate(state)}
            onClick={() => generateProductImage(editor)}
          />
        </div>
      )}
    </footer>
  )
}

interface MainButtonProps {
  readonly label: string
  readonly icon: ReactNode
  readonly isGenerating: boolean
  readonly disabled?: boolean
  readonly onClick: () => void
}

/**
 * While a picture is generated, the button is disabled whatever `disabled` says, and a spinner and
 * the progress text replace its icon and label.
 */
const MainButton = ({ label, icon, isGenerating, disabled = false, onClick }: MainButtonProps) => (
  <Press className={styles.main} disabled={isGenerating || disabled} onClick={onClick}>
    {isGenerating ? <CircularProgress size={18} thickness={5} color="inherit" /> : icon}
    {isGenerating ? translateKey('ai_editor.generating') : label}
  </Press>
)
