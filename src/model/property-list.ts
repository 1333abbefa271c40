/*
 * Reads property lists in two forms. The XML reader matches entries in the text of the first
 * dictionary. The binary reader goes through the offset table and creates all objects, with lists
 * and maps still empty, and then fills these from their references. Each object first claims its
 * bytes from a budget as large as the file, so a false size fails before anything is allocated for
 * it. Structural damage throws, while an unknown object type becomes null.
 */
import { byteCharacters } from '../basics/base64'
import { log } from '../platform/log'
import { decodeBase64Lenient } from './lenient-base64'

/** A reference to an entry of the archive's object table. */
export class Uid {
  constructor(readonly index: number) {}

  toString(): string {
    return `UID(${this.index})`
  }
}

export type PlistValue = null | boolean | number | string | Uint8Array | Uid | PlistValue[] | PlistMap
export type PlistMap = Map<string, PlistValue>

/** How the format writes a null reference. */
export const nullMarker = '$null'

/** The data, string and integer entries of the first dictionary. Other types are skipped. */
export function parseXmlPlist(file: Uint8Array): Map<string, Uint8Array | string | number> {
  const text = byteCharacters(file)
  const start = text.indexOf('<dict>')
  const end = text.indexOf('</dict>', start)
  if (start < 0 || end < 0) throw new Error('Invalid plist: no <dict> found')

  const values = new Map<string, Uint8Array | string | number>()
  // The closing tag must repeat the opening one. A key followed by another type, such as a date,
  // does not match and is passed over; a repeated key keeps its last value.
  const entries = /<key>([^<]*)<\/key>\s*<(data|string|integer)>([^<]*)<\/\2>/g
  for (const [, key, kind, content] of text.slice(start, end).matchAll(entries)) {
    if (kind === 'data') values.set(key, decodeBase64Lenient(content))
    else if (kind === 'string') values.set(key, content)
    else values.set(key, /^\s*[+-]?\d+\s*$/.test(content) ? Number(content) : 0)
  }
  return values
}

/** The root dictionary. Its lists and maps may contain each other in cycles. */
export function parseBinaryPlist(data: Uint8Array): PlistMap {
  const top = new BinaryPlist(data).readTop()
  if (!(top instanceof Map)) throw new Error('Invalid binary plist: top object is not a dict')
  return top
}

/**
 * A list or map that still waits for its members. `references` is the position of its first
 * reference; a map has `size` keys there, followed by as many values.
 */
interface OpenContainer {
  readonly holder: PlistValue[] | PlistMap
  readonly size: number
  readonly references: number
}

class BinaryPlist {
  private readonly view: DataView
  /**
   * The number of bytes that no object has claimed yet. Objects never overlap, so together they cannot be larger than
   * the file.
   */
  private unread: number
  private readonly unknownTypes = new Set<number>()

  constructor(private readonly data: Uint8Array) {
    // 40 bytes are the header of 8 and the trailer of 32. The check also keeps the trailer reads
    // inside the data.
    if (data.length < 40 || byteCharacters(data.subarray(0, 6)) !== 'bplist')
      throw new Error('Not a binary plist')
    // The array may be a window into a larger buffer, so its own offset has to be passed on.
    this.view = new DataView(data.buffer, data.byteOffset, data.byteLength)
    this.unread = data.length
  }

  /**
   * Reads all objects first, then links lists and maps to their members. Without recursion, deep nesting cannot
   * overflow the stack.
   */
  readTop(): PlistValue {
    // The first 6 of the trailer's 32 bytes are not needed, so reading starts 26 bytes before the
    // end.
    const trailer = this.data.length - 26
    const offsetSize = this.data[trailer]
    const referenceSize = this.data[trailer + 1]
    const [count, top, table] = [2, 10, 18].map((at) => this.unsigned(trailer + at, 8))
    // With references of 0 bytes, a list of any size would claim nothing, and the linking loop
    // would run as often as the file says.
    if (offsetSize < 1 || referenceSize < 1) throw outOfBounds()
    // Claiming the whole table first limits `count` by the length of the file before the loop
    // starts.
    this.take(table, count * offsetSize)

    const containers: OpenContainer[] = []
    const objects: PlistValue[] = []
    for (let index = 0; index < count; index += 1) {
      const offset = this.unsigned(table + index * offsetSize, offsetSize)
      objects.push(this.readObject(offset, referenceSize, containers))
    }

    // Every object exists by now, so a reference may point forwards, backwards or to its own
    // holder.
    for (const { holder, size, references } of containers) {
      const member = (place: number) => {
        const index = this.unsigned(references + place * referenceSize, referenceSize)
        if (index >= objects.length) throw outOfBounds()
        return objects[index]
      }
      for (let index = 0; index < size; index += 1) {
        // In a map of 3, key 0 belongs to the value at reference 3.
        if (Array.isArray(holder)) holder.push(member(index))
        else holder.set(keyText(member(index)), member(size + index))
      }
    }
    // An empty table ends here too, because no index is below 0.
    if (top >= objects.length) throw outOfBounds()
    return objects[top]
  }

  private readObject(offset: number, referenceSize: number, containers: OpenContainer[]): PlistValue {
    this.take(offset, 1)
    // The high half of the first byte is the type, the low half a size or a detail: 0x5f is type 5
    // with 15.
    const type = this.data[offset] >> 4
    const low = this.data[offset] & 15
    const content = offset + 1
    switch (type) {
      case 0x0:
        return low === 8 ? false : low === 9 ? true : nullMarker
      case 0x1:
        // The low half is an exponent: 0x12 announces 2 ** 2 = 4 bytes.
        return this.whole(this.take(content, 2 ** low), 2 ** low)
      case 0x2:
        return low === 2
          ? this.view.getFloat32(this.take(content, 4))
          : this.view.getFloat64(this.take(content, 8))
      case 0x3:
        return this.view.getFloat64(this.take(content, 8))
      case 0x8:
        // The length is stored as one less than it is, so 0x83 has four bytes.
        return new Uid(this.unsigned(this.take(content, low + 1), low + 1))
    }

    // The remaining types have a size. 15 means that it did not fit and follows as an integer.
    const [size, start] = low < 15 ? [low, content] : this.longSize(content)
    switch (type) {
      case 0x4:
        return this.data.slice(this.take(start, size), start + size)
      case 0x5:
        return byteCharacters(this.data.subarray(this.take(start, size), start + size))
      case 0x6:
        // The size counts units of two bytes. `ignoreBOM` keeps a leading byte order mark as part
        // of the text.
        return new TextDecoder('utf-16be', { ignoreBOM: true }).decode(
          this.data.subarray(this.take(start, size * 2), start + size * 2),
        )
      case 0xa:
      case 0xb: {
        const list: PlistValue[] = []
        // Claims the references now, but leaves the list empty until `readTop` links it.
        containers.push({ holder: list, size, references: this.take(start, size * referenceSize) })
        return list
      }
      case 0xd: {
        const map: PlistMap = new Map()
        containers.push({ holder: map, size, references: this.take(start, 2 * size * referenceSize) })
        return map
      }
    }
    this.reportUnknown(type, offset)
    return null
  }

  /**
   * `at` is the first byte of an integer object: 0x11, 0x13, 0x88 gives the size 5000, and the
   * content starts at `at + 3`.
   */
  private longSize(at: number): [size: number, start: number] {
    const length = 2 ** (this.data[this.take(at, 1)] & 15)
    return [this.unsigned(this.take(at + 1, length), length), at + 1 + length]
  }

  private unsigned(at: number, length: number): number {
    let number = 0
    // Multiplies because shifts would stop at 32 bits. Numbers above 2 ** 53 are rounded, but as
    // sizes they still exceed any file.
    for (let end = at + length; at < end; at += 1) number = number * 256 + this.data[at]
    return number
  }

  private whole(at: number, length: number): number {
    // Only eight bytes are read as signed: all FF is -1, whereas two bytes FF are 65535.
    return length === 8 ? Number(this.view.getBigInt64(at)) : this.unsigned(at, length)
  }

  /** Returns the start of the bytes after checking that they exist. */
  private take(at: number, length: number): number {
    // Claimed bytes are not given back, so objects that share a range pay for it each time. The
    // negated condition below also refuses NaN.
    this.unread -= length
    if (!(at + length <= this.data.length && this.unread >= 0)) throw outOfBounds()
    return at
  }

  private reportUnknown(type: number, offset: number): void {
    if (this.unknownTypes.has(type)) return
    this.unknownTypes.add(type)
    log(`BinaryPlist: Unknown object type 0x${type.toString(16)} at offset ${offset}`)
  }
}

/** Lists and maps are no valid keys, and converting a cyclic one to a text would never end. */
function keyText(key: PlistValue): string {
  // Null and byte arrays count as objects here too and give the empty key, where a later entry
  // replaces an earlier one. A Uid has its own text, such as "UID(3)".
  return typeof key === 'object' && !(key instanceof Uid) ? '' : String(key)
}

function outOfBounds(): Error {
  return new RangeError('Invalid binary plist: an object lies outside the data')
}
