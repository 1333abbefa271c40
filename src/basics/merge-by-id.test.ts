/*
 * Merges two small collections that cover each case once: newer on either side, equal, removed,
 * and present on one side only.
 */
import { expect, test } from 'vitest'
import { mergeById } from './merge-by-id'

test('the later copy wins, the cloud breaks a tie, removed entries stay removed', () => {
  const copies = (side: string, days: Record<string, number>) =>
    new Map(Object.entries(days).map(([id, day]) => [id, { side, lastUpdated: new Date(2025, 0, day) }]))
  // `removed` is newest here, yet its id in the removed set outweighs any date.
  const local = copies('local', { changedHere: 3, equal: 2, changedThere: 1, removed: 9, onlyHere: 1 })
  const remote = copies('cloud', { changedHere: 1, equal: 2, changedThere: 3, removed: 1, onlyThere: 1 })
  const merged = mergeById(local, remote, new Set(['removed']))
  // Replacing a map entry keeps its place, so `equal` stays second.
  expect([...merged].map(([id, entry]) => [id, entry.side])).toEqual([
    ['changedHere', 'local'],
    ['equal', 'cloud'],
    ['changedThere', 'cloud'],
    ['onlyHere', 'local'],
    ['onlyThere', 'cloud'],
  ])
})
