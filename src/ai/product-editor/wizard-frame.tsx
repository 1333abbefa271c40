/*
 * Draws the frame around the wizard's pages: a header with title and navigation, and a row of dots
 * for the progress. Both parts are stateless and get their position and handlers from the caller.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Close from '@mui/icons-material/Close'
import { IconPress } from '../../ui/controls/icon-press'
import { classes } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import styles from './wizard.module.css'
import type { WizardPage } from './wizard-navigation'

/**
 * Holds translation keys and not texts. They are translated on each render, whereas texts made
 * here would keep the language in use when the module was loaded.
 */
const titles: Record<WizardPage, string> = {
  type: 'ai_editor.select_type',
  scene: 'ai_editor.choose_style',
  hardware: 'ai_editor.accessory_type',
  result: 'ai_editor.your_result',
}

interface WizardHeaderProps {
  readonly page: WizardPage
  /** Undefined when there is no previous page. */
  readonly onBack?: () => void
  readonly onClose: () => void
}

/**
 * The close button is always there; the back button appears only with a handler.
 */
export function WizardHeader({ page, onBack, onClose }: WizardHeaderProps) {
  return (
    <header className={styles.header}>
      {onBack && (
        <IconPress
          icon={<ArrowBack className={styles.arrow} />}
          label={translateKey('app.back')}
          onClick={onBack}
        />
      )}
      <AutoAwesome className={styles.sparkle} />
      <h1 className={styles.title}>{translateKey(titles[page])}</h1>
      <IconPress icon={<Close />} label={translateKey('app.close')} onClick={onClose} />
    </header>
  )
}

/** Shows one dot more than there are pages, on purpose. */
export function StepDots({ step, pages }: { readonly step: number; readonly pages: number }) {
  // `step` counts from 0. With step 1 of 3 pages the label reads "2 / 3" and four dots are drawn:
  // the first two are passed, and the second is also the current one.
  return (
    <div role="img" aria-label={`${step + 1} / ${pages}`} className={styles.dots}>
      {Array.from({ length: pages + 1 }, (_, dot) => (
        <span key={dot} className={classes(dot <= step && styles.passed, dot === step && styles.current)} />
      ))}
    </div>
  )
}
