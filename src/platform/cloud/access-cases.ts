/*
 * Lists requests to the cloud's documents together with the verdict that the access rules must
 * give. A row sets the scene with `stored` and `beside`, makes one request as `visitor`, and
 * states the outcome in `may`. The constants are shared between rows, so that neighbouring rows
 * can differ in a single point, such as the visitor or the state of a collection, and that point
 * alone explains the different verdict.
 */
import type { CloudRecord } from './cloud'

/**
 * The names double as account ids: 'ann' matches the path "users/ann" and a `designerId` of 'ann'.
 * Renaming one here means changing those too.
 */
export type TestVisitor = 'ann' | 'ben' | null

/**
 * A test case of the access rules, the same for every cloud. `stored` is the document before the request, if there is
 * one; `written` is what the visitor writes.
 */
export interface AccessCase {
  readonly visitor: TestVisitor
  /**
   * 'set' covers both creating and overwriting; `stored` decides which. Ben may overwrite
   * "designs/shown" with `inSpring` when it is already stored, but may not create it.
   */
  readonly does: 'get' | 'set' | 'delete' | 'list'
  /** The path of the document, or of the collection for 'list'. */
  readonly path: string
  /** For 'list': the condition of the query. */
  readonly where?: readonly [field: string, value: string | boolean]
  /**
   * Leaving this out is different from `{}`, which is an existing document without fields. Ann may
   * delete "designs/gone", where nothing is stored, but not "designs/theirs".
   */
  readonly stored?: CloudRecord
  /**
   * The rules may compare this with `stored`: Ann cannot add a `sharingId` to her user document,
   * yet can write one that is already there along with a new name.
   */
  readonly written?: CloudRecord
  /** Other documents that the rules look at, by path. */
  readonly beside?: Readonly<Record<string, CloudRecord>>
  readonly may: boolean
}

const anns = { designerId: 'ann', name: 'Rose' }
/**
 * Differs from `anns` in the owner alone, so a different verdict can only come from `designerId`.
 */
const bens = { designerId: 'ben', name: 'Rose' }
const card = { sharingId: 'OV-AAAA' }

/** A public collection that lists the design "shown". */
const spring = { 'collections/spring': { isPublic: true, designIds: ['shown'] } }
/**
 * The counterpart of `spring`: it lists the same design but is not public, so a visitor without an
 * account is refused "designs/shown".
 */
const draft = { 'collections/spring': { isPublic: false, designIds: ['shown'] } }
/**
 * Naming the collection does not open the design. "designs/hidden" carries the same
 * `collectionId`, but `spring` does not list it, so it stays closed.
 */
const inSpring = { ...bens, collectionId: 'spring' }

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
  { visitor: 'ann', does: 'set', path: 'users/ann', stored: {}, written: card, may: false },
  { visitor: 'ann', does: 'set', path: 'users/ann', written: card, may: false },
  { visitor: 'ann', does: 'set', path: 'users/ann', stored: card, written: { ...card, name: 'Ann' }, may: true },
  { visitor: 'ann', does: 'get', path: 'designs/new', may: true },
  { visitor: 'ann', does: 'get', path: 'designs/own', stored: anns, may: true },
  { visitor: 'ann', does: 'get', path: 'designs/theirs', stored: bens, may: false },
  { visitor: null, does: 'get', path: 'designs/theirs', stored: bens, may: false },
  { visitor: 'ann', does: 'get', path: 'designs/sent', stored: bens, beside: { 'designs/sent/readers/ann': {} }, may: true },
  { visitor: 'ann', does: 'set', path: 'designs/sent/readers/ann', written: {}, may: false },
  { visitor: null, does: 'get', path: 'designs/shown', stored: inSpring, beside: spring, may: true },
  { visitor: null, does: 'get', path: 'designs/shown', stored: inSpring, beside: draft, may: false },
  { visitor: null, does: 'get', path: 'designs/hidden', stored: inSpring, beside: spring, may: false },
  { visitor: 'ben', does: 'set', path: 'designs/shown', written: inSpring, beside: spring, may: false },
  { visitor: 'ben', does: 'set', path: 'designs/shown', stored: inSpring, written: inSpring, beside: spring, may: true },
  { visitor: 'ben', does: 'set', path: 'designs/filed', written: { ...bens, collectionId: 'fold_1_2' }, may: true },
  { visitor: 'ann', does: 'list', path: 'designs', where: ['designerId', 'ann'], may: true },
  { visitor: 'ann', does: 'list', path: 'designs', where: ['designerId', 'ben'], may: false },
  { visitor: 'ann', does: 'list', path: 'designs', may: false },
  { visitor: null, does: 'list', path: 'collections', where: ['isPublic', true], may: true },
  { visitor: 'ann', does: 'list', path: 'collections', may: false },
  { visitor: null, does: 'get', path: 'collections/spring', stored: { isPublic: true }, may: true },
  { visitor: null, does: 'get', path: 'collections/spring', stored: { isPublic: false }, may: false },
  { visitor: null, does: 'list', path: 'designers', may: true },
  { visitor: 'ann', does: 'set', path: 'collections/spring', written: {}, may: false },
  { visitor: 'ann', does: 'get', path: 'elsewhere/a', stored: {}, may: false },
]
