/*
 * Gives `houseFaults` small handwritten import maps and compares the number of faults. No source
 * files are read, so the paths need not exist.
 */
import { expect, test } from 'vitest'
import { houseFaults } from './check-house.mjs'

test.each([
  ['a view in logic', { 'model/a.ts': ['ui/b.tsx'] }, 1],
  ['an uphill import', { 'model/a.ts': ['library/b.ts'] }, 1],
  ['a view that calls higher logic', { 'ui/a.tsx': ['library/b.ts'] }, 1],
  ['a circle', { 'model/a.ts': ['model/b.ts'], 'model/b.ts': ['model/a.ts'] }, 1],
  ['a downhill import', { 'library/a.ts': ['model/b.ts'] }, 0],
])('%s', (_, imports, faults) => {
  expect(houseFaults(new Map(Object.entries(imports)))).toHaveLength(faults)
})
