import { expect, test } from 'vitest'
import { browserFiles, memoryFiles } from './device-files'

const bytes = (...values: number[]) => Uint8Array.from(values)

test.each([
  ['the browser', browserFiles()],
  ['memory', memoryFiles()],
])('files in %s', async (_, files) => {
  const name = 'photographs/package.bin'
  expect(await files.details(name)).toBeNull()
  await expect(files.readBytes(name)).rejects.toThrow()

  const first = await files.openWriter(name)
  await first.write(bytes(1, 2, 3))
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
  await files.delete(name)
  expect(await files.details(name)).toBeNull()
})
