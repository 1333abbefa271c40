/*
 * Builds binary property lists as raw bytes for the tests. One step encodes a value and its
 * members as numbered objects, the other joins objects with an offset table and a trailer. The
 * second step also takes handmade bytes and a false object count, which allows damaged files.
 */
import { Uid } from './property-list'

/** Writes small binary property lists for tests. */
type Writable =
  boolean | number | string | Uint8Array | Uid | Writable[] | { readonly [key: string]: Writable }

export function writeBinaryPlist(top: Writable): Uint8Array {
  const objects: number[][] = []
  const add = (value: Writable): number => {
    // Reserves the index before encoding, which adds the members in turn. The top value therefore
    // gets index 0, the one that the trailer names.
    const index = objects.push([]) - 1
    objects[index] = encode(value)
    return index
  }
  const encode = (value: Writable): number[] => {
    if (typeof value === 'boolean') return [value ? 9 : 8]
    if (typeof value === 'number') return [0x12, ...bigEndian(value, 4)]
    if (typeof value === 'string') return [...marker(5, value.length), ...new TextEncoder().encode(value)]
    if (value instanceof Uint8Array) return [...marker(4, value.length), ...value]
    if (value instanceof Uid) return [0x83, ...bigEndian(value.index, 4)]
    const references = (values: readonly Writable[]) => values.flatMap((member) => bigEndian(add(member), 2))
    if (Array.isArray(value)) return [...marker(0xa, value.length), ...references(value)]
    const keys = Object.keys(value)
    // All keys come first and then all values, in the order in which the reader pairs them.
    return [...marker(0xd, keys.length), ...references(keys), ...references(Object.values(value))]
  }
  add(top)
  return assemblePlist(objects)
}

/** A file of these raw objects, the first one at the top, with references of two bytes. */
export function assemblePlist(objects: readonly (readonly number[])[], claimed = objects.length): Uint8Array {
  const bytes = Array.from(new TextEncoder().encode('bplist00'))
  const offsets = objects.map((object) => {
    const offset = bytes.length
    for (const byte of object) bytes.push(byte)
    return offset
  })
  const table = bytes.length
  for (const offset of offsets) bytes.push(...bigEndian(offset, 4))
  // Ends with the offset size 4, the reference size 2, and then count, top index and table
  // position in eight bytes each.
  bytes.push(0, 0, 0, 0, 0, 0, 4, 2, ...bigEndian(claimed, 8), ...bigEndian(0, 8), ...bigEndian(table, 8))
  return Uint8Array.from(bytes)
}

export function bigEndian(value: number, length: number): number[] {
  // Divides instead of shifting, because shifts are limited to 32 bits and a claimed count may be
  // larger. 258 in two bytes gives 1, 2.
  return Array.from({ length }, (_, index) => Math.floor(value / 256 ** (length - 1 - index)) % 256)
}

/**
 * A size from 15 upwards follows as an integer of its own: a text of 300 starts with 0x5f, 0x12,
 * 0, 0, 1, 44.
 */
const marker = (type: number, size: number) =>
  size < 15 ? [(type << 4) | size] : [(type << 4) | 15, 0x12, ...bigEndian(size, 4)]
