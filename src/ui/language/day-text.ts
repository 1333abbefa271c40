import { appLocale } from './language'

let formatter: { readonly code: string; readonly format: (date: Date) => string } | undefined

/** "31 Dec 2026", with the same digits as sizes. One formatter is shared by a whole list. */
export function dayText(date: Date): string {
  const { code } = appLocale.getState()
  if (formatter?.code !== code) {
    // The day comes first in all languages, including English.
    const { format } = new Intl.DateTimeFormat(code === 'en' ? 'en-GB' : code, {
      numberingSystem: 'latn',
      day: 'numeric',
      month: 'short',
      year: 'numeric',
    })
    formatter = { code, format }
  }
  return formatter.format(date)
}
