/*
 * Shows a button for each supported language and keeps the chosen one in the middle of the
 * scrolling row. A click only sets the language; the store then rerenders the row, and the effect
 * scrolls to the new button.
 */
import { useEffect, useRef } from 'react'
import { Press } from '../controls/press'
import { useStore } from '../use-store'
import { Flag } from './flag'
import {
  appLocale,
  languageNativeNames,
  setAppLanguage,
  supportedLanguageCodes,
  translateKey,
} from './language'
import styles from './language-selector.module.css'

/** A row of flags for choosing the language of the application. */
export function LanguageSelector({ width = 300 }: { width?: number | string }) {
  const { code: chosen } = useStore(appLocale)
  // Only the chosen button gets this ref, so it moves along with the choice.
  const chosenButton = useRef<HTMLButtonElement>(null)

  // biome-ignore lint/correctness/useExhaustiveDependencies: another language can turn the row round.
  useEffect(() => {
    // Refs are updated before effects run, so this is already the newly chosen button. It also
    // runs on the first display.
    if (chosenButton.current) moveToMiddle(chosenButton.current)
  }, [chosen])

  return (
    <div>
      <h2 className={styles.heading}>{translateKey('settings.language.select_language')}</h2>
      <div className={styles.languages} style={{ width }}>
        {supportedLanguageCodes.map((code) => (
          <Press
            key={code}
            ref={code === chosen ? chosenButton : undefined}
            lang={code}
            aria-pressed={code === chosen}
            className={styles.language}
            onClick={() => void setAppLanguage(code)}
          >
            <Flag code={code} />
            {languageNativeNames[code]}
          </Press>
        ))}
      </div>
    </div>
  )
}

/** Scrolls only the row, not the page. */
function moveToMiddle(button: HTMLElement): void {
  // Relies on the button being a direct child of the scrolling row.
  const row = button.parentElement!
  const middleOf = (element: HTMLElement) => {
    const { left, width } = element.getBoundingClientRect()
    return left + width / 2
  }
  // With the button's middle at 260 and the row's at 150, the row scrolls by 110. The browser
  // stops at the ends, so outer flags may stay off centre.
  row.scrollBy({ left: middleOf(button) - middleOf(row), behavior: 'smooth' })
}
