/*
 * Checks which catalogue entry is found for a stitch style with an optional layout, and how the
 * name saved in a design document takes part in that choice.
 */
import { expect, test } from 'vitest'
import { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import {
  layoutToJson,
  type OffsetPhase,
  type StaggerLayout,
  staggeredLayout,
  straightLayout,
} from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'
import { brick3on4Layout, gourdLayout } from './layout-builders'
import { layoutForStitchStyle } from './layout-catalogue'

/**
 * The same phases as the brick and loom hybrid, used below with a group size of 2 to show that the
 * length alone is not enough for a match.
 */
const seven: OffsetPhase[] = ['pos', 'zero', 'pos', 'zero', 'zero', 'zero', 'zero']

// The cases cover the fallbacks as well as the matches: a group size of 5 has no entry and becomes
// the one-drop id, a stagger along the wrong axis becomes loom, and three distinct phases count as
// gourd even with a group size of 2.
test.each<[StitchStyle, StaggerLayout | null, string]>([
  ['peyote', null, 'peyote_1drop'],
  ['warpedSquare', null, 'warped_square'],
  ['warpedSquare', straightLayout('standard'), 'loom'],
  ['peyote', straightLayout('standard'), 'loom'],
  ['loom', straightLayout('custom'), 'custom'],
  ['peyote', staggeredLayout('columns', { groupSize: 2 }), 'peyote_2drop'],
  ['peyote', staggeredLayout('columns', { groupSize: 5 }), 'peyote_1drop'],
  ['peyote', staggeredLayout('rows'), 'loom'],
  ['peyote', staggeredLayout('columns', { groupSize: 2, sequence: ['pos', 'zero', 'neg'] }), 'peyote_gourd'],
  ['brick', gourdLayout('rows'), 'brick_gourd'],
  ['brick', brick3on4Layout, 'brick_3on4loom'],
  ['brick', staggeredLayout('rows', { groupSize: 2, sequence: seven }), 'brick_2drop'],
  ['crochet', staggeredLayout('columns'), 'crochet_ornament'],
])('%s with %j is %s', (style, layout, id) => {
  expect(layoutForStitchStyle(layout, style).id).toBe(id)
})

test('a saved layout name wins over the stored layout, when there is such a name', () => {
  // Taken alone, this layout resolves to `brick_3drop`, so the two expectations show which source
  // was used.
  const staggerLayoutJson = JSON.stringify(layoutToJson(staggeredLayout('rows', { groupSize: 3 })))
  const layoutId = (patternId: string) =>
    layoutOfDesign(DesignDocument.fromMap({ patternId, stitchStyle: 'brick', staggerLayoutJson })).id
  expect(layoutId('warped_square_star_6pin')).toBe('warped_square_star_6pin')
  expect(layoutId('no such name')).toBe('brick_3drop')
})
