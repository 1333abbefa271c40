/*
 * Checks which folders listFolders finds for a search text and a stitch filter, and how many
 * designs it counts in each.
 */
import { expect, test } from 'vitest'
import type { StitchStyle } from '../../stitch/stitch-style'
import { foldersStateFromJson } from './design-folders'
import { listFolders } from './folder-listing'

const state = foldersStateFromJson({
  folders: { r: { id: 'r', name: 'Ring' }, g: { id: 'g', name: 'Gifts', sortOrder: 1 } },
})
const design = (id: string, collectionId: string | null, stitchStyle: StitchStyle) => ({
  id,
  collectionId,
  stitchStyle,
})
/**
 * Design 3 names a folder that does not exist, so it counts as unfiled together with design 4.
 */
const designs = [
  design('1', 'r', 'peyote'),
  design('2', 'r', 'loom'),
  design('3', 'deleted', 'loom'),
  design('4', null, 'loom'),
]

// Without a filter empty folders are listed too. With peyote, Ring still counts 2 although only
// one of its designs matches, and folders without a match are left out. The search ignores case
// and outer blanks.
test.each([
  ['everything', '', null, ['Unfiled 2', 'Ring 2', 'Gifts 0']],
  ['a name with a blank', 'RING ', null, ['Ring 2']],
  ['the unfiled designs', 'unf', null, ['Unfiled 2']],
  ['a stitch', '', 'peyote', ['Ring 2']],
  ['a stitch that nobody used', '', 'brick', []],
] as const)('folders found by %s', (_, searchText, stitchFilter, found) => {
  const listed = listFolders(state, designs, { searchText, stitchFilter, unfiledName: 'Unfiled' })
  expect(listed.map(({ folder, designs }) => `${folder?.name ?? 'Unfiled'} ${designs.length}`)).toEqual(found)
})
