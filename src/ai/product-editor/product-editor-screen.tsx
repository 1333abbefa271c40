/*
 * Shows the wizard for the current source picture, or a notice when no image model is configured.
 * The page index lives in the address and everything else in the editor's store, so moving between
 * pages means opening or closing history entries. The index from the address is first checked
 * against the choices, and that checked step decides which page, header and actions appear.
 * Leaving the wizard hands an unsaved result over to a message that leads back to it.
 */
import { ThemeProvider } from '@mui/material/styles'
import { type CSSProperties, startTransition, useEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import { closePages } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import { isImageModelConfigured, setUpModel } from '../generative-image-service'
import { sourcePicture } from '../source-picture'
import { aiTheme } from './ai-theme'
import { NoImageModel } from './no-image-model'
import {
  editorOfPicture,
  keepUnsavedResult,
  markResultSeen,
  type ProductEditor,
} from './product-editor-state'
import { PromptNotesSheet } from './prompt-notes-sheet'
import { ResultPage } from './result-page'
import { AccessoryPage, ItemTypePage, ScenePage } from './selection-pages'
import { SelectionSummary } from './selection-summary'
import { skinColours } from './skin-colours'
import { UnsavedResultLink } from './unsaved-result-link'
import { useSwipe } from './use-swipe'
import styles from './wizard.module.css'
import { WizardActions } from './wizard-actions'
import { StepDots, WizardHeader } from './wizard-frame'
import { canScrollToPage, leaveWizard, openStep, reachablePage, wizardPages } from './wizard-navigation'

/** A wizard of three or four pages that makes a picture of a piece being worn or on display. */
export function ProductEditorScreen() {
  // The editor belongs to the source picture object: the same object brings back its choices and
  // result, another one starts afresh. Without a picture, a shared empty one is used.
  const editor = editorOfPicture(useStore(sourcePicture))
  useEffect(() => void setUpModel().catch(() => {}), []) // the first request tries again
  return (
    <ThemeProvider theme={aiTheme}>
      {isImageModelConfigured() ? <Wizard editor={editor} /> : <NoImageModel />}
    </ThemeProvider>
  )
}

/**
 * The index of the page in the address, or of the last page before it that the choices allow. Opens the result page
 * when there is a new result.
 */
function useStep(editor: ProductEditor): number {
  const [query] = useSearchParams()
  // A missing or unreadable step counts as 0, the first page.
  const wanted = Number(query.get('step')) || 0
  const state = useStore(editor)
  const step = reachablePage(state, wanted)
  const last = wizardPages(state.choices.productType).length - 1
  // Each move changes the step and runs this again. With step 3 in the address but no result, a
  // bracelet gets as far as 1, so two pages are closed. A new result opens the pages one at a
  // time, so that going back passes through them, and counts as seen once the last page is
  // reached.
  useEffect(() => {
    if (wanted > step) closePages(wanted - step)
    else if (state.isResultNew && step < last) openStep(step + 1)
    else if (state.isResultNew) markResultSeen(editor)
  }, [editor, wanted, step, last, state.isResultNew])
  return step
}

function Wizard({ editor }: { readonly editor: ProductEditor }) {
  const state = useStore(editor)
  const { choices, result, isGenerating, isSharing } = state
  const step = useStep(editor)
  // Earrings and necklaces have a hardware page before the result, so the same index can mean
  // different pages: 2 is the result for a ring, but hardware for earrings.
  const pages = wizardPages(choices.productType)
  const page = pages[step]
  const [areNotesOpen, setNotesOpen] = useState(false)

  // Pages are history entries, so closing as many as the step number returns to the first page,
  // and one fewer to the scenes.
  const back = () => void closePages(1)
  const next = () => openStep(step + 1)
  const close = () => leaveWizard(step)
  // A swipe does nothing while a picture is being made or shared. Swiping forward also needs the
  // next page to be allowed, so it cannot reach a result that does not exist.
  const swipe = useSwipe((direction) => {
    if (isGenerating || isSharing) return
    if (direction === 'back' && step > 0) back()
    if (direction === 'forward' && canScrollToPage(state, step, step + 1)) next()
  })

  // The cleanup runs when the wizard goes away or gets another editor, not on each change of
  // state. It reads the store at that moment, so it sees the latest result.
  useEffect(() => () => keepUnsavedResult(editor), [editor])

  // The skin colour falls back to medium for scenes without a person. The key on the page
  // container makes React build it anew for each page, so nothing is carried over from the page
  // before.
  return (
    <main
      className={styles.wizard}
      data-page={page}
      style={{ '--skin': skinColours[choices.skinTone ?? 'medium'] } as CSSProperties}
    >
      <WizardHeader page={page} onBack={step > 0 && !isGenerating ? back : undefined} onClose={close} />
      {page !== 'result' && <StepDots step={step} pages={pages.length} />}
      <div key={page} className={styles.page} {...swipe}>
        {page === 'type' && <UnsavedResultLink editor={editor} />}
        {(page === 'scene' || page === 'hardware') && (
          <SelectionSummary
            choices={choices}
            onBack={back}
            onScene={page === 'hardware' ? () => void closePages(step - 1) : undefined}
          />
        )}
        {page === 'result' && result ? (
          <ResultPage
            editor={editor}
            result={result}
            onStartOver={() => void closePages(step)}
            onClose={close}
          />
        ) : (
          <div className={styles.choices}>
            {page === 'type' && <ItemTypePage editor={editor} />}
            {page === 'scene' && <ScenePage editor={editor} />}
            {page === 'hardware' && <AccessoryPage editor={editor} />}
          </div>
        )}
      </div>
      {page !== 'result' && (
        <WizardActions
          editor={editor}
          page={page}
          onNext={next}
          onNotes={() => startTransition(() => setNotesOpen(true))}
        />
      )}
      {areNotesOpen && <PromptNotesSheet editor={editor} onClose={() => setNotesOpen(false)} />}
    </main>
  )
}
