import type { Argb } from '../basics/argb'
import { longAgo } from '../basics/date-time'
import { perObject } from '../basics/per-object'
import { isRecord, type StoredRecord } from '../basics/record-readers'

/** The user's beads of one colour and size. */
export interface InventoryItem {
  readonly id: string
  /** The maker's code, such as "DB0010". Custom beads may have none. */
  readonly code: string | null
  readonly name: string
  readonly brand: string
  readonly colorValue: Argb
  readonly totalBeadCount: number
  readonly size: string
  readonly category: string | null
  /** The amounts that were added, oldest first. Used beads are only subtracted from the total. */
  readonly lots: readonly InventoryLot[]
  readonly lastUpdated: Date
}

export interface InventoryLot {
  readonly id: string
  /** "Manual" for a typed amount, else the tube or bag whose fill level was estimated. */
  readonly containerType: string
  readonly quantityGrams: number
  readonly beadCount: number
  readonly dateAdded: Date
}

export function newLot(containerType: string, quantityGrams: number, beadCount: number): InventoryLot {
  const now = new Date()
  return { id: String(now.getTime()), containerType, quantityGrams, beadCount, dateAdded: now }
}

export function itemToJson(item: InventoryItem): StoredRecord {
  return {
    ...item,
    lots: item.lots.map((lot) => ({ ...lot, dateAdded: lot.dateAdded.getTime() })),
    lastUpdated: item.lastUpdated.getTime(),
  }
}

/**
 * Reads an item of any version. Throws when a value has the wrong type: a guessed stock would replace the right one on
 * all devices.
 */
export const itemFromJson = perObject(
  (record: StoredRecord): InventoryItem => ({
    id: text(record, 'id') ?? '',
    code: text(record, 'code') ?? text(record, 'miyukiCode'),
    name: text(record, 'name') ?? '',
    brand: text(record, 'brand') ?? 'Custom',
    colorValue: (number(record, 'colorValue') ?? 0xff000000) >>> 0,
    totalBeadCount: Math.trunc(
      number(record, 'totalBeadCount') || Math.max(number(record, 'quantity') ?? 0, 0),
    ),
    size: text(record, 'size') ?? '11/0',
    category: text(record, 'category'),
    lots: lotsFromJson(record.lots),
    lastUpdated: time(record, 'lastUpdated'),
  }),
)

function lotsFromJson(lots: unknown): readonly InventoryLot[] {
  if (!Array.isArray(lots)) return []
  return lots.filter(isRecord).map((lot) => ({
    id: text(lot, 'id') ?? '',
    containerType: text(lot, 'containerType') ?? 'Manual',
    quantityGrams: number(lot, 'quantityGrams') ?? 0,
    beadCount: number(lot, 'beadCount') ?? 0,
    dateAdded: time(lot, 'dateAdded'),
  }))
}

const text = (record: StoredRecord, key: string) => field<string>(record, key, 'string')
const number = (record: StoredRecord, key: string) => field<number>(record, key, 'number')

function field<T>(record: StoredRecord, key: string, type: 'string' | 'number'): T | null {
  const value = record[key] ?? null
  if (value !== null && typeof value !== type) throw new TypeError(`"${key}" of a bead is no ${type}.`)
  return value as T | null
}

function time(record: StoredRecord, key: string): Date {
  const milliseconds = number(record, key)
  if (milliseconds === null) return longAgo
  const read = new Date(milliseconds)
  if (Number.isNaN(read.getTime())) throw new RangeError(`"${key}" of a bead is no time.`)
  return read
}
