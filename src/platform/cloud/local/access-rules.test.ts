import { expect, test } from 'vitest'
import { accessCases } from '../access-cases'
import { mayRead, mayWrite } from './access-rules'
import { newFields } from './stored-values'

test.each(accessCases)('$visitor, $does $path: $may', ({ visitor, does, path, stored, written, may }) => {
  const who = { uid: visitor, role: 'user' } as const
  const [before, after] = [stored, written].map((record) => (record ? newFields(record, new Date()) : null))
  expect(does === 'get' ? mayRead(who, path) : mayWrite(who, path, before, after)).toBe(may)
})
