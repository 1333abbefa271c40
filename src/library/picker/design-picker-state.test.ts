/*
 * Checks filteredDesigns against three small designs, changing one part of the filter per row. The
 * ids are compared as lists, so the original order is checked too.
 */
import { expect, test } from 'vitest'
import { DesignDocument } from '../../model/design-document'
import { type DesignSummary, summaryOf } from '../design-repository'
import { newFolder, noFolders, withFolder } from '../folders/design-folders'
import { type DesignFilter, filteredDesigns } from './design-picker-state'

const folder = newFolder(noFolders, 'Presents')
const folders = withFolder(noFolders, folder)
/**
 * Each design covers an edge: "unnamed" has only tags, a stitch that does not exist and a folder
 * that does not exist, while "star" carries the origin that the shared tab looks for.
 */
const designs = Object.entries({
  ring: { name: 'Ring', stitchStyle: 'peyote', collectionId: folder.id },
  unnamed: { tags: ['Gift', 'ring'], stitchStyle: 'knitted', collectionId: 'gone' },
  star: { name: 'Star', stitchStyle: 'warpedSquare', origin: 'orvane_share' },
}).map(([id, record]): DesignSummary => summaryOf(id, DesignDocument.fromMap(record)))

/**
 * Lets every design through, so a row's result comes from its own override alone.
 */
const everything: DesignFilter = { tab: 'all', searchText: '', stitchFilter: null, openFolderId: null }

test.each<[string, Partial<DesignFilter>, string[]]>([
  ['nothing chosen', {}, ['ring', 'unnamed', 'star']],
  ['names, whatever their capitals; tags are no names', { searchText: 'RING' }, ['ring']],
  ['blanks at the ends tell nothing', { searchText: 'ring ' }, ['ring']],
  ['a design without a name is called Untitled', { searchText: 'untitled' }, ['unnamed']],
  ['an unknown stitch counts as loom', { stitchFilter: 'loom' }, ['unnamed']],
  ['what friends sent', { tab: 'shared' }, ['star']],
  ['a folder', { openFolderId: folder.id }, ['ring']],
  ['no folder, or one that is gone', { openFolderId: '' }, ['unnamed', 'star']],
])('found by: %s', (_, filter, expected) => {
  expect(filteredDesigns(designs, { ...everything, ...filter }, folders).map(({ id }) => id)).toEqual(
    expected,
  )
})
