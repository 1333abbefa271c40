import { plainDigits } from '../../basics/typed-text'

/*
 * There are two kinds of codes: a sharing ID identifies a person, "OV-7K2M-9QXB-4T", and a share code a gift,
 * "OS-7K2M-9QXB". They are stored without hyphens and displayed with them.
 */

const idLetters = 10
const codeLetters = 8

/** Keeps only letters and digits, in capitals. */
export const normalizeCodeText = (text: string) =>
  plainDigits(text)
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')

export function isShareCode(text: string): boolean {
  const code = normalizeCodeText(text)
  return code.startsWith('OS') && code.length === 2 + codeLetters
}

const grouped = (text: string, ...ends: readonly number[]) =>
  [0, ...ends]
    .map((start, index) => text.slice(start, ends[index]))
    .filter(Boolean)
    .join('-')

/** Expects a normalised text. */
export const formatShareCode = (code: string) => grouped(code, 2, 6, 10)

/** Formats the content of the code field after each key. */
export function cleanTypedCode(text: string): string {
  const code = normalizeCodeText(text)
  if (code.startsWith('OS')) return formatShareCode(code)
  return plainDigits(text)
    .toUpperCase()
    .replace(/[^A-Z0-9-]/g, '')
    .replace(/-{2,}/g, '-')
}

/** Finds the code in a pasted text, which may be a whole message. */
export const formatPastedCode = (text: string) => cleanTypedCode(codeWithin(text, 'OS', codeLetters) ?? text)

/** Formats a normalised text with or without "OV". Extra characters are cut off. */
export function formatSharingId(text: string): string {
  const hasPrefix = text.startsWith('OV')
  const letters = grouped((hasPrefix ? text.slice(2) : text).slice(0, idLetters), 4, 8)
  return [hasPrefix && 'OV', letters].filter(Boolean).join('-')
}

/** The formatted ID, or null when the text is not one. "OV" may be missing. */
export function parseSharingId(text: string): string | null {
  const code = normalizeCodeText(text)
  if (code.startsWith('OV') && code.length === 2 + idLetters) return formatSharingId(code)
  return !code.startsWith('OV') && code.length === idLetters ? formatSharingId(`OV${code}`) : null
}

/** Finds an ID in a longer text, such as the message of an ID card. */
export function sharingIdWithin(text: string): string | null {
  const found = codeWithin(text, 'OV', idLetters)
  return found && formatSharingId(normalizeCodeText(found))
}

export const formatPastedSharingId = (text: string) =>
  sharingIdWithin(text) ?? formatSharingId(normalizeCodeText(text))

function codeWithin(text: string, prefix: string, letters: number): string | null {
  const word = new RegExp(
    `(?<![A-Z0-9-])${[...prefix].join('-*')}(?:-*[A-Z0-9]){${letters}}(?![A-Z0-9-])`,
    'i',
  )
  return word.exec(plainDigits(text))?.[0] ?? null
}
