/** The languages that are set in the browser, the preferred one first. */
export function deviceLanguages(): readonly string[] {
  return navigator.languages
}
