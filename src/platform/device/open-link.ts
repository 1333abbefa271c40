import { log } from '../log'

const openable = ['http:', 'https:', 'mailto:']

/**
 * Opens a web or mail address outside the application. The new page has no access to this one. Must be called while a
 * tap is handled, else the browser blocks it. Addresses may come from any source, so those that would run as a script
 * are rejected.
 */
export function openExternalLink(address: string): boolean {
  const opened = isOpenableAddress(address) && open(address)
  if (!opened) log(`Could not launch ${address}`)
  return opened
}

export function isOpenableAddress(address: string): boolean {
  return URL.canParse(address) && openable.includes(new URL(address).protocol)
}

function open(address: string): boolean {
  if (new URL(address).protocol === 'mailto:') {
    window.location.assign(address)
    return true
  }
  // With "noopener", `window.open` would not tell whether the page was opened.
  const page = window.open('', '_blank')
  if (!page) return false
  page.opener = null
  page.location.replace(address)
  return true
}
