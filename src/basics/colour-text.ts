import { type Argb, isEmptyBeadColor, noBead } from './argb'

/** "ffff0000": always eight digits. */
export function hexKeyOfColor(colour: Argb): string {
  return colour.toString(16).padStart(8, '0')
}

/** "ffff0000", as saved designs hold it. An empty cell is "0": "ff0000" would be read as an opaque red. */
export function argbHexText(colour: Argb): string {
  return isEmptyBeadColor(colour) ? '0' : colour.toString(16)
}

/** "#FFFF0000", as people read it. */
export function upperHex(colour: Argb): string {
  return `#${hexKeyOfColor(colour).toUpperCase()}`
}

/**
 * Brings any stored form of a cell to eight digits. Six digits are an opaque colour, shorter texts are padded with
 * zeros.
 */
export function normalizePatternHex(value: unknown): string {
  const text = String(value ?? '')
    .trim()
    .toLowerCase()
  if (text === '') return '00000000'
  const digits = text.replace(/^#/, '').replace(/^0x/, '')
  if (!/^[0-9a-f]{1,8}$/.test(digits)) throw new Error(`Invalid pattern hex value: ${text.slice(0, 20)}`)
  return digits.length === 6 ? `ff${digits}` : digits.padStart(8, '0')
}

/** A colour of six or eight digits, with or without "#". Everything else is the empty cell. */
export function colorFromHex(text: string): Argb {
  return parseHexColour(text) ?? noBead
}

/** Like `colorFromHex`, but null for a text that cannot be read. "" and "0" are empty cells. */
export function parseHexColour(text: string): Argb | null {
  const digits = text.trim().replaceAll('#', '')
  if (digits === '' || digits === '0') return noBead
  if (!/^([0-9a-f]{6}|[0-9a-f]{8})$/i.test(digits)) return null
  return Number.parseInt(digits.length === 6 ? `ff${digits}` : digits, 16)
}

/** Parses a plain hexadecimal number, so six digits give a colour without alpha. Throws for any other text. */
export function argbHexToColor(text: string): Argb {
  if (!/^[0-9a-f]{1,8}$/i.test(text)) throw new Error(`Not a hexadecimal colour: "${text}"`)
  return Number.parseInt(text, 16)
}
