/*
 * Puts the three kinds of device files through the same steps in a real browser, then tests what
 * is special to the database: finding out whether it exists, reading across pieces, and rescuing a
 * write. The last test changes a browser prototype and closes the shared connection without
 * restoring either.
 */
import { expect, test, vi } from 'vitest'
import { openDatabase } from './database'
import { databaseFiles, hasDatabaseFiles } from './database-files'
import { browserFiles, memoryFiles, openDeviceFiles } from './device-files'

const bytes = (...values: number[]) => Uint8Array.from(values)

test('a device without files in a database is not given any', async () => {
  // Asks twice, because a check that created the database itself would answer true the second
  // time.
  expect([await hasDatabaseFiles(), await hasDatabaseFiles()]).toEqual([false, false])
  await databaseFiles().write('first', 'beads')
  expect(await hasDatabaseFiles()).toBe(true)
})

test.each([
  ['the browser', browserFiles()],
  ['a database', databaseFiles()],
  ['memory', memoryFiles()],
])('files in %s', async (_, files) => {
  const name = 'photographs/package.bin'
  expect(await files.details(name)).toBeNull()
  await expect(files.readBytes(name)).rejects.toThrow()

  const first = await files.openWriter(name)
  await first.write(bytes(1, 2, 3))
  // Until `finish`, the file must look missing, even in the browser's file system, where opening a
  // writer already creates an empty entry.
  expect(await files.details(name)).toBeNull()
  await first.write(bytes(4, 5))
  await first.finish()
  expect(await files.details(name)).toMatchObject({ length: 5, modified: expect.any(Date) })
  expect(await files.readBytes(name, 1, 3)).toEqual(bytes(2, 3))

  const broken = await files.openWriter(name)
  await broken.write(bytes(9))
  await broken.abandon()
  expect(await files.readBytes(name)).toEqual(bytes(1, 2, 3, 4, 5))

  await files.write(name, 'Perlen für Zoë')
  expect(await files.readText(name)).toBe('Perlen für Zoë')
  await files.delete(name)
  // Deleting a file that is already gone must not fail.
  await files.delete(name)
  expect(await files.details(name)).toBeNull()
})

test('a large file in a database is read from its middle, over the edges of its pieces', async () => {
  const files = databaseFiles()
  const writer = await files.openWriter('large')
  // The four parts make 2,800,004 bytes: two full pieces and 702,852 bytes. The pattern repeats
  // every 251 bytes, which does not divide the piece length, so bytes taken from the wrong piece
  // would differ.
  const part = Uint8Array.from({ length: 700_001 }, (_, at) => at % 251)
  for (let count = 0; count < 4; count++) await writer.write(part)
  await writer.finish()
  const whole = Uint8Array.from([...part, ...part, ...part, ...part])
  // The first range crosses one edge, the second touches all three pieces, and the third reaches
  // past the end and yields the last 5 bytes.
  for (const [from, to] of [
    [1_048_570, 1_048_580],
    [700_000, 2_200_000],
    [2_799_999, 9_999_999],
  ])
    expect(indexedDB.cmp(await files.readBytes('large', from, to), whole.slice(from, to))).toBe(0) // a quick comparison
  await files.delete('large')
})

test('a photograph that this page can no longer store waits for the next one', async () => {
  // Like an older iPhone that has closed the database without an event.
  Reflect.deleteProperty(FileSystemFileHandle.prototype, 'createWritable')
  const connection = await openDatabase()
  // Closing it this way fires no event, so the database module still holds the connection and
  // notices only when a read fails.
  connection.close()
  const open = vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('Connection to Indexed Database server lost.', 'UnknownError')
  })
  await openDeviceFiles().write('tracing/ann', bytes(1, 2, 3))

  open.mockRestore()
  // The new files object writes the rescued file to the database before it answers this read.
  expect(await openDeviceFiles().readBytes('tracing/ann')).toEqual(bytes(1, 2, 3))
  expect(await caches.has('rescued-files')).toBe(false)
})
