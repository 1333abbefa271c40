/** What the user asked the browser for, the favourite first. */
export function deviceLanguages(): readonly string[] {
  return navigator.languages
}
