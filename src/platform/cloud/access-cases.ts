import type { CloudRecord } from './cloud'

export type Visiting = 'ann' | 'ben' | null

/**
 * Who may do what, in every cloud. `stored` is the document before, none where there is none; `written` what the
 * visitor puts in its place.
 */
export interface AccessCase {
  readonly visitor: Visiting
  readonly does: 'get' | 'set' | 'delete'
  readonly path: string
  readonly stored?: CloudRecord
  readonly written?: CloudRecord
  readonly may: boolean
}

const anns = { designerId: 'ann', name: 'Rose' }
const bens = { designerId: 'ben', name: 'Rose' }

// biome-ignore format: one case a line.
export const accessCases: readonly AccessCase[] = [
  { visitor: 'ann', does: 'get', path: 'users/ann', stored: {}, may: true },
  { visitor: 'ben', does: 'get', path: 'users/ann', stored: {}, may: false },
  { visitor: null, does: 'get', path: 'users/ann', stored: {}, may: false },
  { visitor: 'ann', does: 'set', path: 'users/ann/settings/inventory', written: {}, may: true },
  { visitor: 'ben', does: 'set', path: 'users/ann/settings/inventory', written: {}, may: false },
  { visitor: 'ann', does: 'set', path: 'designs/new', written: anns, may: true },
  { visitor: 'ann', does: 'set', path: 'designs/new', written: bens, may: false },
  { visitor: null, does: 'set', path: 'designs/new', written: anns, may: false },
  { visitor: 'ben', does: 'set', path: 'designs/taken', stored: anns, written: bens, may: false },
  { visitor: 'ann', does: 'delete', path: 'designs/own', stored: anns, may: true },
  { visitor: 'ann', does: 'delete', path: 'designs/theirs', stored: bens, may: false },
  { visitor: 'ann', does: 'delete', path: 'designs/gone', may: true },
  { visitor: null, does: 'get', path: 'collections/spring', stored: {}, may: true },
  { visitor: 'ann', does: 'set', path: 'collections/spring', written: {}, may: false },
  { visitor: 'ann', does: 'get', path: 'elsewhere/a', stored: {}, may: false },
]
