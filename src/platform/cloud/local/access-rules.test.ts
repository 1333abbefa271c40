/*
 * Runs the shared access cases against the local access rules. Each case is converted to stored
 * fields and judged by the rule for its kind of access, and the answer must equal the expected
 * one.
 */
import { expect, test } from 'vitest'
import { type AccessCase, accessCases } from '../access-cases'
import type { CloudRecord } from '../cloud'
import { mayQuery, mayRead, mayWrite } from './access-rules'
import { newFields } from './stored-values'

const fieldsOf = (record?: CloudRecord) => (record ? newFields(record, new Date()) : null)

function judge({ visitor, does, path, where, stored, written, beside }: AccessCase) {
  const who = { uid: visitor, role: 'user' } as const
  // Stands in for the database: a document that the case does not list beside the asked one reads
  // as null.
  const readFields = async (other: string) => fieldsOf(beside?.[other])
  if (does === 'list')
    return mayQuery(who, { collection: path, where: where && [[where[0], '==', where[1]]] })
  if (does === 'get') return mayRead(who, path, fieldsOf(stored), readFields)
  return mayWrite(who, path, fieldsOf(stored), fieldsOf(written), readFields)
}

test.each(accessCases)('$visitor, $does $path: $may', async (asked) => {
  expect(await judge(asked)).toBe(asked.may)
})
