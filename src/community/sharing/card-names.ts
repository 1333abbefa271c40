import type { CloudAccount } from '../../platform/cloud/cloud'

const lettersAndDigits = (text: string) => text.replace(/[^A-Za-z0-9]/g, '')

/** "Orvane_share_OS7K2M9QXB_Lemon_grove" */
export function shareCardFileName(code: string, designName: string): string {
  const name = designName
    .replace(/[^A-Za-z0-9_-]+/g, '_')
    .replace(/_+/g, '_')
    .replace(/^_|_$/g, '')
    .slice(0, 36)
  return `Orvane_share_${lettersAndDigits(code)}_${name || 'pattern'}`
}

export const idCardFileName = (sharingId: string) => `Orvane_ID_${lettersAndDigits(sharingId)}`

/**
 * The name on the user's card, or null when it is unknown. "Orvane User" is the placeholder for people without a name.
 */
export function idCardDisplayName(
  given: string | null,
  account: Pick<CloudAccount, 'displayName' | 'email'> | null,
): string | null {
  const names = [given, account?.displayName].map((name) => name?.trim() ?? '')
  const usable = names.find((name) => name && name.toLowerCase().replace(/\s/g, '') !== 'orvaneuser')
  return usable ?? nameFromEmail(account?.email ?? '')
}

/** Derives a name from an address: "jule.de_w+orvane@example.com" gives "Jule De W". */
function nameFromEmail(email: string): string | null {
  if (!email.includes('@')) return null
  const words = email
    .split('@')[0]
    .split('+')[0]
    .split(/[._\-\s]+/)
    .filter(Boolean)
  return words.map(([first, ...rest]) => first.toUpperCase() + rest.join('')).join(' ') || null
}
