import { isRecord, type StoredRecord } from '../basics/record-readers'

/** Where the photograph of a bead is stored, in bytes from the start of its file. */
interface BeadPhotoEntry {
  readonly offset: number
  readonly length: number
  /** `baseSource`, or the name of the supplement that contains it. */
  readonly source: string
}

export interface BeadPhotoManifest {
  readonly images: ReadonlyMap<string, BeadPhotoEntry>
  /** The file names of the supplements, by their names. */
  readonly supplements: ReadonlyMap<string, string>
}

/** The name that entries use for the package itself. */
export const baseSource = 'base'

/** The same key for every way to write a bead code. */
export const canonicalCode = (code: string) => code.trim().toUpperCase()

/** Reads the server's list of photographs. Throws when a name is not a text. */
export function readManifest(text: string): BeadPhotoManifest {
  const manifest: unknown = JSON.parse(text)
  if (!isRecord(manifest)) throw new Error('The list of photographs cannot be read.')
  const images = new Map<string, BeadPhotoEntry>()
  const supplements = new Map<string, string>()
  if (!isRecord(manifest.images)) return { images, supplements }
  for (const [code, entry] of records(manifest.images)) {
    const source = readName(entry.source) ?? baseSource
    images.set(canonicalCode(code), {
      offset: readInteger(entry.offset),
      length: readInteger(entry.length),
      source,
    })
  }
  for (const [source, { filename, sha256 }] of records(manifest.sources)) {
    readName(sha256)
    if (source !== baseSource) supplements.set(source, readName(filename) ?? '')
  }
  return { images, supplements }
}

function records(value: unknown): (readonly [string, StoredRecord])[] {
  const entries = Object.entries(isRecord(value) ? value : {})
  return entries.filter((entry): entry is [string, StoredRecord] => isRecord(entry[1]))
}

function readName(value: unknown): string | null {
  if (value !== undefined && value !== null && typeof value !== 'string')
    throw new Error('The list of photographs cannot be read.')
  return value ?? null
}

function readInteger(value: unknown): number {
  if (typeof value === 'string') return /^[+-]?\d+$/.test(value.trim()) ? Number(value) : 0
  return typeof value === 'number' ? Math.trunc(value) : 0
}

/** The length that the package must have to contain all listed photographs, in bytes. */
export function requiredPackageLength({ images }: BeadPhotoManifest): number {
  let length = 0
  for (const entry of images.values())
    if (entry.source === baseSource) length = Math.max(length, entry.offset + entry.length)
  return length
}
