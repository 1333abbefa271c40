import { log } from '../log'

const openable = ['http:', 'https:', 'mailto:']

/**
 * Opens a web or mail address outside the application, in a page that cannot reach back. Call it within the
 * user's tap, or the browser refuses. Addresses may come from anywhere: what would run as a script stays shut.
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
  // With "noopener" the browser would not say whether the page opened.
  const page = window.open('', '_blank')
  if (!page) return false
  page.opener = null
  page.location.replace(address)
  return true
}
