import { plainDigits } from '../../basics/typed-text'

/*
 * Two kinds of codes pass between people: a sharing ID names a person, "OV-7K2M-9QXB-4T", and a share code one gift,
 * "OS-7K2M-9QXB". They are kept without hyphens and shown with them.
 */

const idLetters = 10
const codeLetters = 8

/** Capital letters and digits alone. */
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

/** Of a normalised text. */
export const formatShareCode = (code: string) => grouped(code, 2, 6, 10)

/** What the field for a code holds after each key. */
export function cleanTypedCode(text: string): string {
  const code = normalizeCodeText(text)
  if (code.startsWith('OS')) return formatShareCode(code)
  return plainDigits(text)
    .toUpperCase()
    .replace(/[^A-Z0-9-]/g, '')
    .replace(/-{2,}/g, '-')
}

/** A whole message may be pasted: the code that stands in it is what counts. */
export const formatPastedCode = (text: string) => cleanTypedCode(codeWithin(text, 'OS', codeLetters) ?? text)

/** Of a normalised text, with or without "OV". What is too long is cut. */
export function formatSharingId(text: string): string {
  const hasPrefix = text.startsWith('OV')
  const letters = grouped((hasPrefix ? text.slice(2) : text).slice(0, idLetters), 4, 8)
  return [hasPrefix && 'OV', letters].filter(Boolean).join('-')
}

/** The ID as it is shown, or null when the text is none. "OV" may be missing. */
export function parseSharingId(text: string): string | null {
  const code = normalizeCodeText(text)
  if (code.startsWith('OV') && code.length === 2 + idLetters) return formatSharingId(code)
  return !code.startsWith('OV') && code.length === idLetters ? formatSharingId(`OV${code}`) : null
}

/** The ID that stands as a word of its own in a longer text, the message of an ID card for example. */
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
